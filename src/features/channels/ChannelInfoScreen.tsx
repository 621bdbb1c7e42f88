import { Image } from 'expo-image';
import { useFocusEffect } from 'expo-router';
import { useCallback, useState, type ReactNode } from 'react';
import { ActivityIndicator, ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { parseFilterGroups } from '@/components/channel/filter-groups';
import { FilterPreview } from '@/components/channel/FilterPreview';
import { InfoSourceItem } from '@/components/channel/InfoSourceItem';
import { LoadFailed } from '@/components/loading/LoadFailed';
import { useRouteParams } from '@/platform/navigation/route-params';
import type { InfoSource, SubscriptionChannel } from '@/services/api/types/channels';
import { useChannelDetail } from '@/services/query/channels';
import { useTrackPageName } from '@/shell/analytics/use-track-page-name';
import { toastFailure } from '@/shell/toast-failure';
import { FontWeights } from '@/ui/colors';
import { formatTimeByTimestampToYearMonthDay } from '@/ui/format/time';
import { IconSymbol } from '@/ui/IconSymbol';
import { getOssImageUrl } from '@/ui/oss-image';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { ThemedView } from '@/ui/ThemedView';
import { Touchable } from '@/ui/Touchable';
import { useStableCallback } from '@/ui/use-stable-callback';

const COLLAPSED_SOURCE_COUNT = 3;

/** Shows a channel's creator, sources, profile and filter. */
export function ChannelInfoScreen() {
  useTrackPageName('channel_management');
  const { channel_id: channelId } = useRouteParams<'channel_id'>();
  const colors = useColors();
  const { data: channel, isFetching, refetch } = useChannelDetail(channelId);

  const load = useStableCallback(async () => {
    const { data, error } = await refetch({ cancelRefetch: false });
    // Without cached data the page shows the error itself.
    if (data && error) toastFailure(error, '加载频道信息失败');
  });
  useFocusEffect(
    useCallback(() => {
      if (channelId) load();
    }, [channelId, load]),
  );

  if (channel) return <ChannelInfo channel={channel} />;
  return (
    <ThemedView style={styles.centre}>
      {isFetching ? (
        <ActivityIndicator size="large" color={colors.brand_color_6} />
      ) : (
        <LoadFailed text="频道信息加载失败，点击重试" onRetry={load} />
      )}
    </ThemedView>
  );
}

function ChannelInfo({ channel }: { channel: SubscriptionChannel }) {
  const { bottom } = useSafeAreaInsets();
  const picture = getOssImageUrl(channel.surface_url, 64, 64);
  const creationDate = formatTimeByTimestampToYearMonthDay(channel.create_time ?? 0);

  return (
    <ThemedView style={styles.screen}>
      <ScreenHeader title="频道信息" />
      <ScrollView
        showsVerticalScrollIndicator={false}
        contentContainerStyle={[styles.sections, { paddingBottom: bottom + 24 }]}
      >
        <View style={styles.pair}>
          <Section style={styles.half}>
            <ThemedText numberOfLines={2} style={styles.small}>
              {`创建者：${channel.creator_info?.user_nickname || '小芯'}`}
            </ThemedText>
          </Section>
          <Section style={styles.half}>
            <ThemedText style={styles.small}>{`创建于：${creationDate}`}</ThemedText>
          </Section>
        </View>
        <Sources sources={channel.info_sources ?? []} />
        <Section>
          <View style={[styles.detail, styles.across]}>
            <ThemedText style={styles.label}>频道头像</ThemedText>
            {picture && <Image source={{ uri: picture }} style={styles.picture} />}
          </View>
          <Detail label="频道名称" text={channel.name} lines={2} />
          <Detail label="频道描述" text={channel.description || '暂无描述'} lines={5} />
        </Section>
        {channel.is_nlp && !!channel.condition_groups && (
          <Section style={styles.filter}>
            <ThemedText style={styles.label}>频道内容筛选</ThemedText>
            <FilterPreview data={parseFilterGroups(channel.condition_groups)} />
          </Section>
        )}
      </ScrollView>
    </ThemedView>
  );
}

function Section({ style, children }: { style?: object; children: ReactNode }) {
  const colors = useColors();
  return (
    <View style={[styles.section, { backgroundColor: colors.bg_container }, style]}>
      {children}
    </View>
  );
}

function Detail({ label, text, lines }: { label: string; text?: string; lines: number }) {
  const colors = useColors();
  return (
    <View style={[styles.detail, styles.divided, { borderColor: colors.color_gray_3 }]}>
      <ThemedText style={styles.label}>{label}</ThemedText>
      <ThemedText tone="text_second" numberOfLines={lines} style={styles.small}>
        {text}
      </ThemedText>
    </View>
  );
}

function Sources({ sources }: { sources: InfoSource[] }) {
  const colors = useColors();
  const [isUnfolded, setUnfolded] = useState(false);
  const shown = isUnfolded ? sources : sources.slice(0, COLLAPSED_SOURCE_COUNT);
  return (
    <Section style={styles.sources}>
      <ThemedText style={styles.label}>{`频道包含 ${sources.length} 个信源`}</ThemedText>
      {shown.map((source, index) => (
        <InfoSourceItem key={source.info_source_id || index} item={source} />
      ))}
      {sources.length > COLLAPSED_SOURCE_COUNT && (
        <Touchable
          accessibilityRole="button"
          hitSlop={8}
          onPress={() => setUnfolded(!isUnfolded)}
          style={styles.fold}
        >
          <ThemedText tone="text_third" style={styles.small}>
            {isUnfolded ? '收起' : '展开更多'}
          </ThemedText>
          <IconSymbol
            name={isUnfolded ? 'chevron.up' : 'chevron.down'}
            size={18}
            color={colors.text_third}
          />
        </Touchable>
      )}
    </Section>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  centre: { flex: 1, justifyContent: 'center' },
  sections: { gap: 12, paddingTop: 20, paddingHorizontal: 16 },
  section: { paddingHorizontal: 16, borderRadius: 12 },
  pair: { flexDirection: 'row', gap: 12 },
  // Less space on the right, so that the date fits into one line on a screen 360 wide.
  half: { flex: 1, paddingVertical: 12, paddingRight: 8 },
  sources: { gap: 16, paddingVertical: 16 },
  fold: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 4 },
  detail: { gap: 4, paddingVertical: 14 },
  across: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  divided: { borderTopWidth: StyleSheet.hairlineWidth },
  picture: { width: 40, height: 40, borderRadius: 8 },
  label: { ...FontWeights.semibold, fontSize: 15, lineHeight: 22 },
  small: { fontSize: 14, lineHeight: 20 },
  filter: { gap: 12, paddingVertical: 16 },
});
