export { CreatePreviewScreen as default } from '@/features/create-channel/CreatePreviewScreen';
