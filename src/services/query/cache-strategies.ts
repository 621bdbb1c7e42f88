/** Durations in milliseconds. */
export const CACHE_TIMES = {
  SHORT: 60_000,
  MEDIUM: 180_000,
  LONG: 600_000,
  PERSISTENT: 1_800_000,
} as const;

const { SHORT, MEDIUM, LONG, PERSISTENT } = CACHE_TIMES;

/**
 * How long the responses of each domain are fresh (`staleTime`), and how long they stay cached
 * after their last use (`gcTime`).
 */
export const cacheStrategies = {
  subscriptions: { staleTime: MEDIUM, gcTime: LONG },
  feed: { staleTime: 30_000, gcTime: LONG },
  channelCategories: { staleTime: LONG, gcTime: PERSISTENT },
  channelDetail: { staleTime: MEDIUM, gcTime: LONG },
  topics: { staleTime: MEDIUM, gcTime: LONG },
  topicDetail: { staleTime: MEDIUM, gcTime: LONG },
  articleDetail: { staleTime: 0, gcTime: 0 },
  hotList: { staleTime: SHORT, gcTime: MEDIUM },
  search: { staleTime: 0, gcTime: 0 },
  readingHistory: { staleTime: MEDIUM, gcTime: LONG },
  dailyList: { staleTime: MEDIUM, gcTime: LONG },
  dailyDetail: { staleTime: LONG, gcTime: PERSISTENT },
  customBriefEntry: { staleTime: 0, gcTime: SHORT },
  customBriefEstimate: { staleTime: SHORT, gcTime: MEDIUM },
  customBriefDetail: { staleTime: LONG, gcTime: PERSISTENT },
  customBriefList: { staleTime: 0, gcTime: LONG },
  tags: { staleTime: MEDIUM, gcTime: LONG },
  savedArticles: { staleTime: MEDIUM, gcTime: LONG },
  // Cards are never refetched because of their age, or the user would lose their position.
  homeRecommend: { staleTime: Infinity, gcTime: LONG },
  userExtra: { staleTime: 0, gcTime: 0 },
  appUpdate: { staleTime: SHORT, gcTime: MEDIUM },
  voice: { staleTime: 30_000, gcTime: MEDIUM },
} as const;

/** For data that is requested at each visit and not cached afterwards. */
export const noCache = { staleTime: 0, gcTime: 0 };
