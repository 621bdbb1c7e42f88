export { EnableDailyScreen as default } from '@/features/daily/EnableDailyScreen';
