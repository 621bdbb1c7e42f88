import { useRouter } from 'expo-router';
import { memo, useRef } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { FavoriteButtonWithBanner } from '@/components/favorite/FavoriteButtonWithBanner';
import { ShareButtonWithSheet } from '@/components/share/ShareButtonWithSheet';
import type { EntryChannel, InfoSource } from '@/services/api/types/channels';
import type { EntryType } from '@/services/api/types/enums';
import { useToggleSubscription } from '@/services/query/subscriptions';
import { useRequireLogin } from '@/shell/auth/use-require-login';
import { toastFailure } from '@/shell/toast-failure';
import { FontWeights } from '@/ui/colors';
import { FallbackImage } from '@/ui/FallbackImage';
import { IconSymbol } from '@/ui/IconSymbol';
import { CACHE_POLICIES } from '@/ui/image-settings';
import { measureElement } from '@/ui/measure-element';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';
import { usePopover } from '@/ui/use-popover';
import { useScreenTask } from '@/ui/use-screen-task';

import type { DislikeReason } from './dislike-reasons';
import { channelNameOf } from './feed-entry';
import { FeedbackPopover } from './FeedbackPopover';
import { type ReportedCard, useCardReport } from './use-card-report';

interface CardFooterProps extends ReportedCard {
  channel?: EntryChannel;
  infoSource?: Partial<InfoSource>;
  /** The article's colour, if the card's coloured title area continues behind the footer. */
  themeBackgroundColor?: string;
  entryId?: string;
  entryType?: EntryType;
  channelId?: string;
  initialFavorited?: boolean;
  hideFavorite?: boolean;
  hideSubscribe?: boolean;
  shareTitle?: string;
  shareDescription?: string;
  shareImageUrl?: string;
  showMoreButton?: boolean;
  onMorePress?: () => void;
  isExcerpt?: boolean;
  onFeedbackSubmit?: (reasons: DislikeReason[]) => void;
}

/** The article's channel, and buttons to subscribe, favourite, share and give feedback. */
export const CardFooter = memo(function CardFooter(props: CardFooterProps) {
  // Recycled list rows must not keep the state of the previous entry.
  return <Footer key={props.entryId} {...props} />;
});

function Footer({
  channel,
  infoSource,
  themeBackgroundColor,
  entryId,
  entryType,
  channelId,
  initialFavorited,
  hideFavorite = false,
  hideSubscribe = false,
  shareTitle = '',
  shareDescription = '',
  shareImageUrl,
  showMoreButton = false,
  onMorePress,
  isExcerpt,
  onFeedbackSubmit,
  cardInfo,
  contentEntity,
  source,
}: CardFooterProps) {
  const colors = useColors();
  const router = useRouter();
  const report = useCardReport({ cardInfo, contentEntity, source });
  const moreButton = useRef<View>(null);
  const feedbackPopover = usePopover<{ x: number; y: number }>();
  const actionColor = themeBackgroundColor ? 'rgba(255, 255, 255, 0.8)' : colors.text_third;

  const openFeedback = () => {
    report('content_feedbacked');
    measureElement(moreButton.current, (x, y) => feedbackPopover.open({ x, y }));
    onMorePress?.();
  };

  return (
    <View style={[styles.row, { backgroundColor: themeBackgroundColor }]}>
      <Touchable
        accessibilityRole="link"
        disabled={!channel?.channel_id}
        hitSlop={{ top: 8, bottom: 8 }}
        onPress={() =>
          router.push({ pathname: '/channel-detail', params: { channel_id: channel?.channel_id } })
        }
        style={styles.origin}
      >
        {channel?.surface_url && (
          <FallbackImage
            uri={channel.surface_url}
            cachePolicy={CACHE_POLICIES.avatar}
            style={styles.avatar}
          />
        )}
        <ThemedText
          numberOfLines={1}
          style={[styles.name, themeBackgroundColor ? styles.white : undefined]}
        >
          {channelNameOf({ channel, info_source: infoSource })}
        </ThemedText>
        {!hideSubscribe && channel?.channel_id && (
          <Subscription
            channel={channel}
            color={actionColor}
            onSubscribed={() => report('channel_subscribed')}
          />
        )}
      </Touchable>
      <View style={styles.actions}>
        {!hideFavorite && entryId && channelId && (
          <FavoriteButtonWithBanner
            entryId={entryId}
            entryType={entryType}
            channelId={channelId}
            initialFavorited={initialFavorited}
            size={16}
            color={actionColor}
            style={styles.action}
            hitSlop={TOUCH_AREA}
            onFavoriteChange={(favorited, isRollback) => {
              if (favorited && !isRollback) report('article_bookmarked');
            }}
          />
        )}
        {entryId && (
          <ShareButtonWithSheet
            entryId={entryId}
            channelId={channelId}
            contentEntryType={entryType}
            title={shareTitle}
            description={shareDescription}
            imageUrl={shareImageUrl}
            size={16}
            color={actionColor}
            style={styles.action}
            hitSlop={TOUCH_AREA}
            onSharePress={() => report('share_clicked')}
          />
        )}
        {showMoreButton && (
          <Touchable
            ref={moreButton}
            accessibilityRole="button"
            accessibilityLabel="更多"
            hitSlop={TOUCH_AREA}
            onPress={openFeedback}
            style={styles.action}
          >
            <IconSymbol name="ellipsis" size={16} color={actionColor} />
          </Touchable>
        )}
      </View>
      {feedbackPopover.anchor && (
        <FeedbackPopover
          visible={feedbackPopover.isOpen}
          anchorPosition={feedbackPopover.anchor}
          showChannelOption={channel?.has_subscribed !== true}
          isExcerpt={isExcerpt}
          cardInfo={cardInfo}
          contentEntity={contentEntity}
          onClose={feedbackPopover.close}
          onConfirm={(chosen) => onFeedbackSubmit?.(chosen)}
        />
      )}
    </View>
  );
}

