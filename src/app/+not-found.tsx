import { Redirect } from 'expo-router';

/** Opens the home tab for unknown links, such as links for a newer version of the app. */
export default function NotFound() {
  return <Redirect href="/(tabs)" />;
}
