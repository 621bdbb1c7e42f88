import { GroupStack } from '@/shell/GroupStack';

const SCREENS = ['favorites', 'create-tag', 'saved-articles', 'tag-detail', 'my-subscriptions'];

export default function CollectionLayout() {
  return <GroupStack once={SCREENS} />;
}
