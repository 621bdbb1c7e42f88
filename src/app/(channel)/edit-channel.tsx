export { EditChannelScreen as default } from '@/features/create-channel/EditChannelScreen';
