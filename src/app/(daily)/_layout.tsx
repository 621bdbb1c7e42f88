import { GroupStack } from '@/shell/GroupStack';

export default function DailyLayout() {
  return <GroupStack once={['daily-detail', 'enable-daily']} />;
}
