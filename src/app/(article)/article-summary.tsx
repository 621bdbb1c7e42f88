export { ArticleSummaryScreen as default } from '@/features/reader/article/ArticleSummaryScreen';
