export { CardDetailScreen as default } from '@/features/channels/CardDetailScreen';
