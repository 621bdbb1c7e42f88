import { requestPermissionsAsync } from 'expo-notifications';

/** Shows the system's permission dialog, unless the user has already answered it. */
export async function requestNotificationPermission(): Promise<boolean> {
  const { granted } = await requestPermissionsAsync();
  return granted;
}
