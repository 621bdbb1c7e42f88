export { ChannelListScreen as default } from '@/features/shared-channels/ChannelListScreen';
