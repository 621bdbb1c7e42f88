export { CreateTagScreen as default } from '@/features/library/CreateTagScreen';
