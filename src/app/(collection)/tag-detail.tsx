export { TagDetailScreen as default } from '@/features/library/TagDetailScreen';
