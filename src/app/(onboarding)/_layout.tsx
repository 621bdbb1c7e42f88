import { Redirect, useSegments } from 'expo-router';
import { useState } from 'react';

import { GroupStack } from '@/shell/GroupStack';
import { getOnboardingStatusSync } from '@/shell/onboarding/onboarding-status';

export default function OnboardingLayout() {
  const [, step] = useSegments() as string[];
  const [hadFinished] = useState(() => getOnboardingStatusSync() === true);
  const [started, setStarted] = useState(false);
  if (step === 'welcome' && !started) setStarted(true);

  // A browser remembers the steps: its back must not lead a reader who has finished into the middle.
  if (hadFinished && !started && (step === 'interests' || step === 'channels')) {
    return <Redirect href="/(tabs)/subscribe" />;
  }
  return (
    <GroupStack>
      <GroupStack.Screen name="welcome" />
      <GroupStack.Screen name="notification-permission" options={{ gestureEnabled: false }} />
      <GroupStack.Screen name="interests" options={{ gestureEnabled: false }} />
      <GroupStack.Screen name="channels" options={{ gestureEnabled: false }} />
    </GroupStack>
  );
}
