export { EditAvatarScreen as default } from '@/features/create-channel/EditAvatarScreen';
