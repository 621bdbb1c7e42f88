export { PlainHomeScreen as default } from '@/features/home/PlainHomeScreen';
