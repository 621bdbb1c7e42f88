export { ChannelDetailScreen as default } from '@/features/channels/ChannelDetailScreen';
