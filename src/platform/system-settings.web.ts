export async function openAppSettings(): Promise<void> {
  throw new Error('A browser has no settings page for the app');
}
