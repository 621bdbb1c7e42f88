import { GroupStack } from '@/shell/GroupStack';

const SCREENS = ['topics', 'hot-topics', 'topic-detail'];

export default function TopicLayout() {
  return <GroupStack once={SCREENS} />;
}
