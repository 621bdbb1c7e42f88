export { AddFilterConditionScreen as default } from '@/features/create-channel/AddFilterConditionScreen';
