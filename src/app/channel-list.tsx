import { Stack } from 'expo-router';

import { comingScreen } from '@/features/coming';

const ComingScreen = comingScreen('频道列表');

export default function ChannelList() {
  return (
    <>
      {/* In no route group, it has the root stack's header to hide. */}
      <Stack.Screen options={{ headerShown: false }} />
      <ComingScreen />
    </>
  );
}
