import { GroupStack } from '@/shell/GroupStack';

export default function ChannelLayout() {
  return <GroupStack />;
}
