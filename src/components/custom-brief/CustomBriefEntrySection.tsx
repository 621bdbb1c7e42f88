import { useNavigation, useRouter } from 'expo-router';
import { useEffect, useEffectEvent, useRef } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { SectionHeading } from '@/components/SectionHeading';
import { Picture } from '@/platform/picture';
import {
  CustomBriefEntryState as State,
  type CustomBriefEntry,
} from '@/services/api/types/custom-brief';
import { useCustomBriefEntry, withoutCurrentBrief } from '@/services/query/custom-brief';
import { useAnalytics } from '@/shell/analytics/analytics';
import { useAuth } from '@/shell/auth/use-auth';
import { useRequireLogin } from '@/shell/auth/use-require-login';
import { toastFailure } from '@/shell/toast-failure';
import { useTimeText } from '@/ui/format/use-time-text';
import { IconSymbol } from '@/ui/IconSymbol';
import { useAccent, useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';
import { useScreenTask } from '@/ui/use-screen-task';

import { configSummary } from './brief-config';
import { CustomBriefSheets, type CustomBriefSheetsHandle } from './CustomBriefSheets';
import { ProgressBar } from './ProgressBar';
import { useCreepingProgress } from './use-creeping-progress';

const NO_DETAILS = '自定义范围、时间和深度';

const TEXTS: Record<
  State,
  { title: string; button: string; details: (entry?: CustomBriefEntry) => string }
> = {
  [State.NotConfigured]: {
    title: '生成一份专属简报',
    button: '去配置',
    details: () => NO_DETAILS,
  },
  [State.HasSavedConfig]: {
    title: '沿用上次的配置',
    button: '一键生成',
    details: (entry) => (entry?.prefill_config ? configSummary(entry.prefill_config) : NO_DETAILS),
  },
  [State.Generating]: {
    title: '正在生成你的简报',
    button: '生成中',
    details: () => '',
  },
  [State.GeneratedToday]: {
    title: '今日简报已生成',
    button: '去阅读',
    details: (entry) => entry?.brief_name || '点开直接看',
  },
};

function stateOf(entry?: CustomBriefEntry): State {
  const entryState = entry?.entry_state;
  return entryState && entryState in TEXTS ? entryState : State.NotConfigured;
}

/** Card with the state of the user's custom briefs and a button for the next step. */
export function CustomBriefEntrySection() {
  const router = useRouter();
  const navigation = useNavigation();
  const colors = useColors();
  const { capture } = useAnalytics();
  const { isLoggedIn } = useAuth();
  const requireLogin = useRequireLogin();
  const sheets = useRef<CustomBriefSheetsHandle>(null);
  const { data, dataUpdatedAt, refetch } = useCustomBriefEntry();
  const today = useTimeText(() => new Date().toDateString());
  const isFromEarlierDay = dataUpdatedAt > 0 && new Date(dataUpdatedAt).toDateString() !== today;
  const entry = data && isFromEarlierDay ? withoutCurrentBrief(data) : data;
  const loading = useScreenTask();

  const state = stateOf(entry);
  const isGenerating = state === State.Generating;
  const isUnread = state === State.GeneratedToday && entry?.has_unread === true;
  const { title, button, details } = TEXTS[state];
  // Data restored from the device has `dataUpdatedAt` 0 and may be outdated, so it isn't reported.
  useViewedReport(dataUpdatedAt > 0 ? state : undefined, entry?.has_unread === true);

  const open = (loadedEntry: CustomBriefEntry) => {
    const { current_brief_id: brief_id, prefill_config } = loadedEntry;
    const state = stateOf(loadedEntry);
    if (state === State.Generating) {
      if (brief_id) sheets.current?.openProgress(brief_id);
    } else if (state === State.GeneratedToday && brief_id) {
      router.push({ pathname: '/custom-brief-detail', params: { brief_id, source: 'entry' } });
    } else if (state === State.HasSavedConfig && prefill_config) {
      sheets.current?.openReuse();
    } else {
      sheets.current?.openConfig();
    }
  };
  const press = () => {
    capture('custom_brief_entry_click', { entry_state: state });
    if (!isLoggedIn) requireLogin(() => {});
    else if (entry) open(entry);
    else {
      loading.run(async (isUnmounted) => {
        const { data, error } = await refetch();
        if (!data) toastFailure(error, '加载失败，请重试');
        else if (!isUnmounted() && navigation.isFocused()) open(data);
      });
    }
  };

  return (
    <View style={[styles.card, { backgroundColor: colors.bg_modal }]}>
      <View style={styles.header}>
        <SectionHeading lead="定制" subject="简报" />
        <ThemedText aria-hidden tone="text_disable" style={styles.subtitle}>
          |
        </ThemedText>
        <ThemedText numberOfLines={1} tone="text_second" style={[styles.subtitle, styles.wide]}>
          自己定范围
        </ThemedText>
        <Touchable
          accessibilityRole="link"
          hitSlop={8}
          onPress={() => router.push('/custom-brief-history')}
          style={styles.history}
        >
          <ThemedText tone="text_third" style={styles.small}>
            历史简报
          </ThemedText>
          <IconSymbol name="chevron.right" size={14} color={colors.text_third} />
        </Touchable>
      </View>
      <Touchable
        accessibilityRole="button"
        pressedOpacity={0.8}
        onPress={press}
        style={styles.entry}
      >
        <Picture source={require('../../../assets/icon.png')} style={styles.logo} />
        <View style={styles.texts}>
          <ThemedText numberOfLines={1} style={styles.title}>
            {title}
          </ThemedText>
          {isGenerating ? (
            <EntryProgress progress={entry?.progress} briefId={entry?.current_brief_id} />
          ) : (
            <ThemedText numberOfLines={1} tone="text_second" style={styles.details}>
              {details(entry)}
            </ThemedText>
          )}
        </View>
        <View style={[styles.button, { backgroundColor: colors.brand_color_5 }]}>
          <ThemedText tone="text_white" style={styles.label}>
            {button}
          </ThemedText>
          {loading.busy ? (
            <ActivityIndicator size={11} color={colors.text_white} />
          ) : (
            <IconSymbol name="chevron.right" size={11} color={colors.text_white} />
          )}
          {isUnread && (
            <View
              role="img"
              aria-label="未读"
              style={[
                styles.dot,
                { backgroundColor: colors.error_color_5, borderColor: colors.bg_modal },
              ]}
            />
          )}
        </View>
      </Touchable>
      <CustomBriefSheets ref={sheets} entry={entry} />
    </View>
  );
}

function EntryProgress({ progress, briefId }: { progress?: number; briefId?: string }) {
  const accent = useAccent();
  const percent = useCreepingProgress(progress, briefId);
  return (
    <View style={styles.progress}>
      <ProgressBar percent={percent} height={5} style={styles.wide} />
      <ThemedText tone={accent} style={styles.percent}>{`${percent}%`}</ThemedText>
    </View>
  );
}

/** Logs each new state of the card. An undefined state isn't logged. */
function useViewedReport(entry_state: State | undefined, has_unread: boolean): void {
  const { capture } = useAnalytics();
  const report = useEffectEvent(() => {
    if (entry_state) capture('custom_brief_entry_viewed', { entry_state, has_unread });
  });
  useEffect(() => report(), [entry_state, has_unread]);
}

const styles = StyleSheet.create({
  card: { gap: 14, padding: 16 },
  header: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  subtitle: { fontSize: 13, lineHeight: 20 },
  wide: { flex: 1 },
  history: { flexDirection: 'row', alignItems: 'center' },
  small: { fontSize: 12, lineHeight: 18 },
  entry: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  logo: { width: 48, height: 48, borderRadius: 12 },
  texts: { flex: 1, gap: 3 },
  title: { fontSize: 15, lineHeight: 22, fontWeight: '800' },
  details: { fontSize: 13, lineHeight: 20 },
  progress: { flexDirection: 'row', alignItems: 'center', gap: 8, height: 20 },
  percent: { fontSize: 11, lineHeight: 16, fontWeight: '800' },
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 2,
    paddingVertical: 7,
    paddingLeft: 14,
    paddingRight: 10,
    borderRadius: 100,
  },
  label: { fontSize: 13, lineHeight: 20, fontWeight: '800' },
  dot: {
    position: 'absolute',
    top: -2,
    right: -2,
    width: 9,
    height: 9,
    borderWidth: 1.5,
    borderRadius: 4.5,
  },
});
