import { type ReactNode, useRef } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { SettingsSwitchItem } from '@/components/SettingsSwitchItem';
import { systemAlert } from '@/platform/alert';
import { useEnv } from '@/services/http/EnvProvider';
import { useAnalytics } from '@/shell/analytics/analytics';
import { useTrackPageName } from '@/shell/analytics/use-track-page-name';
import { useReadingPreferences } from '@/shell/reading-preferences/use-reading-preferences';
import { FontWeights } from '@/ui/colors';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { ThemedView } from '@/ui/ThemedView';
import { toast } from '@/ui/toast';

import { AppearanceItem } from './AppearanceItem';
import { SettingsValueItem } from './SettingsValueItem';
import { INITIAL_TAP_STATE, isUnlockReached, registerTap } from './unlock-taps';
import { useCache } from './use-cache';

export function SettingsScreen() {
  const colors = useColors();
  const { bottom } = useSafeAreaInsets();
  const { capture } = useAnalytics();
  const { preferences, updatePreferences } = useReadingPreferences();
  useTrackPageName('settings');

  const changeTitleTranslation = (value: boolean) => {
    capture('settings_changed', {
      setting_type: 'auto_translated',
      value,
      previous_value: !value,
    });
    updatePreferences({ preferTranslatedTitle: value });
  };

  return (
    <ThemedView style={styles.screen}>
      <ScreenHeader title="设置" />
      <ScrollView
        showsVerticalScrollIndicator={false}
        contentContainerStyle={[styles.page, { paddingBottom: bottom + 24 }]}
      >
        <GroupTitle>显示设置</GroupTitle>
        <Card>
          <AppearanceItem />
          <View style={[styles.divider, { backgroundColor: colors.border_primary }]} />
          <SettingsSwitchItem
            label="标题自动翻译为中文"
            value={preferences.preferTranslatedTitle}
            onValueChange={changeTitleTranslation}
          />
        </Card>
        <GroupTitle>阅读设置</GroupTitle>
        <Card>
          <SettingsSwitchItem
            label="滑动已读"
            description="滑动浏览文章时自动标记为已读"
            value={preferences.autoMarkReadOnScroll}
            onValueChange={(autoMarkReadOnScroll) => updatePreferences({ autoMarkReadOnScroll })}
          />
        </Card>
        <View style={styles.gap} />
        <Card>
          <CacheItem />
        </Card>
        <DeveloperModeTapArea />
      </ScrollView>
    </ThemedView>
  );
}

function GroupTitle({ children }: { children: string }) {
  return (
    <ThemedText tone="text_third" style={styles.title}>
      {children}
    </ThemedText>
  );
}

function Card({ children }: { children: ReactNode }) {
  const colors = useColors();
  return <View style={[styles.card, { backgroundColor: colors.bg_container }]}>{children}</View>;
}

function CacheItem() {
  const { cacheSizeFormatted, isClearing, clearCache } = useCache();
  const clear = async () => {
    const result = await clearCache();
    toast.text(result.success ? '缓存已清除' : result.error);
  };
  const confirmClearing = () => {
    if (isClearing) return;
    systemAlert('清除缓存', '确定要清除缓存吗？这将清除所有图片和数据缓存。', [
      { text: '取消', style: 'cancel' },
      { text: '确定', style: 'destructive', onPress: () => void clear() },
    ]);
  };
  return (
    <SettingsValueItem
      label="清除缓存"
      value={isClearing ? '清除中...' : cacheSizeFormatted}
      onPress={confirmClearing}
    />
  );
}

/** An invisible area. Several quick taps on it switch on the developer mode. */
function DeveloperModeTapArea() {
  const { debugEnabled, unlockDebug } = useEnv();
  const taps = useRef(INITIAL_TAP_STATE);
  const countTap = async () => {
    if (debugEnabled) return;
    taps.current = registerTap(taps.current, Date.now());
    if (!isUnlockReached(taps.current)) return;
    taps.current = INITIAL_TAP_STATE;
    try {
      await unlockDebug();
    } catch (error) {
      console.warn('[SettingsScreen] Unlocking failed:', error);
      return;
    }
    toast.text('调试模式已开启');
  };
  return (
    <Pressable
      accessible={false}
      aria-hidden
      tabIndex={-1}
      importantForAccessibility="no-hide-descendants"
      onPress={countTap}
      testID="unlock-area"
      style={styles.unlock}
    />
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  page: { flexGrow: 1 },
  title: {
    ...FontWeights.semibold,
    marginTop: 16,
    marginBottom: 8,
    marginHorizontal: 32,
    fontSize: 12,
    lineHeight: 18,
  },
  card: { marginHorizontal: 16, borderRadius: 12, overflow: 'hidden' },
  divider: { height: StyleSheet.hairlineWidth, marginLeft: 16 },
  gap: { height: 10 },
  unlock: { flexGrow: 1, minHeight: 120, cursor: 'auto' },
});
