/** Reasons for not wanting to see a card. The values are the server's. */
export enum DislikeReason {
  DislikeContent = 1,
  DislikeChannel = 2,
  WrongTitle = 3,
  ContentTooOld = 4,
  TooManySimContent = 5,
  SuspectedAd = 6,
  Uncomfortable = 7,
  PicLowQuality = 8,
}

const TEXTS: Record<DislikeReason, string> = {
  [DislikeReason.DislikeContent]: '不喜欢此类内容',
  [DislikeReason.DislikeChannel]: '不喜欢此频道',
  [DislikeReason.WrongTitle]: '标题有误',
  [DislikeReason.ContentTooOld]: '内容过时',
  [DislikeReason.TooManySimContent]: '相似内容过多',
  [DislikeReason.SuspectedAd]: '疑似广告',
  [DislikeReason.Uncomfortable]: '令人不适',
  [DislikeReason.PicLowQuality]: '图片低质',
};

export interface ReasonSection {
  title: string;
  reasons: { code: DislikeReason; text: string }[];
}

interface SectionOptions {
  showChannelOption: boolean;
  isExcerpt: boolean;
}

const withTexts = (...codes: (DislikeReason | false)[]) =>
  codes.flatMap((code) => (code ? { code, text: TEXTS[code] } : []));

/** The selectable reasons, in the order in which they are shown. */
export const reasonSections = ({
  showChannelOption,
  isExcerpt,
}: SectionOptions): ReasonSection[] => [
  {
    title: '💔 不感兴趣：',
    reasons: withTexts(
      DislikeReason.DislikeContent,
      showChannelOption && DislikeReason.DislikeChannel,
    ),
  },
  {
    title: '🤨 内容反馈：',
    reasons: withTexts(
      !isExcerpt && DislikeReason.WrongTitle,
      !isExcerpt && DislikeReason.PicLowQuality,
      DislikeReason.Uncomfortable,
      DislikeReason.SuspectedAd,
      DislikeReason.TooManySimContent,
      DislikeReason.ContentTooOld,
    ),
  },
];
