import { createContext, type ReactNode, use, useEffect, useRef, useState } from 'react';

import type { TagId } from '@/services/api/types/collections';
import type { EntryType } from '@/services/api/types/enums';
import { getUserMessage } from '@/services/http/errors';
import { toastFailure } from '@/shell/toast-failure';
import { Deferred } from '@/ui/Deferred';
import { toast } from '@/ui/toast';

import { AddTagBottomSheet, type AddTagBottomSheetHandle } from './AddTagBottomSheet';
import { FavoriteBanner } from './FavoriteBanner';
import { useTagging } from './use-star-change';

interface BannerEntry {
  entryId: string;
  entryType: EntryType;
  channelId?: string;
}

interface FavoriteBannerContextValue {
  showBanner: (entry: BannerEntry) => void;
  /** With an `entryId`, hides the banner only if it belongs to that entry. */
  hideBanner: (entryId?: string) => void;
}

const FavoriteBannerContext = createContext<FavoriteBannerContextValue | null>(null);

interface FavoriteBannerProviderProps {
  children: ReactNode;
  autoHideMs?: number;
  bottomOffset?: number;
}

/** Shows a banner on any screen when an entry becomes a favourite, with a button to add tags. */
export function FavoriteBannerProvider({
  children,
  autoHideMs = 3000,
  bottomOffset = 100,
}: FavoriteBannerProviderProps) {
  const tagSheet = useRef<AddTagBottomSheetHandle>(null);
  // Keep `entry` after the banner is hidden: the tag sheet still needs it.
  const [banner, setBanner] = useState<{ entry?: BannerEntry; visible: boolean }>({
    visible: false,
  });
  const { entry, visible } = banner;
  const tag = useTagging();

  const showBanner = (shown: BannerEntry) => setBanner({ entry: shown, visible: true });
  const hideBanner = (entryId?: string) =>
    setBanner((shown) =>
      entryId === undefined || shown.entry?.entryId === entryId
        ? { ...shown, visible: false }
        : shown,
    );

  useEffect(() => {
    if (!visible) return;
    const timer = setTimeout(
      () => setBanner((shown) => ({ ...shown, visible: false })),
      autoHideMs,
    );
    return () => clearTimeout(timer);
  }, [visible, autoHideMs]);

  const addTags = async (tagIds: TagId[]) => {
    if (!entry) return;
    try {
      await tag(entry, tagIds);
      toast.text('添加标签成功');
    } catch (error) {
      toastFailure(error, getUserMessage(error) ?? '添加标签失败');
    }
  };

  return (
    <FavoriteBannerContext value={{ showBanner, hideBanner }}>
      {children}
      <Deferred atOnce={!!entry}>
        <FavoriteBanner
          visible={visible}
          entryType={entry?.entryType ?? 0}
          bottomOffset={bottomOffset}
          onAddTags={() => {
            hideBanner();
            tagSheet.current?.present();
          }}
        />
        <AddTagBottomSheet ref={tagSheet} onDone={addTags} />
      </Deferred>
    </FavoriteBannerContext>
  );
}

export function useFavoriteBanner(): FavoriteBannerContextValue {
  const context = use(FavoriteBannerContext);
  if (!context) throw new Error('useFavoriteBanner must be used within FavoriteBannerProvider');
  return context;
}
