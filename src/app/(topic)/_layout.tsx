import { GroupStack } from '@/shell/GroupStack';

export default function TopicLayout() {
  return <GroupStack />;
}
