import { GroupStack } from '@/shell/GroupStack';

export default function DailyLayout() {
  return <GroupStack />;
}
