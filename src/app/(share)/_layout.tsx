import { GroupStack } from '@/shell/GroupStack';

const SCREENS = ['image'];

export default function ShareLayout() {
  return <GroupStack once={SCREENS} />;
}
