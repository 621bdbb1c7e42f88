import { asFlag, storedValue } from '@/platform/storage/stored-value';

const closedMark = storedValue('tidewick_topic_info_card_closed', asFlag, false, (action, error) =>
  console.warn(`[Topic Info Storage] ${action === 'get' ? '读取' : '保存'}失败:`, error),
);

export const hasClosedTopicInfoCard = closedMark.get;
export const setTopicInfoCardClosed = () => closedMark.set(true);

export const INFO_TITLE = '什么是我的最新专题';
export const INFO_LINES = [
  '潮芯自动聚合全网同一主题的文章，形成专题。',
  '若24小时内新聚合的专题有2篇以上的文章来自你订阅的频道，则会出现在"我的最新专题"，形成你的专属热点。',
];
