import { GroupStack, openOnce } from '@/shell/GroupStack';

export default function CommonLayout() {
  return (
    <GroupStack>
      <GroupStack.Screen
        name="webview"
        dangerouslySingular={openOnce()}
        options={({ route }) => ({ title: (route.params as { title?: string })?.title ?? '' })}
      />
    </GroupStack>
  );
}
