import { SubscriptionChannelCategory as Category } from '@/services/api/types/enums';

import { readStories, type Story } from './stories';

export interface Subject {
  id: string;
  category: Category;
  name: string;
  icon: string;
  stories: Story[];
}

const SUBJECT_DATA: Omit<Subject, 'stories'>[] = [
  { id: 'ai', category: Category.AI, name: '人工智能', icon: '⚡️' },
  { id: 'tech', category: Category.Tech, name: '科技数码', icon: '⌨️' },
  { id: 'finance', category: Category.Finance, name: '财经理财', icon: '⚖️' },
  { id: 'business', category: Category.Business, name: '商业', icon: '☎️' },
  { id: 'science', category: Category.Science, name: '科学', icon: '⚛️' },
  { id: 'health', category: Category.Health, name: '健康', icon: '❤️' },
  { id: 'culture', category: Category.SocialScience, name: '人文', icon: '✒️' },
  { id: 'travel', category: Category.Travel, name: '旅行', icon: '✈️' },
  { id: 'food', category: Category.Food, name: '美食', icon: '☕️' },
  { id: 'sports', category: Category.Sports, name: '体育', icon: '⚽️' },
  { id: 'education', category: Category.Education, name: '教育', icon: '✏️' },
  { id: 'life', category: Category.Life, name: '生活', icon: '☀️' },
];

export const SUBJECTS: Subject[] = SUBJECT_DATA.map((subject) => ({
  ...subject,
  stories: readStories(subject.id),
}));
