import { GroupStack } from '@/shell/GroupStack';

export default function SearchLayout() {
  return <GroupStack once={['search']} />;
}
