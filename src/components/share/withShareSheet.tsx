import type { ComponentType } from 'react';

import type { ShareData } from './share-data';
import { ShareSheet } from './ShareSheet';
import { useShare } from './use-share';

export interface WithShareProps {
  share: (data: ShareData) => Promise<void>;
  isShareLoading: boolean;
}

/** Gives a component `share`, and draws the sheet beside it. */
export function withShareSheet<Props extends object>(
  Component: ComponentType<Props & WithShareProps>,
) {
  function WithShareSheet(props: Props) {
    const { shareSheetRef, share, shareData, shareUrl, isLoading } = useShare();
    return (
      <>
        <Component {...props} share={share} isShareLoading={isLoading} />
        {shareData && shareUrl && (
          <ShareSheet
            ref={shareSheetRef}
            title={shareData.title}
            description={shareData.description}
            imageUrl={shareData.imageUrl}
            url={shareUrl}
          />
        )}
      </>
    );
  }
  WithShareSheet.displayName = `withShareSheet(${Component.displayName || Component.name || 'Component'})`;
  return WithShareSheet;
}
