import type { ComponentType } from 'react';

import type { ShareData } from './share-data';
import { SharedDataSheet } from './SharedDataSheet';
import { useShare } from './use-share';

export interface WithShareProps {
  share: (data: ShareData) => Promise<void>;
  isShareLoading: boolean;
}

/** Adds a `share` prop to a component and renders the share sheet next to it. */
export function withShareSheet<Props extends object>(
  Component: ComponentType<Props & WithShareProps>,
) {
  function WithShareSheet(props: Props) {
    const sharing = useShare();
    return (
      <>
        <Component {...props} share={sharing.share} isShareLoading={sharing.isLoading} />
        <SharedDataSheet sharing={sharing} />
      </>
    );
  }
  WithShareSheet.displayName = `withShareSheet(${Component.displayName || Component.name || 'Component'})`;
  return WithShareSheet;
}
