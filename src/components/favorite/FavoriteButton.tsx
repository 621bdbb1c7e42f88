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

import { FilledStar, type StarIconProps, OutlineStar } from './star-icons';
import { useStarChange, useOptimisticFavorite } from './use-star-change';

export interface FavoriteButtonProps {
  entryId: string;
  entryType?: EntryType;
  channelId?: string;
  /** Later changes of this prop are applied too, unless a change by the user is being saved. */
  initialFavorited?: boolean;
  icon?: ComponentType<StarIconProps>;
  activeIcon?: ComponentType<StarIconProps>;
  size?: number;
  color?: ColorValue;
  activeColor?: ColorValue;
  style?: StyleProp<ViewStyle>;
  hitSlop?: Insets;
  /** Called when the user changes the state. If that fails, called again with `isRollback` true. */
  onFavoriteChange?: (favorited: boolean, isRollback: boolean) => void;
  onTrackAction?: (action: string) => void;
}

const createState = (entryId: string, initial: boolean) => ({
  entryId,
  initial,
  isFavorited: initial,
});

/** The button without the banner. Screens use `FavoriteButtonWithBanner`. */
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
  const [star, setStar] = useState(() => createState(entryId, initialFavorited));
  // Reset the star if `initialFavorited` changes, or if a recycled list row shows another entry.
  if (star.entryId !== entryId || star.initial !== initialFavorited) {
    setStar(createState(entryId, initialFavorited));
  }
  // A pending change takes precedence: responses from before it don't include it.
  const isFavorited = useOptimisticFavorite(entryId) ?? star.isFavorited;

  const show = (state: boolean) =>
    setStar((shown) => (shown.entryId === entryId ? { ...shown, isFavorited: state } : shown));
  const save = async (next: boolean) => {
    show(next);
    onFavoriteChange?.(next, false);
    if (next) onTrackAction?.('bookmarked');
    const result = await change({ entryId, entryType, channelId }, next);
    show(result.isFavorited);
    if (!result.error) return;
    onFavoriteChange?.(result.isFavorited, true);
    toastFailure(result.error);
  };
  const press = () => {
    // Decide before the login: the star may have changed when the login is done.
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
