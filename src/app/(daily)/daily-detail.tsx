export { DailyDetailScreen as default } from '@/features/daily/DailyDetailScreen';
