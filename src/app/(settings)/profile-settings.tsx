export { ProfileSettingsScreen as default } from '@/features/account/ProfileSettingsScreen';
