export { TopicDetailScreen as default } from '@/features/topics/TopicDetailScreen';
