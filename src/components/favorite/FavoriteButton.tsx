import { type ComponentType, useState } from 'react';
import {
  type ColorValue,
  type Insets,
  type StyleProp,
  StyleSheet,
  type ViewStyle,
} from 'react-native';

import { EntryType } from '@/services/api/types/enums';
import { useRequireLogin } from '@/shell/auth/use-require-login';
import { toastFailure } from '@/shell/toast-failure';
import { useColors } from '@/ui/theme';
import { Touchable } from '@/ui/Touchable';

import { FilledStar, type IconDrawingProps, OutlineStar } from './star-icons';
import { useStarChange, useStarWish } from './use-star-change';

export interface FavoriteButtonProps {
  entryId: string;
  entryType?: EntryType;
  channelId?: string;
  /** As far as the caller knows. A change of it is followed, unless one of the reader's waits for its answer. */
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

const begin = (entryId: string, given: boolean) => ({
  entryId,
  given,
  isFavorited: given,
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
  const change = useStarChange();
  const [star, setStar] = useState(() => begin(entryId, initialFavorited));
  // The caller knows better by now, or a list that recycles its rows has handed over another entry.
  if (star.entryId !== entryId || star.given !== initialFavorited) {
    setStar(begin(entryId, initialFavorited));
  }
  // An answer from before a tap doesn't know of it.
  const isFavorited = useStarWish(entryId) ?? star.isFavorited;

  const show = (state: boolean) =>
    setStar((shown) => (shown.entryId === entryId ? { ...shown, isFavorited: state } : shown));
  const save = async (next: boolean) => {
    show(next);
    onFavoriteChange?.(next, false);
    if (next) onTrackAction?.('bookmarked');
    const end = await change({ entryId, entryType, channelId }, next);
    show(end.isFavorited);
    if (!end.error) return;
    onFavoriteChange?.(end.isFavorited, true);
    toastFailure(end.error);
  };
  const press = () => {
    // What the reader saw decides, also if a login comes first and the star has turned by then.
    const next = !isFavorited;
    requireLogin(() => void save(next));
  };

  const outlineColor = color ?? colors.text_third;
  return (
    <Touchable
      accessibilityRole="button"
      accessibilityLabel={isFavorited ? '取消收藏' : '收藏'}
      hitSlop={hitSlop}
      onPress={press}
      style={[styles.button, style]}
    >
      {isFavorited ? (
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
