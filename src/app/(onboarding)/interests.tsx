export { InterestsScreen as default } from '@/features/onboarding/InterestsScreen';
