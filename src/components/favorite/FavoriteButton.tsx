import { type ComponentType, useState } from 'react';
import {
  type ColorValue,
  type Insets,
  type StyleProp,
  StyleSheet,
  type ViewStyle,
} from 'react-native';

import { EntryType } from '@/services/api/types/enums';
import { useFavoriteMark, useToggleFavorite } from '@/services/query/favorites';
import { useRequireLogin } from '@/shell/auth/use-require-login';
import { toastFailure } from '@/shell/toast-failure';
import { useColors } from '@/ui/theme';
import { Touchable } from '@/ui/Touchable';

import { FilledStar, type IconDrawingProps, OutlineStar } from './star-icons';
import { StarTaps } from './star-taps';

export interface FavoriteButtonProps {
  entryId: string;
  entryType?: EntryType;
  channelId?: string;
  /** The state that an entry begins with; later changes of it are not taken over. */
  initialFavorited?: boolean;
  icon?: ComponentType<IconDrawingProps>;
  activeIcon?: ComponentType<IconDrawingProps>;
  size?: number;
  color?: ColorValue;
  activeColor?: ColorValue;
  style?: StyleProp<ViewStyle>;
  hitSlop?: Insets;
  /** Told of each state shown; `isRollback` when a refused change is taken back, not at a tap. */
  onFavoriteChange?: (favorited: boolean, isRollback: boolean) => void;
  onTrackAction?: (action: string) => void;
}

const begin = (entryId: string, isFavorited: boolean) => ({
  entryId,
  isFavorited,
  taps: new StarTaps(isFavorited),
});

/** The star alone. Screens use `FavoriteButtonWithBanner`. */
export function FavoriteButton({
  entryId,
  entryType = EntryType.Web,
  channelId = '',
  initialFavorited = false,
  icon: Icon = OutlineStar,
  activeIcon: ActiveIcon = FilledStar,
  size = 22,
  color,
  activeColor,
  style,
  hitSlop,
  onFavoriteChange,
  onTrackAction,
}: FavoriteButtonProps) {
  const colors = useColors();
  const requireLogin = useRequireLogin();
  const { mutateAsync: change } = useToggleFavorite();
  const mark = useFavoriteMark();
  const [star, setStar] = useState(() => begin(entryId, initialFavorited));
  // A list that recycles its rows hands the button another entry.
  if (star.entryId !== entryId) setStar(begin(entryId, initialFavorited));

  const { taps } = star;
  const show = (isRollback: boolean) => {
    const { isFavorited } = taps;
    setStar((shown) => (shown.taps === taps ? { ...shown, isFavorited } : shown));
    mark(entryId, isFavorited);
    onFavoriteChange?.(isFavorited, isRollback);
  };
  const toggle = async () => {
    const answer = taps.toggle((isFavorited) =>
      change({ entryId, entryType, channelId, isFavorited }),
    );
    show(false);
    if (taps.isFavorited) onTrackAction?.('bookmarked');
    try {
      await answer;
    } catch (error) {
      show(true);
      toastFailure(error);
    }
  };

  const outlineColor = color ?? colors.text_third;
  return (
    <Touchable
      accessibilityRole="button"
      accessibilityLabel={star.isFavorited ? '取消收藏' : '收藏'}
      hitSlop={hitSlop}
      onPress={() => requireLogin(toggle)}
      style={[styles.button, style]}
    >
      {star.isFavorited ? (
        <ActiveIcon size={size} color={activeColor ?? outlineColor} />
      ) : (
        <Icon size={size} color={outlineColor} />
      )}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  button: { alignItems: 'center', justifyContent: 'center' },
});
