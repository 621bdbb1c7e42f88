import { GroupStack } from '@/shell/GroupStack';

export default function OnboardingLayout() {
  return (
    <GroupStack>
      <GroupStack.Screen name="welcome" />
      <GroupStack.Screen name="notification-permission" options={{ gestureEnabled: false }} />
      <GroupStack.Screen name="interests" options={{ gestureEnabled: false }} />
      <GroupStack.Screen name="channels" options={{ gestureEnabled: false }} />
    </GroupStack>
  );
}
