export { CustomBriefDetailScreen as default } from '@/features/custom-brief/CustomBriefDetailScreen';
