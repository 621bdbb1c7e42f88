import { type ComponentType, useState } from 'react';
import {
  ActivityIndicator,
  type ColorValue,
  type Insets,
  type StyleProp,
  StyleSheet,
  type ViewStyle,
} from 'react-native';

import { EntryType } from '@/services/api/types/enums';
import { useRequireLogin } from '@/shell/auth/use-require-login';
import { Touchable } from '@/ui/Touchable';
import { useScreenTask } from '@/ui/use-screen-task';

import { ShareIcon } from './ShareIcon';
import { useShareContext } from './ShareProvider';

interface ShareButtonWithSheetProps {
  /** The id of the article, or of the channel if `shareType` is "channel". */
  entryId: string;
  channelId?: string;
  contentEntryType?: EntryType;
  /** This and the next two props are only for multi-source articles. */
  multiId?: string;
  firstEntryId?: string;
  firstEntryType?: EntryType;
  title: string;
  description: string;
  imageUrl?: string;
  icon?: ComponentType<{ size: number; color: ColorValue }>;
  size?: number;
  color?: ColorValue;
  style?: StyleProp<ViewStyle>;
  hitSlop?: Insets;
  shareType?: 'article' | 'channel';
  /** Called when sharing starts, after the login if one is needed. */
  onSharePress?: () => void;
}

/** Shares an article or a channel through the share sheet of `ShareProvider`. */
export function ShareButtonWithSheet({
  entryId,
  channelId,
  contentEntryType,
  multiId,
  firstEntryId,
  firstEntryType,
  title,
  description,
  imageUrl,
  icon: Icon = ShareIcon,
  size = 22,
  color = '#FFFFFF',
  style,
  hitSlop,
  shareType = 'article',
  onSharePress,
}: ShareButtonWithSheetProps) {
  const requireLogin = useRequireLogin();
  const { share, isLoading } = useShareContext();
  const task = useScreenTask();
  /** Id of the entry being shared. A recycled list row may already show another entry. */
  const [sharedId, setSharedId] = useState('');
  const isBusy = task.busy && sharedId === entryId;

  const start = () =>
    task.run(() => {
      setSharedId(entryId);
      onSharePress?.();
      const texts = { title, description, imageUrl };
      if (shareType === 'channel') return share({ type: 'channel', channelId: entryId, ...texts });
      const sources = {
        multiId: multiId || entryId,
        firstEntryId: firstEntryId || entryId,
        firstEntryType: firstEntryType || EntryType.Web,
      };
      return share({
        type: 'article',
        entryId,
        channelId,
        contentEntryType,
        ...texts,
        ...(contentEntryType === EntryType.Multi && sources),
      });
    });

  return (
    <Touchable
      accessibilityRole="button"
      accessibilityLabel="分享"
      aria-disabled={isLoading || task.busy}
      hitSlop={hitSlop}
      // Not `disabled`, because presses would then go to the card that contains the button.
      onPress={() => isLoading || task.busy || requireLogin(start)}
      style={[styles.button, style]}
    >
      {isBusy ? (
        <ActivityIndicator size={size} color={color} />
      ) : (
        <Icon size={size} color={color} />
      )}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  button: { alignItems: 'center', justifyContent: 'center' },
});
