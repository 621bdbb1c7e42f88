import { singleParam } from '@/platform/navigation/route-params';
import { GroupStack, singularScreenId } from '@/shell/GroupStack';

export default function CommonLayout() {
  return (
    <GroupStack wide>
      <GroupStack.Screen
        name="webview"
        dangerouslySingular={singularScreenId()}
        options={({ route }) => ({
          title: singleParam((route.params as { title?: unknown })?.title) ?? '',
        })}
      />
    </GroupStack>
  );
}
