import { EntryType } from '@/services/api/types/enums';

import { FavoriteButton, type FavoriteButtonProps } from './FavoriteButton';
import { useFavoriteBanner } from './FavoriteBannerProvider';

/** The star of cards and screens: white, as most stand on pictures, and it offers tags once filled. */
export function FavoriteButtonWithBanner({
  color = '#FFFFFF',
  onFavoriteChange,
  ...props
}: FavoriteButtonProps) {
  const { showBanner, hideBanner } = useFavoriteBanner();
  const { entryId, entryType = EntryType.Web, channelId } = props;
  return (
    <FavoriteButton
      {...props}
      color={color}
      onFavoriteChange={(favorited, isRollback) => {
        if (!favorited) hideBanner(entryId);
        else if (!isRollback) showBanner({ entryId, entryType, channelId });
        onFavoriteChange?.(favorited, isRollback);
      }}
    />
  );
}
