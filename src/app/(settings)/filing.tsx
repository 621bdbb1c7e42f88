export { FilingScreen as default } from '@/features/settings/FilingScreen';
