/** The app sends a browser no notifications, so nobody is asked. */
export async function requestNotificationPermission(): Promise<boolean> {
  return false;
}
