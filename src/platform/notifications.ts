import { requestPermissionsAsync } from 'expo-notifications';

/** Shows the system's permission dialog if it is needed and the system still allows it. */
export async function requestNotificationPermission(): Promise<boolean> {
  const { granted } = await requestPermissionsAsync();
  return granted;
}
