export { ShareImageScreen as default } from '@/features/share/ShareImageScreen';
