export { ReadingHistoryScreen as default } from '@/features/library/ReadingHistoryScreen';
