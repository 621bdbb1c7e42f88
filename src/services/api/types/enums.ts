// These numbers are used in the API's JSON and in route parameters: never renumber them. A newer
// server may send numbers that aren't listed; pass them on unchanged.

/** How entries were marked read; sent as `read_mode` with every read report. */
export enum ReadMode {
  Exposure = 1,
  Manual = 2,
  /** All articles above the reported one in its feed. */
  BatchAbove = 3,
  /** All articles below the reported one in its feed. */
  BatchBelow = 4,
}

/** The kind of a content entry, `entry_type`. */
export enum EntryType {
  Word = 1,
  Quote = 2,
  Coll = 3,
  CollQuote = 4,
  Summary = 5,
  Outline = 6,
  /** A web article; also the default for entries without a type. */
  Web = 7,
  Paragraph = 8,
  Pdf = 10,
  Viewpoint = 11,
  /** A multi-source article. */
  Multi = 12,
  Advertise = 50,
  Subscription = 51,
  NovelForm = 52,
  Topic = 53,
  TidewickDaily = 54,
  Image = 1003,
  Audio = 1004,
  Video = 1005,
}

export { EntryType as ReadingMaterial };

/**
 * The kind of an information source, `info_source_type`. RSS feeds have the value 4, not listed
 * here.
 */
export enum InfoSourceType {
  Site = 1,
  /** A WeChat official account. */
  Author = 2,
  /** A podcast. */
  BoKe = 3,
}

/** The page that requests the channel categories, `page_type`. */
export enum CategoryListPageType {
  Default = 0,
  NewUserGuidePage = 1,
}

/** How much detail the items of a feed contain, `feed_style`. */
export enum FeedStyle {
  Simple = 1,
  Medium = 2,
  Rich = 3,
}

export enum SubscriptionChannelCategory {
  Recommend = 1,
  Oversea = 2,
  Domestic = 3,
  Arxiv = 4,
  ResearchReport = 5,
  AI = 6,
  Tech = 7,
  Finance = 8,
  Internet = 9,
  SocialScience = 10,
  Education = 11,
  Life = 12,
  Growth = 13,
  Career = 14,
  SportsAndEntertainment = 15,
  WiseSelected = 16,
  Politics = 17,
  Social = 18,
  Science = 19,
  Sports = 20,
  Entertainment = 21,
  Health = 22,
  Fashion = 23,
  Food = 24,
  Travel = 25,
  Car = 26,
  Business = 27,
  SmartTidewick = 28,
  Podcast = 29,
  AIIndustry = 50,
  AITechnology = 51,
  SocialLife = 52,
  StudyAndJobSearch = 53,
  Style = 80,
  Test = 99,
}

/** The kinds of curated cards. */
export enum CardType {
  MustRead = 1,
  StyleRewrite = 2,
  Featured = 3,
  Depth = 4,
  WiseSelected = 5,
}

/** Sort orders for lists of articles. */
export enum SortType {
  Recommend = 1,
  PubTime = 2,
  Similarity = 3,
}

/** Where the user opened a detail page from, its route parameter `source`. */
export enum ParamsSource {
  Home = 0,
  Subscription = 1,
  Discover = 2,
  Profile = 3,
  Push = 4,
  Recommendation = 5,
  ChannelDetail = 6,
  ChannelManagement = 7,
  ArticleDetail = 8,
  TopicDetail = 9,
  TopicLoadpage = 10,
  DailyDetail = 11,
  Search = 12,
  Settings = 13,
  CustomBriefDetail = 14,
}
