export { HotTopicsScreen as default } from '@/features/topics/HotTopicsScreen';
