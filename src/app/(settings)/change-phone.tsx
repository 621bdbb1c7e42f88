export { ChangePhoneScreen as default } from '@/features/account/ChangePhoneScreen';
