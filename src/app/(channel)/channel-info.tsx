export { ChannelInfoScreen as default } from '@/features/channels/ChannelInfoScreen';
