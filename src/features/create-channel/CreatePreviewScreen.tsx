import { Image } from 'expo-image';
import { LinearGradient } from 'expo-linear-gradient';
import { useNavigation, useRouter } from 'expo-router';
import { CommonActions } from 'expo-router/react-navigation';
import { useState } from 'react';
import { ActivityIndicator, ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useCreateChannelStore } from '@/components/channel/channel-draft';
import { ChannelCounts } from '@/components/channel/ChannelCounts';
import { LoadState } from '@/components/loading/LoadState';
import { useRouteParams } from '@/platform/navigation/route-params';
import { useRunWhenFocused } from '@/platform/navigation/use-redirect-when-focused';
import { type SubscriptionChannel, SubscriptionChannelStatus } from '@/services/api/types/channels';
import type { FeedEntry } from '@/services/api/types/feed';
import { useChannelPreview, useConfirmChannel } from '@/services/query/channels';
import { useFeedPreview } from '@/services/query/feed';
import { useTrackPageName } from '@/shell/analytics/use-track-page-name';
import { remountOnAccountChange } from '@/shell/auth/remount-on-account-change';
import { useAuth } from '@/shell/auth/use-auth';
import { useFailureAlert } from '@/shell/use-screen-alert';
import { FontWeights } from '@/ui/colors';
import { hexToRgba } from '@/ui/format/color';
import { formatTimeAgo } from '@/ui/format/time';
import { useTimeText } from '@/ui/format/use-time-text';
import { HeaderAction } from '@/ui/HeaderAction';
import { getOssImageUrl } from '@/ui/oss-image';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { ThemedView } from '@/ui/ThemedView';
import { toast } from '@/ui/toast';
import { useScreenTask } from '@/ui/use-screen-task';

import { draftToChannel } from './draft-to-channel';
import { LetterAvatar } from './LetterAvatar';
import { useBackToForm } from './use-back-to-form';

const DEFAULT_ACCENT = '#D4A574';

/** Previews a saved channel. The creator confirms it, or goes back to change it. */
export const CreatePreviewScreen = remountOnAccountChange(CreatePreview);

function CreatePreview() {
  useTrackPageName('channel_management');
  const params = useRouteParams<'channel_id' | 'is_edit' | 'from_detail'>();
  const isEdit = params.is_edit === '1';
  const colors = useColors();
  const backToForm = useBackToForm();
  const runWhenFocused = useRunWhenFocused();
  const alertFailure = useFailureAlert();
  const router = useRouter();
  const navigation = useNavigation();
  const { bottom } = useSafeAreaInsets();
  const { user } = useAuth();
  const { busy, run } = useScreenTask();
  const { mutateAsync: confirmChannel } = useConfirmChannel();
  // A copy, because the draft is cleared while this screen is still visible.
  const [draft] = useState(useCreateChannelStore.getState);
  const channelId = params.channel_id || draft.channelId;
  const channel = useChannelPreview(channelId);
  const articles = useFeedPreview(channelId);
  const isLoading = !articles.data && !articles.isError && articles.fetchStatus !== 'paused';

  const leave = () => {
    const fromDetail = params.from_detail === '1';
    const { routes: screens = [] } = navigation.getState() ?? {};
    const detailIndex = screens.findLastIndex(({ name }) => name === 'channel-detail');
    if (fromDetail && detailIndex >= 0) {
      router.dismiss(screens.length - 1 - detailIndex);
      return;
    }
    // Replaces the whole stack, so that the user can't go back to the form. The spread keeps the
    // stack's `key`; with a new key the browser's history wouldn't follow.
    const detailParams = { channel_id: channelId, ...(!fromDetail && { from_create: '1' }) };
    navigation.dispatch((stack) =>
      CommonActions.reset({
        ...stack,
        index: 0,
        routes: [{ name: 'channel-detail', params: detailParams }],
      }),
    );
  };

  const handleComplete = () => {
    const currentDraft = useCreateChannelStore.getState();
    const isComplete =
      currentDraft.channelName.trim() !== '' && currentDraft.selectedSources.length > 0;
    if (currentDraft.channelId !== channelId || !isComplete) {
      toast.text('编辑内容已失效，请返回重新编辑');
      return;
    }
    run(async (isUnmounted) => {
      try {
        const status = SubscriptionChannelStatus.Private;
        await confirmChannel(draftToChannel(currentDraft, { isEdit, channelId, status, user }));
        toast.text(isEdit ? '修改完成' : '频道创建成功，已自动订阅', 3000);
        // Keep the draft if the user has changed it since the tap, or is back in the edit form.
        const isUntouched = useCreateChannelStore.getState() === currentDraft;
        if (isUntouched && !(isEdit && isUnmounted())) currentDraft.clearAll();
        runWhenFocused(leave);
      } catch (error) {
        console.warn('Failed to subscribe channel:', error);
        alertFailure(error, '订阅频道失败，请重试');
      }
    });
  };

  return (
    <ThemedView style={styles.screen}>
      <ScreenHeader
        onBack={backToForm}
        title="预览频道"
        rightElement={
          <HeaderAction label="完成" busy={busy} disabled={isLoading} onPress={handleComplete} />
        }
      />
      {isLoading ? (
        <ActivityIndicator size="large" color={colors.brand_color_6} style={styles.screen} />
      ) : (
        <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={styles.page}>
          <View style={[styles.tip, { backgroundColor: colors.bg_container }]}>
            <ThemedText style={styles.tipTitle}>以下是你即将创建的频道预览，请确认</ThemedText>
            <ThemedText tone="text_second" style={styles.small}>
              返回上一页，可继续修改编辑。确认内容无误后，点击完成按钮，即可创建并订阅该频道。
            </ThemedText>
          </View>
          <View
            style={[
              styles.card,
              { paddingBottom: bottom + 16, backgroundColor: colors.bg_container },
            ]}
          >
            <Head
              channel={channel.data}
              imageUrl={draft.avatarConfig.imageUrl}
              accent={accentOf(channel.data, draft.avatarConfig.color, isEdit)}
            />
            {channel.data ? (
              <ChannelCounts channel={channel.data} isExact />
            ) : (
              <LoadState query={channel} style={styles.missing} />
            )}
            {articles.data?.map((entry, index) => (
              <Article key={entry.entry_id} entry={entry} isFirst={index === 0} />
            ))}
            {articles.data?.length === 0 && (
              <ThemedText tone="text_third" style={styles.none}>
                暂时没有符合条件的文章
              </ThemedText>
            )}
            {!articles.data && <LoadState query={articles} style={styles.missing} />}
          </View>
        </ScrollView>
      )}
    </ThemedView>
  );
}

