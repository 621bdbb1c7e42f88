export { NotificationPermissionScreen as default } from '@/features/onboarding/NotificationPermissionScreen';
