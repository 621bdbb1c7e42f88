export { TopicsScreen as default } from '@/features/topics/TopicsScreen';
