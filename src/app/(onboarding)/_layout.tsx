import { Redirect, useRouter, useSegments } from 'expo-router';
import { useEffect, useState } from 'react';

import { useRunWhenFocused } from '@/platform/navigation/use-redirect-when-focused';
import { GroupStack } from '@/shell/GroupStack';
import {
  getOnboardingStatusSync,
  onOnboardingCompleted,
} from '@/shell/onboarding/onboarding-status';

export default function OnboardingLayout() {
  const router = useRouter();
  const runWhenFocused = useRunWhenFocused();
  // The onboarding may be completed while the user is on any of its steps.
  useEffect(
    () => onOnboardingCompleted(() => runWhenFocused(() => router.replace('/(tabs)/subscribe'))),
    [runWhenFocused, router],
  );
  const [group, step] = useSegments() as string[];
  const [hadFinished] = useState(() => getOnboardingStatusSync() === true);
  const [firstStep, setFirstStep] = useState<string>();
  // On the first render, the segments may still be those of the previous screen.
  if (!firstStep && step && group === '(onboarding)') setFirstStep(step);

  // After the onboarding, the browser's back button must not return the user to the choice of
  // interests or channels.
  if (hadFinished && (firstStep === 'interests' || firstStep === 'channels')) {
    return <Redirect href="/(tabs)/subscribe" />;
  }
  return (
    <GroupStack wide>
      <GroupStack.Screen name="welcome" />
      <GroupStack.Screen name="notification-permission" options={{ gestureEnabled: false }} />
      <GroupStack.Screen name="interests" options={{ gestureEnabled: false }} />
      <GroupStack.Screen name="channels" options={{ gestureEnabled: false }} />
    </GroupStack>
  );
}
