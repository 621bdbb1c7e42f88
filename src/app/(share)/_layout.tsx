import { GroupStack } from '@/shell/GroupStack';

export default function ShareLayout() {
  return <GroupStack />;
}
