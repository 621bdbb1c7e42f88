export { OriginalWebScreen as default } from '@/reader/original/OriginalWebScreen';
