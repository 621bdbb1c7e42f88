export { EditNicknameScreen as default } from '@/features/account/EditNicknameScreen';
