import type { ReactNode, Ref } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { Switch } from '@/platform/switch';
import {
  ARTICLE_FONT_PERCENT_MAX,
  ARTICLE_FONT_PERCENT_MIN,
  ARTICLE_FONT_PERCENT_STEP,
  clampArticleFontPercent,
} from '@/shell/reading-preferences/font-percent';
import { useReadingPreferences } from '@/shell/reading-preferences/use-reading-preferences';
import { BottomSheetModal, type BottomSheetModalHandle } from '@/ui/BottomSheetModal';
import { IconSymbol } from '@/ui/IconSymbol';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

import { useArticleSummaryStore } from './article-summary-store';
import type { TrackAction } from './use-article-events';

interface ExpandAllSettingModalProps {
  ref: Ref<BottomSheetModalHandle>;
  /** Whether the window is wide enough for the original page beside the article. */
  canShowRightPane: boolean;
  onTrackAction: TrackAction;
}

/**
 * Reading settings: preferred tab, expanded outline, original page beside the article, font size.
 */
export function ExpandAllSettingModal({
  ref,
  canShowRightPane,
  onTrackAction,
}: ExpandAllSettingModalProps) {
  const store = useArticleSummaryStore();
  return (
    <BottomSheetModal
      ref={ref}
      title="阅读设置"
      showCloseButton={false}
      contentContainerStyle={styles.rows}
    >
      <SwitchRow
        label="优先阅读文章拆解"
        value={store.preferOutlineTab}
        onChange={store.setPreferOutlineTab}
      />
      <SwitchRow
        label="文章拆解默认展开"
        value={store.defaultExpandAll}
        onChange={(expandAll) => {
          onTrackAction('expand_collapse_toggled');
          store.setDefaultExpandAll(expandAll);
        }}
      />
      {canShowRightPane && (
        <SwitchRow
          label="显示原文对照栏"
          value={store.showOriginalPane}
          onChange={store.setShowOriginalPane}
        />
      )}
      <Row label="调整正文文字大小">
        <FontStepper />
      </Row>
    </BottomSheetModal>
  );
}

function Row({ label, children }: { label: string; children: ReactNode }) {
  const colors = useColors();
  return (
    <View style={[styles.row, { backgroundColor: colors.bg_container }]}>
      <ThemedText numberOfLines={1} style={styles.label}>
        {label}
      </ThemedText>
      {children}
    </View>
  );
}

interface SwitchRowProps {
  label: string;
  value: boolean;
  onChange: (value: boolean) => void;
}

function SwitchRow({ label, value, onChange }: SwitchRowProps) {
  const colors = useColors();
  return (
    <Row label={label}>
      <Switch
        accessibilityLabel={label}
        value={value}
        onValueChange={onChange}
        trackColor={{ false: colors.border_secondary, true: colors.brand_color_6 }}
        thumbColor="#ffffff"
      />
    </Row>
  );
}

function FontStepper() {
  const { preferences, updatePreferences } = useReadingPreferences();
  const percent = clampArticleFontPercent(preferences.articleFontPercent);
  const stepBy = (step: number) => () => {
    const next = clampArticleFontPercent(percent + step);
    if (next !== percent) updatePreferences({ articleFontPercent: next });
  };
  return (
    <View style={styles.stepper}>
      <StepButton
        icon="minus"
        label="减小正文文字"
        disabled={percent <= ARTICLE_FONT_PERCENT_MIN}
        onPress={stepBy(-ARTICLE_FONT_PERCENT_STEP)}
      />
      <ThemedText style={styles.percent}>{`${percent}%`}</ThemedText>
      <StepButton
        icon="plus"
        label="放大正文文字"
        disabled={percent >= ARTICLE_FONT_PERCENT_MAX}
        onPress={stepBy(ARTICLE_FONT_PERCENT_STEP)}
      />
    </View>
  );
}

interface StepButtonProps {
  icon: 'minus' | 'plus';
  label: string;
  disabled: boolean;
  onPress: () => void;
}

function StepButton({ icon, label, disabled, onPress }: StepButtonProps) {
  const colors = useColors();
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      disabled={disabled}
      hitSlop={8}
      onPress={onPress}
      style={({ pressed }) => [
        styles.step,
        { backgroundColor: colors.bg_input },
        (disabled || pressed) && styles.dimmed,
      ]}
    >
      <IconSymbol name={icon} size={18} color={colors[disabled ? 'text_disable' : 'text_first']} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  rows: { gap: 10 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 8,
    minHeight: 56,
    paddingHorizontal: 16,
    borderRadius: 12,
  },
  label: { flexShrink: 1 },
  stepper: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  step: {
    width: 32,
    height: 32,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 16,
  },
  dimmed: { opacity: 0.5 },
  percent: { minWidth: 44, textAlign: 'center', fontVariant: ['tabular-nums'] },
});
