import { GroupStack } from '@/shell/GroupStack';

const SCREENS = ['custom-brief-detail', 'custom-brief-history'];

export default function CustomBriefLayout() {
  return <GroupStack once={SCREENS} />;
}
