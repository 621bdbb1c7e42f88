export { CustomBriefHistoryScreen as default } from '@/features/custom-brief/CustomBriefHistoryScreen';
