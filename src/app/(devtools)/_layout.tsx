import { GroupStack } from '@/shell/GroupStack';

export default function DevtoolsLayout() {
  return <GroupStack />;
}
