export { ShareResolveScreen as default } from '@/features/share/ShareResolveScreen';
