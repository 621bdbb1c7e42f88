import { GroupStack } from '@/shell/GroupStack';

export default function CommonLayout() {
  return (
    <GroupStack>
      <GroupStack.Screen
        name="webview"
        options={({ route }) => ({ title: (route.params as { title?: string })?.title ?? '' })}
      />
    </GroupStack>
  );
}
