/** The app has no notifications in browsers, so it doesn't ask for permission. */
export async function requestNotificationPermission(): Promise<boolean> {
  return false;
}
