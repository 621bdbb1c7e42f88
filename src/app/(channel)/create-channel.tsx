export { CreateChannelScreen as default } from '@/features/create-channel/CreateChannelScreen';
