export { AddSourceScreen as default } from '@/features/create-channel/AddSourceScreen';
