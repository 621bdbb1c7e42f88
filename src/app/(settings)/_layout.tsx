import { GroupStack } from '@/shell/GroupStack';

export default function SettingsLayout() {
  return <GroupStack />;
}
