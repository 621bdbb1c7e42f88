import { ShareSheet } from './ShareSheet';
import type { useShare } from './use-share';

/** The share sheet of a screen that uses `useShare`. Renders nothing before the first share. */
export function SharedDataSheet({ sharing }: { sharing: ReturnType<typeof useShare> }) {
  const { shareSheetRef, shareData, shareUrl } = sharing;
  if (!shareData || !shareUrl) return null;
  const { title, description, imageUrl } = shareData;
  return (
    <ShareSheet
      ref={shareSheetRef}
      title={title}
      description={description}
      imageUrl={imageUrl}
      url={shareUrl}
    />
  );
}
