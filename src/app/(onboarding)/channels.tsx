export { ChannelsScreen as default } from '@/features/onboarding/ChannelsScreen';
