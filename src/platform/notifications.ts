import { requestPermissionsAsync } from 'expo-notifications';

/** Asks the reader, unless they have answered before, and tells whether notifications may show. */
export async function requestNotificationPermission(): Promise<boolean> {
  const { granted } = await requestPermissionsAsync();
  return granted;
}
