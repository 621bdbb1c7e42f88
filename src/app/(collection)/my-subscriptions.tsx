export { MySubscriptionsScreen as default } from '@/features/subscriptions/MySubscriptionsScreen';