interface SubscriptionProps {
  channel: EntryChannel;
  color: string;
  onSubscribed: () => void;
}

/** A button that subscribes to the channel, or "已订阅" if the user is subscribed already. */
function Subscription({ channel, color, onSubscribed }: SubscriptionProps) {
  const colors = useColors();
  const requireLogin = useRequireLogin();
  const { mutateAsync: toggle } = useToggleSubscription();
  const task = useScreenTask();

  const subscribe = () =>
    task.run(async () => {
      try {
        await toggle({ channelId: channel.channel_id, hasSubscribed: false });
        onSubscribed();
      } catch (error) {
        toastFailure(error, '订阅失败，请稍后重试');
      }
    });

  if (channel.has_subscribed) {
    return (
      <View style={styles.subscribed}>
        <IconSymbol name="checkmark" size={12} color={color} />
        <ThemedText allowFontScaling={false} style={[styles.subscribedText, { color }]}>
          已订阅
        </ThemedText>
      </View>
    );
  }
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel="订阅"
      aria-busy={task.busy}
      hitSlop={10}
      onPress={() => requireLogin(subscribe)}
      style={({ pressed }) => [
        styles.subscribe,
        { backgroundColor: colors.text_second },
        (pressed || task.busy) && styles.pressed,
      ]}
    >
      <IconSymbol name="plus" size={10} color={colors.text_white} />
    </Pressable>
  );
}

/** Horizontally, half the distance to the next button. */
const TOUCH_AREA = { top: 10, right: 6, bottom: 10, left: 6 };

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 30,
    paddingHorizontal: 16,
    paddingVertical: 12,
  },
  origin: { flexDirection: 'row', alignItems: 'center', flexShrink: 1, gap: 6, minHeight: 18 },
  avatar: { width: 14, height: 14, borderRadius: 6 },
  name: { ...FontWeights.semibold, flexShrink: 1, fontSize: 13, lineHeight: 18 },
  white: { color: 'white' },
  subscribe: {
    width: 14,
    height: 14,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 7,
  },
  subscribed: { flexDirection: 'row', alignItems: 'center', gap: 2, height: 14 },
  subscribedText: { ...FontWeights.medium, fontSize: 10, lineHeight: 14 },
  // The icons' own padding fills part of the gaps, so gap and vertical margin are reduced here.
  actions: { flexDirection: 'row', alignItems: 'center', gap: 12, marginVertical: -4 },
  action: { padding: 4 },
  pressed: { opacity: 0.7 },
});
