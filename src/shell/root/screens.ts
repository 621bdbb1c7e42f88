import { ChangePhoneScreen } from '@/features/account/ChangePhoneScreen';
import { EditNicknameScreen } from '@/features/account/EditNicknameScreen';
import { HelperScreen } from '@/features/account/HelperScreen';
import { MyIntroScreen } from '@/features/account/MyIntroScreen';
import { ProfileSettingsScreen } from '@/features/account/ProfileSettingsScreen';
import { CardDetailScreen } from '@/features/channels/CardDetailScreen';
import { ChannelDetailScreen } from '@/features/channels/ChannelDetailScreen';
import { ChannelInfoScreen } from '@/features/channels/ChannelInfoScreen';
import { AddFilterConditionScreen } from '@/features/create-channel/AddFilterConditionScreen';
import { AddSourceScreen } from '@/features/create-channel/AddSourceScreen';
import { CreateChannelScreen } from '@/features/create-channel/CreateChannelScreen';
import { CreateGroupScreen } from '@/features/create-channel/CreateGroupScreen';
import { CreatePreviewScreen } from '@/features/create-channel/CreatePreviewScreen';
import { EditAvatarScreen } from '@/features/create-channel/EditAvatarScreen';
import { EditChannelScreen } from '@/features/create-channel/EditChannelScreen';
import { CustomBriefDetailScreen } from '@/features/custom-brief/CustomBriefDetailScreen';
import { CustomBriefHistoryScreen } from '@/features/custom-brief/CustomBriefHistoryScreen';
import { DailyDetailScreen } from '@/features/daily/DailyDetailScreen';
import { EnableDailyScreen } from '@/features/daily/EnableDailyScreen';
import { ComponentDebugScreen } from '@/features/devtools/ComponentDebugScreen';
import { DebugPanelScreen } from '@/features/devtools/DebugPanelScreen';
import { EnvSettingsScreen } from '@/features/devtools/EnvSettingsScreen';
import { LogViewerScreen } from '@/features/devtools/LogViewerScreen';
import { StorageDebugScreen } from '@/features/devtools/StorageDebugScreen';
import { DiscoverScreen } from '@/features/discover/DiscoverScreen';
import { CreateTagScreen } from '@/features/library/CreateTagScreen';
import { FavoritesScreen } from '@/features/library/FavoritesScreen';
import { ReadingHistoryScreen } from '@/features/library/ReadingHistoryScreen';
import { SavedArticlesScreen } from '@/features/library/SavedArticlesScreen';
import { SettingsSearchScreen } from '@/features/library/SettingsSearchScreen';
import { TagDetailScreen } from '@/features/library/TagDetailScreen';
import { LoginModalScreen } from '@/features/login/LoginModalScreen';
import { WeChatOauthScreen, WeChatReturnScreen } from '@/features/login/WeChatCallbackScreen';
import { ChannelsScreen } from '@/features/onboarding/ChannelsScreen';
import { InterestsScreen } from '@/features/onboarding/InterestsScreen';
import { NotificationPermissionScreen } from '@/features/onboarding/NotificationPermissionScreen';
import { WelcomeScreen } from '@/features/onboarding/WelcomeScreen';
import { PlayerModal } from '@/features/player/PlayerModal';
import { FeedbackScreen } from '@/features/profile/FeedbackScreen';
import { ProfileScreen } from '@/features/profile/ProfileScreen';
import { ArticleSummaryScreen } from '@/features/reader/article/ArticleSummaryScreen';
import { OriginalWebScreen } from '@/features/reader/original/OriginalWebScreen';
import { SearchScreen } from '@/features/search/SearchScreen';
import { AboutScreen } from '@/features/settings/AboutScreen';
import { FilingScreen } from '@/features/settings/FilingScreen';
import { SettingsScreen } from '@/features/settings/SettingsScreen';
import { ShareImageScreen } from '@/features/share/ShareImageScreen';
import { ShareResolveScreen } from '@/features/share/ShareResolveScreen';
import { ChannelListScreen } from '@/features/shared-channels/ChannelListScreen';
import { SubscribeScreen } from '@/features/subscribe/SubscribeScreen';
import { MySubscriptionsScreen } from '@/features/subscriptions/MySubscriptionsScreen';
import { HotTopicsScreen } from '@/features/topics/HotTopicsScreen';
import { TopicDetailScreen } from '@/features/topics/TopicDetailScreen';
import { TopicsScreen } from '@/features/topics/TopicsScreen';
import { WebViewScreen } from '@/shell/web/WebViewScreen';

