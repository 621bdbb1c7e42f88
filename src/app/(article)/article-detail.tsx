export { ArticleSummaryScreen as default } from '@/reader/article/ArticleSummaryScreen';
