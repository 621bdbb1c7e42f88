import { GroupStack } from '@/shell/GroupStack';

export default function CollectionLayout() {
  return <GroupStack />;
}
