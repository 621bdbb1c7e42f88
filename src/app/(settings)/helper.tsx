export { HelperScreen as default } from '@/features/account/HelperScreen';
