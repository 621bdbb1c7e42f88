import { EntryType } from '@/services/api/types/enums';

import { useFavoriteBanner } from './FavoriteBannerProvider';
import { FavoriteButton, type FavoriteButtonProps } from './FavoriteButton';

/** The favourite button of cards and screens. The default colour is for a dark background. */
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
