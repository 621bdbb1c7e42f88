export * from './articles';
export { CACHE_TIMES, cacheStrategies } from './cache-strategies';
export * from './channels';
export * from './custom-brief';
export * from './daily';
export * from './favorites';
export * from './feed';
export * from './home-recommend';
export * from './hot-list';
export { queryKeys } from './keys';
export { setupOnlineManager } from './online-manager';
export * from './reading-history';
export * from './search';
export * from './share';
export {
  useBatchSubscribe,
  useSubscriptionList,
  useToggleSubscription,
  useUpdateSubscription,
  useWatchedSubscriptionList,
} from './subscriptions';
export { syncChannelSubscriptionStatus } from './sync-channel-subscription';
export * from './tags';
export * from './topics';
export {
  translationKeys,
  useClearTranslationSettings,
  useRestoreTranslationSettings,
  useTranslateTypeSwitch,
  useTranslationInfo,
} from './translation';
export * from './user';
export * from './voice';
