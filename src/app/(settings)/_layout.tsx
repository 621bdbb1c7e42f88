import { GroupStack } from '@/shell/GroupStack';

export default function SettingsLayout() {
  return (
    <GroupStack>
      <GroupStack.Screen name="settings" />
      <GroupStack.Screen name="profile-settings" />
      <GroupStack.Screen name="about" />
      <GroupStack.Screen name="filing" />
      <GroupStack.Screen name="feedback" />
      <GroupStack.Screen name="my-intro" />
      <GroupStack.Screen name="edit-nickname" />
      <GroupStack.Screen name="change-phone" />
      <GroupStack.Screen name="helper" />
      <GroupStack.Screen name="search" />
      <GroupStack.Screen name="reading-history" />
    </GroupStack>
  );
}
