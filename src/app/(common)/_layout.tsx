import { oneText } from '@/platform/navigation/route-params';
import { GroupStack, openOnce } from '@/shell/GroupStack';

export default function CommonLayout() {
  return (
    <GroupStack wide>
      <GroupStack.Screen
        name="webview"
        dangerouslySingular={openOnce()}
        options={({ route }) => ({
          title: oneText((route.params as { title?: unknown })?.title) ?? '',
        })}
      />
    </GroupStack>
  );
}
