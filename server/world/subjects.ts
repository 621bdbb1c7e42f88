import { SubscriptionChannelCategory as Category } from '@/services/api/types/enums';

import { ai } from './stories/ai';
import { business } from './stories/business';
import { culture } from './stories/culture';
import { education } from './stories/education';
import { finance } from './stories/finance';
import { food } from './stories/food';
import { health } from './stories/health';
import { life } from './stories/life';
import { science } from './stories/science';
import { sports } from './stories/sports';
import type { Story } from './stories/story';
import { tech } from './stories/tech';
import { travel } from './stories/travel';

export interface Subject {
  id: string;
  category: Category;
  name: string;
  icon: string;
  stories: Story[];
}

export const SUBJECTS: Subject[] = [
  { id: 'ai', category: Category.AI, name: '人工智能', icon: '⚡️', stories: ai },
  { id: 'tech', category: Category.Tech, name: '科技数码', icon: '⌨️', stories: tech },
  { id: 'finance', category: Category.Finance, name: '财经理财', icon: '⚖️', stories: finance },
  { id: 'business', category: Category.Business, name: '商业', icon: '☎️', stories: business },
  { id: 'science', category: Category.Science, name: '科学', icon: '⚛️', stories: science },
  { id: 'health', category: Category.Health, name: '健康', icon: '❤️', stories: health },
  { id: 'culture', category: Category.SocialScience, name: '人文', icon: '✒️', stories: culture },
  { id: 'travel', category: Category.Travel, name: '旅行', icon: '✈️', stories: travel },
  { id: 'food', category: Category.Food, name: '美食', icon: '☕️', stories: food },
  { id: 'sports', category: Category.Sports, name: '体育', icon: '⚽️', stories: sports },
  { id: 'education', category: Category.Education, name: '教育', icon: '✏️', stories: education },
  { id: 'life', category: Category.Life, name: '生活', icon: '☀️', stories: life },
];
