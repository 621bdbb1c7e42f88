import { GroupStack, nameWithParams } from '@/shell/GroupStack';

export default function CommonLayout() {
  return (
    <GroupStack>
      <GroupStack.Screen
        name="webview"
        dangerouslySingular={nameWithParams}
        options={({ route }) => ({ title: (route.params as { title?: string })?.title ?? '' })}
      />
    </GroupStack>
  );
}
