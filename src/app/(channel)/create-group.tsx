export { CreateGroupScreen as default } from '@/features/create-channel/CreateGroupScreen';
