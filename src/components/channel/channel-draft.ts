import { create } from 'zustand';
import { createJSONStorage, persist } from 'zustand/middleware';

import { tabStorage } from '@/platform/storage/tab-storage';
import {
  type InfoSource,
  type SubscriptionChannel,
  UserSubscribeStatus,
} from '@/services/api/types/channels';

import { convertLegacyFilterGroups, type FilterGroup } from './filter-groups';

/** A channel's avatar: an uploaded image, or an emoji or short text on a coloured background. */
export interface AvatarConfig {
  text: string;
  emoji: string;
  color: string;
  /** Colour of the border and the text. */
  colorSecondary: string;
  imageUrl?: string;
}

export const AVATAR_EMOJIS = [
  '💡',
  '\u{1f468}\u200d\u{1f4bb}',
  '💰',
  '🌐',
  '👥',
  '📖',
  '🍃',
  '💪',
  '🚀',
  '🎯',
  '⚡',
  '🔥',
  '💎',
  '🎨',
  '📱',
  '🎓',
] as const;

const NO_AVATAR: AvatarConfig = { text: '', emoji: '', color: '', colorSecondary: '' };

export const hasAvatar = ({ imageUrl, text, emoji }: AvatarConfig) =>
  Boolean(imageUrl || text || emoji);

const EMPTY = {
  /** The channel being edited. For a new channel, the id that the server returned when saving. */
  channelId: '',
  channelName: '',
  channelDesc: '',
  selectedSources: [] as InfoSource[],
  avatarConfig: NO_AVATAR,
  filterConditions: [] as FilterGroup[],
  /** Whether the filter is on. Turning it off keeps `filterConditions`. */
  contentFilter: false,
  specialFollow: false,
  privateSubscribe: false,
  /** The source whose name was last used to name the channel automatically. */
  firstSourceId: '',
  hasManuallyEditedName: false,
  /** True while creating a channel. False while editing one, and while the draft is empty. */
  isNewChannel: false,
};

export type ChannelDraft = typeof EMPTY;

interface DraftActions {
  setChannelId: (channelId: string) => void;
  setChannelName: (channelName: string) => void;
  setChannelDesc: (channelDesc: string) => void;
  addSources: (sources: readonly InfoSource[]) => void;
  removeSource: (sourceId: string) => void;
  setSources: (sources: InfoSource[]) => void;
  setAvatarConfig: (change: Partial<AvatarConfig>) => void;
  resetAvatarConfig: () => void;
  setFilterConditions: (groups: FilterGroup[]) => void;
  clearFilterConditions: () => void;
  setContentFilter: (isOn: boolean) => void;
  setSpecialFollow: (isOn: boolean) => void;
  setPrivateSubscribe: (isOn: boolean) => void;
  setFirstSourceId: (sourceId: string) => void;
  setHasManuallyEditedName: (isEdited: boolean) => void;
  clearAll: () => void;
  /**
   * Continues the draft of a new channel, or starts one. An edited channel's draft is discarded.
   */
  beginNewChannel: () => void;
}

/** The channel being created or edited, shared by all screens of the create-channel flow. */
export const useCreateChannelStore = create<ChannelDraft & DraftActions>()(
  persist(
    (set, get) => ({
      ...EMPTY,
      setChannelId: (channelId) => set({ channelId }),
      setChannelName: (channelName) => set({ channelName }),
      setChannelDesc: (channelDesc) => set({ channelDesc }),
      addSources: (sources) =>
        set(({ selectedSources }) => {
          const existingIds = new Set(selectedSources.map(({ info_source_id }) => info_source_id));
          const added = sources.filter(({ info_source_id }) => !existingIds.has(info_source_id));
          return { selectedSources: [...selectedSources, ...added] };
        }),
      removeSource: (sourceId) =>
        set(({ selectedSources }) => ({
          selectedSources: selectedSources.filter(
            ({ info_source_id }) => info_source_id !== sourceId,
          ),
        })),
      setSources: (selectedSources) => set({ selectedSources }),
      setAvatarConfig: (change) =>
        set(({ avatarConfig }) => ({ avatarConfig: { ...avatarConfig, ...change } })),
      resetAvatarConfig: () => set({ avatarConfig: NO_AVATAR }),
      setFilterConditions: (filterConditions) => set({ filterConditions }),
      clearFilterConditions: () => set({ filterConditions: [] }),
      setContentFilter: (contentFilter) => set({ contentFilter }),
      setSpecialFollow: (specialFollow) => set({ specialFollow }),
      setPrivateSubscribe: (privateSubscribe) => set({ privateSubscribe }),
      setFirstSourceId: (firstSourceId) => set({ firstSourceId }),
      setHasManuallyEditedName: (hasManuallyEditedName) => set({ hasManuallyEditedName }),
      clearAll: () => set(EMPTY),
      beginNewChannel: () => {
        if (!get().isNewChannel) set({ ...EMPTY, isNewChannel: true });
      },
    }),
    { name: 'channel-draft', storage: createJSONStorage(() => tabStorage) },
  ),
);

/** Fills in the fields that saving a channel requires. The server computes the statistics. */
const toDraftSource = (source: InfoSource): InfoSource => ({
  ...source,
  info_source_profile: source.info_source_profile ?? '',
  info_source_profile_name: source.info_source_profile_name ?? '',
  last_update_time: source.last_update_time ?? 0,
  info_source_root: source.info_source_root ?? '',
  info_source_description: source.info_source_description ?? '',
  info_source_category: source.info_source_category ?? 0,
  rec_rank: source.rec_rank ?? 0,
  has_subscribed: false,
  default_select: source.default_select ?? false,
  can_cancel: source.can_cancel ?? true,
  shield: source.shield ?? false,
  is_ban: source.is_ban ?? false,
  info_source_statics: {
    category: 0,
    is_official: false,
    article_update_cnt: 0,
    article_update_time: 0,
    article_update_status: 0,
    read_cnt: 0,
    inner_source_type: 0,
    is_class_c: false,
  },
});

/** The draft as `editStoredChannel` has left it. */
let unchangedCopy: object | undefined;

/** Replaces the draft with an existing channel to edit. */
export function editStoredChannel(channel: SubscriptionChannel, avatarColor: string): void {
  const { surface_url: imageUrl, condition_groups: storedFilter } = channel;
  const filterConditions = (storedFilter && convertLegacyFilterGroups(storedFilter)) || [];
  useCreateChannelStore.setState({
    ...EMPTY,
    channelId: channel.channel_id,
    channelName: channel.name ?? '',
    channelDesc: channel.description ?? '',
    selectedSources: (channel.info_sources ?? []).map(toDraftSource),
    avatarConfig: imageUrl ? { ...NO_AVATAR, color: avatarColor, imageUrl } : NO_AVATAR,
    filterConditions,
    contentFilter: filterConditions.length > 0 || (channel.is_resource_filter ?? false),
    specialFollow: channel.is_attention ?? false,
    privateSubscribe: channel.subscribe_status === UserSubscribeStatus.Private,
  });
  unchangedCopy = useCreateChannelStore.getState();
}

/**
 * Empties the draft if the user has only looked at an existing channel in the editor. The editor
 * then loads the channel again: another device may have changed it since.
 */
export function dropUnchangedCopy(): void {
  const draft = useCreateChannelStore.getState();
  if (draft === unchangedCopy) draft.clearAll();
}
