export { SubscribeScreen as default } from '@/features/subscribe/SubscribeScreen';
