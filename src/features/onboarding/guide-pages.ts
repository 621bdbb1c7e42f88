import { BRAND_NAME } from '@/brand';

interface GuidePage {
  title: string;
  /** End of the title, in the brand colour. */
  accent?: string;
  subtitle: string;
  /** Start of the page in the video, in seconds. */
  videoStart: number;
}

export const GUIDE_PAGES: GuidePage[] = [
  { title: '订阅·', accent: '精选', subtitle: '订阅你关心的信源，还可以筛选文章', videoStart: 0 },
  {
    title: '专题·',
    accent: '聚合',
    subtitle: '同主题文章自动聚合为一个专题，减少重复阅读',
    videoStart: 4.3,
  },
  {
    title: '日报·',
    accent: '速读',
    subtitle: '根据你的订阅生成每日简报，几分钟读完',
    videoStart: 11.5,
  },
  { title: `${BRAND_NAME}已经准备好了`, subtitle: 'AI 总结可以回到原文核对', videoStart: 15 },
];

export const guidePageAt = (videoTime: number) =>
  GUIDE_PAGES.findLastIndex(({ videoStart }) => videoStart <= videoTime);
