import { GroupStack } from '@/shell/GroupStack';

export default function CustomBriefLayout() {
  return <GroupStack />;
}
