export { SettingsSearchScreen as default } from '@/features/library/SettingsSearchScreen';
