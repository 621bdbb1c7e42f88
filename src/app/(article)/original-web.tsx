export { OriginalWebScreen as default } from '@/features/reader/original/OriginalWebScreen';