/** An existing channel keeps its colour. A new one gets the colour of its avatar. */
function accentOf(
  channel: SubscriptionChannel | null | undefined,
  avatarColor: string,
  isEdit: boolean,
) {
  const storedColor = (channel?.surface_theme_color ?? channel?.theme_color)?.low_lightness_rgb;
  return (isEdit ? storedColor || avatarColor : avatarColor || storedColor) || DEFAULT_ACCENT;
}

interface HeadProps {
  channel?: SubscriptionChannel | null;
  imageUrl?: string;
  accent: string;
}

function Head({ channel, imageUrl, accent }: HeadProps) {
  const tint = (alpha: number) => hexToRgba(accent, alpha) ?? `rgba(212, 165, 116, ${alpha})`;
  return (
    <LinearGradient colors={[tint(0.3), tint(0)]} locations={[0, 0.9]} style={styles.head}>
      <LetterAvatar
        uri={imageUrl || channel?.surface_url}
        name={channel?.name}
        side={48}
        color={accent}
      />
      <ThemedText numberOfLines={2} style={styles.name}>
        {channel?.name || '频道名称'}
      </ThemedText>
      {!!channel?.description && (
        <ThemedText tone="text_second" numberOfLines={1} style={styles.small}>
          {channel.description}
        </ThemedText>
      )}
    </LinearGradient>
  );
}

function Article({ entry, isFirst }: { entry: FeedEntry; isFirst: boolean }) {
  const colors = useColors();
  const timeText = useTimeText(() => formatTimeAgo(entry.pub_time));
  const picture = getOssImageUrl(entry.surface_url, 216, 216);
  return (
    <View
      style={[styles.article, !isFirst && styles.divided, { borderColor: colors.color_gray_3 }]}
    >
      <View style={styles.texts}>
        <ThemedText numberOfLines={2} style={styles.title}>
          {entry.title}
        </ThemedText>
        {!!entry.description && (
          <ThemedText tone="text_second" numberOfLines={1} style={styles.description}>
            {entry.description}
          </ThemedText>
        )}
        <ThemedText tone="text_third" style={styles.time}>
          {timeText}
        </ThemedText>
      </View>
      {picture && (
        <Image
          source={{ uri: picture }}
          style={[styles.picture, { borderColor: colors.color_gray_3 }]}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  page: { flexGrow: 1, gap: 12, paddingTop: 8 },
  tip: { gap: 6, marginHorizontal: 16, padding: 14, borderRadius: 12 },
  tipTitle: { ...FontWeights.semibold, fontSize: 14, lineHeight: 20 },
  small: { fontSize: 12, lineHeight: 18 },
  card: {
    flexGrow: 1,
    borderTopLeftRadius: 20,
    borderTopRightRadius: 20,
    overflow: 'hidden',
    boxShadow: '0px -2px 12px rgba(0, 0, 0, 0.06)',
  },
  head: { alignItems: 'center', gap: 6, paddingHorizontal: 24, paddingTop: 20, paddingBottom: 8 },
  name: { ...FontWeights.semibold, textAlign: 'center' },
  article: { flexDirection: 'row', gap: 12, marginHorizontal: 16, paddingVertical: 14 },
  divided: { borderTopWidth: StyleSheet.hairlineWidth },
  texts: { flex: 1, gap: 4 },
  title: { ...FontWeights.medium, fontSize: 15, lineHeight: 22 },
  description: { fontSize: 13, lineHeight: 20 },
  time: { fontSize: 11, lineHeight: 16 },
  picture: { width: 66, height: 66, borderWidth: StyleSheet.hairlineWidth, borderRadius: 8 },
  missing: { flex: 0 },
  none: { paddingVertical: 48, fontSize: 14, textAlign: 'center' },
});
