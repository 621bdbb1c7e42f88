import { useEffect, useRef } from 'react';

import {
  AVATAR_EMOJIS,
  hasAvatar,
  useCreateChannelStore,
} from '@/components/channel/channel-draft';
import { useIsMounted } from '@/platform/use-is-mounted';
import { getThemeData } from '@/services/api/channels';

const randomItem = <Item>(items: readonly Item[]): Item | undefined =>
  items[Math.floor(Math.random() * items.length)];

/**
 * Gives a new channel a random avatar when its first source is added, and a name from its sources
 * until the user enters one. If a screen above has loaded an existing channel into the draft, that
 * channel isn't changed.
 */
export function useAutoGenerateChannel(enabled: boolean): void {
  const { selectedSources, avatarConfig, hasManuallyEditedName, isNewChannel } =
    useCreateChannelStore();
  const lastSourceCount = useRef(0);
  const isMounted = useIsMounted();

  useEffect(() => {
    const generateAvatar = async () => {
      try {
        const color = randomItem((await getThemeData())?.colors ?? []);
        const draft = useCreateChannelStore.getState();
        const isWanted =
          draft.isNewChannel && draft.selectedSources.length > 0 && !hasAvatar(draft.avatarConfig);
        if (!color || !isWanted || !isMounted()) return;
        draft.setAvatarConfig({
          emoji: randomItem(AVATAR_EMOJIS),
          text: '',
          color: color.high_lightness_rgb,
          colorSecondary: color.low_lightness_rgb,
        });
      } catch (error) {
        console.warn('Failed to fetch theme data:', error);
      }
    };

    if (!enabled || !isNewChannel || hasAvatar(avatarConfig)) return;
    if (selectedSources.length > 0 && lastSourceCount.current === 0) void generateAvatar();
    lastSourceCount.current = selectedSources.length;
  }, [enabled, isNewChannel, selectedSources, avatarConfig, isMounted]);

  useEffect(() => {
    // Read the current draft: the rendered one may have been cleared since.
    const draft = useCreateChannelStore.getState();
    if (!enabled || !draft.isNewChannel || draft.hasManuallyEditedName) return;
    const [first] = draft.selectedSources;
    if (first) {
      const name = first.info_source_name || '信源';
      draft.setChannelName(`${name}等 ${draft.selectedSources.length} 个信源`);
    }
    draft.setFirstSourceId(first?.info_source_id ?? '');
  }, [enabled, isNewChannel, selectedSources, hasManuallyEditedName]);
}