/**
 * All screens except the home screen. Each one is returned by a function: with Metro's inline
 * requires, the screen's modules then run only when it is opened.
 */
export const screens = {
  AboutScreen: () => AboutScreen,
  AddFilterConditionScreen: () => AddFilterConditionScreen,
  AddSourceScreen: () => AddSourceScreen,
  ArticleSummaryScreen: () => ArticleSummaryScreen,
  CardDetailScreen: () => CardDetailScreen,
  ChangePhoneScreen: () => ChangePhoneScreen,
  ChannelDetailScreen: () => ChannelDetailScreen,
  ChannelInfoScreen: () => ChannelInfoScreen,
  ChannelListScreen: () => ChannelListScreen,
  ChannelsScreen: () => ChannelsScreen,
  ComponentDebugScreen: () => ComponentDebugScreen,
  CreateChannelScreen: () => CreateChannelScreen,
  CreateGroupScreen: () => CreateGroupScreen,
  CreatePreviewScreen: () => CreatePreviewScreen,
  CreateTagScreen: () => CreateTagScreen,
  CustomBriefDetailScreen: () => CustomBriefDetailScreen,
  CustomBriefHistoryScreen: () => CustomBriefHistoryScreen,
  DailyDetailScreen: () => DailyDetailScreen,
  DebugPanelScreen: () => DebugPanelScreen,
  DiscoverScreen: () => DiscoverScreen,
  EditAvatarScreen: () => EditAvatarScreen,
  EditChannelScreen: () => EditChannelScreen,
  EditNicknameScreen: () => EditNicknameScreen,
  EnableDailyScreen: () => EnableDailyScreen,
  EnvSettingsScreen: () => EnvSettingsScreen,
  FavoritesScreen: () => FavoritesScreen,
  FeedbackScreen: () => FeedbackScreen,
  FilingScreen: () => FilingScreen,
  HelperScreen: () => HelperScreen,
  HotTopicsScreen: () => HotTopicsScreen,
  InterestsScreen: () => InterestsScreen,
  LogViewerScreen: () => LogViewerScreen,
  LoginModalScreen: () => LoginModalScreen,
  MyIntroScreen: () => MyIntroScreen,
  MySubscriptionsScreen: () => MySubscriptionsScreen,
  NotificationPermissionScreen: () => NotificationPermissionScreen,
  OriginalWebScreen: () => OriginalWebScreen,
  PlayerModal: () => PlayerModal,
  ProfileScreen: () => ProfileScreen,
  ProfileSettingsScreen: () => ProfileSettingsScreen,
  ReadingHistoryScreen: () => ReadingHistoryScreen,
  SavedArticlesScreen: () => SavedArticlesScreen,
  SearchScreen: () => SearchScreen,
  SettingsScreen: () => SettingsScreen,
  SettingsSearchScreen: () => SettingsSearchScreen,
  ShareImageScreen: () => ShareImageScreen,
  ShareResolveScreen: () => ShareResolveScreen,
  StorageDebugScreen: () => StorageDebugScreen,
  SubscribeScreen: () => SubscribeScreen,
  TagDetailScreen: () => TagDetailScreen,
  TopicDetailScreen: () => TopicDetailScreen,
  TopicsScreen: () => TopicsScreen,
  WeChatOauthScreen: () => WeChatOauthScreen,
  WeChatReturnScreen: () => WeChatReturnScreen,
  WebViewScreen: () => WebViewScreen,
  WelcomeScreen: () => WelcomeScreen,
};
