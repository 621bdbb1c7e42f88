import { GroupStack } from '@/shell/GroupStack';

export default function ChannelLayout() {
  return <GroupStack once={['channel-detail', 'channel-info', 'edit-channel']} />;
}
