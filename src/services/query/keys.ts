/** An object inside a key. Two keys are equal if the fields of their objects are. */
type Filter = object;

/**
 * Keys of the query cache, grouped by domain. `all` is the prefix of every key in its group. An
 * omitted argument stays in the key as `undefined`: `favorites.list()` matches only the unfiltered
 * list, not every list of favourites.
 */
export const queryKeys = {
  subscriptions: {
    all: ['subscriptions'],
    list: (filter?: Filter) => ['subscriptions', 'list', filter],
  },
  /** Other users' subscriptions. They don't change with the current user's subscriptions. */
  watchedSubscriptions: {
    all: ['watchedSubscriptions'],
    list: (owner: Filter) => ['watchedSubscriptions', 'list', owner],
  },
  subscriptionGroups: {
    all: ['subscriptionGroups'],
    list: () => ['subscriptionGroups', 'list'],
  },
  feed: {
    all: ['feed'],
    subscription: (channelId: string, filter: 'all' | 'unread') => [
      'feed',
      'subscription',
      channelId,
      filter,
    ],
    /** The combined feed of all subscriptions. */
    allSubscriptions: () => ['feed', 'subscription', 'all'],
    /** Has the prefix of the subscription feeds, so that read marks are applied to it, too. */
    channelPage: (channelId: string) => ['feed', 'subscription', channelId, 'channelPage'],
    /** The articles of a channel that its creator hasn't confirmed yet. */
    preview: (channelId: string) => ['feed', 'preview', channelId],
    /** The feeds of all topics. */
    topics: () => ['feed', 'topic'],
    topic: (topicId: string, filter?: Filter) => ['feed', 'topic', topicId, filter],
    hot: (kind: number) => ['feed', 'hot', kind],
    hotTopics: () => ['feed', 'hotTopics'],
  },
  channels: {
    all: ['channels'],
    categories: (pageType?: number) => ['channels', 'categories', pageType],
    detail: (channelId: string) => ['channels', 'detail', channelId],
    search: (search: { keyword?: string; categories?: readonly number[]; cardId?: string }) => [
      'channels',
      'search',
      search,
    ],
    featured: (category: number) => ['channels', 'featured', category],
    byCategory: (category: number, subCategory?: number) => [
      'channels',
      'byCategory',
      category,
      subCategory,
    ],
    card: (cardId: string) => ['channels', 'card', cardId],
    created: () => ['channels', 'created'],
    preview: (channelId: string) => ['channels', 'preview', channelId],
    colors: () => ['channels', 'colors'],
    official: (sourceIds: readonly string[]) => ['channels', 'official', sourceIds],
    updateInfo: (channelId: string) => ['channels', 'updateInfo', channelId],
    diagnosis: (channelId: string) => ['channels', 'diagnosis', channelId],
  },
  /** Separate from `channels`: changed channels don't refetch the recommendations on screen. */
  recommend: {
    all: ['recommend'],
    channels: () => ['recommend', 'channels'],
    /** Each component that shows the rankings has its own copy. */
    rankings: (componentId: string) => ['recommend', 'rankings', componentId],
  },
  topics: {
    all: ['topics'],
    list: (filter: { todayOnly: boolean }) => ['topics', 'list', filter],
    detail: (topicId: string) => ['topics', 'detail', topicId],
    todayListInfinite: (pageSize: number) => ['topics', 'todayInfinite', pageSize],
    relatedTopics: (topicId: string) => ['topics', 'relatedTopics', topicId],
  },
  articles: {
    all: ['articles'],
    detail: (entryId: string, channelId?: string) => ['articles', 'detail', entryId, channelId],
    recommend: (entryId: string) => ['articles', 'recommend', entryId],
    copy: (entryId: string) => ['articles', 'copy', entryId],
  },
  search: {
    all: ['search'],
    /** The channel behind a pasted link. */
    link: (link: string) => ['search', 'link', link],
    results: (query: string, latestFirst = false) => ['search', query, latestFirst],
    typed: (query: string, type: number, latestFirst = false) => [
      'search',
      'typed',
      query,
      type,
      latestFirst,
    ],
    infoSource: (category: number, query: string) => ['search', 'infoSource', category, query],
  },
  readingHistory: {
    all: ['readingHistory'],
    list: (text?: string) => ['readingHistory', 'list', text],
  },
  daily: {
    all: ['daily'],
    list: (lower?: number, upper?: number) => ['daily', 'list', lower, upper],
    detail: (dailyId: string, model = '') => ['daily', 'detail', dailyId, model],
    voiceInfo: (dailyId: string) => ['daily', 'voiceInfo', dailyId],
    polling: (times: readonly number[]) => ['daily', 'polling', times],
  },
  customBrief: {
    all: ['customBrief'],
    entry: () => ['customBrief', 'entry'],
    estimate: (config?: Filter) => ['customBrief', 'estimate', config],
    detail: (briefId: string, model = '') => ['customBrief', 'detail', briefId, model],
    list: () => ['customBrief', 'list'],
    polling: (briefId: string, model = '') => ['customBrief', 'polling', briefId, model],
  },
  user: {
    all: ['user'],
    info: () => ['user', 'info'],
    extra: () => ['user', 'extra'],
    introduction: () => ['user', 'introduction'],
    assistantCode: () => ['user', 'assistantCode'],
  },
  share: {
    all: ['share'],
    snapshot: (shareId: string) => ['share', 'snapshot', shareId],
    image: (scene: number, entryId: string, entryType?: number) => [
      'share',
      'image',
      scene,
      entryId,
      entryType,
    ],
  },
  favorites: {
    all: ['favorites'],
    status: (entryId: string, entryType?: number) => ['favorites', 'status', entryId, entryType],
    /** All lists of saved articles. */
    lists: () => ['favorites', 'list'],
    list: (tagId?: number | string, text?: string) => ['favorites', 'list', tagId, text],
  },
  tags: {
    all: ['tags'],
    list: () => ['tags', 'list'],
  },
  homeRecommend: {
    all: ['homeRecommend'],
    list: (mode: number) => ['homeRecommend', 'list', mode],
  },
  appUpdate: {
    all: ['appUpdate'],
    latest: () => ['appUpdate', 'latest'],
  },
  voice: {
    all: ['voice'],
    list: () => ['voice', 'list'],
    history: () => ['voice', 'history'],
  },
} as const;
