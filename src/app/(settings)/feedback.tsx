export { FeedbackScreen as default } from '@/features/profile/FeedbackScreen';
