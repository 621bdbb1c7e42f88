import { Redirect } from 'expo-router';

/** Links that nothing here answers, such as those of a newer version. */
export default function UnknownAddress() {
  return <Redirect href="/(tabs)" />;
}
