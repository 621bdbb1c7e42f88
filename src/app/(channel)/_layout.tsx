import { GroupStack } from '@/shell/GroupStack';

const SCREENS = [
  'channel-detail',
  'channel-info',
  'card',
  'create-channel',
  'add-source',
  'add-filter-condition',
  'edit-channel',
  'edit-channel-avatar',
  'create-preview',
  'create-group',
];

export default function ChannelLayout() {
  return <GroupStack once={SCREENS} />;
}
