export { SavedArticlesScreen as default } from '@/features/library/SavedArticlesScreen';
