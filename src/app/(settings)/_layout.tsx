import { GroupStack } from '@/shell/GroupStack';

const SCREENS = [
  'settings',
  'profile-settings',
  'about',
  'filing',
  'feedback',
  'my-intro',
  'edit-nickname',
  'change-phone',
  'helper',
  'library-search',
  'search',
  'reading-history',
];

export default function SettingsLayout() {
  return <GroupStack once={SCREENS} />;
}
