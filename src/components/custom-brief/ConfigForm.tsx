import { useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { spaceKeyProps } from '@/platform/text/space-key';
import type { SubscriptionChannel } from '@/services/api/types/channels';
import {
  CustomBriefScope as Scope,
  type CustomBriefEntry,
  type EstimateBriefResponse,
} from '@/services/api/types/custom-brief';
import type { SubscriptionGroup } from '@/services/api/types/subscriptions';
import { SheetScrollView } from '@/ui/sheet-parts';
import { useAccent, useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

import { AdvancedCaret } from './AdvancedCaret';
import { AdvancedFields } from './AdvancedFields';
import { DEPTH_DESC, DEPTH_LABEL, DEPTH_ORDER, depthNote, TIME_RANGE_LABEL } from './brief-config';
import { useCustomBriefConfigStore } from './config-store';
import { FocusScroll } from './focus-scroll';
import { SelectionChips } from './SelectionChips';
import { Divider, OptionCard, RadioDot, SectionLabel, SheetButton, useMetaTone } from './sheet-kit';
import { SheetFooter } from './SheetFooter';
import { TimeSlider } from './TimeSlider';

interface ConfigFormProps {
  entry?: CustomBriefEntry;
  estimate?: EstimateBriefResponse;
  estimating: boolean;
  /** Undefined until loaded. */
  groups?: SubscriptionGroup[];
  /** The user has tapped "按分组" (by group), and the groups are still loading. */
  isLoadingGroups: boolean;
  channels: SubscriptionChannel[];
  isLoggedIn: boolean;
  generating: boolean;
  onPickGroup: () => void;
  onOpenGroups: () => void;
  onOpenChannels: () => void;
  onCreateGroup: () => void;
  onGenerate: () => void;
  onClose: () => void;
}

/** Configures a custom brief. Each change is written to the store immediately. */
export function ConfigForm({
  entry,
  estimate,
  estimating,
  groups,
  isLoadingGroups,
  channels,
  isLoggedIn,
  generating,
  onPickGroup,
  onOpenGroups,
  onOpenChannels,
  onCreateGroup,
  onGenerate,
  onClose,
}: ConfigFormProps) {
  const colors = useColors();
  const accent = useAccent();
  const { config, advancedOpen, patch, toggleAdvanced } = useCustomBriefConfigStore();
  const [focusScroll] = useState(() => new FocusScroll());

  const { scope, group_ids = [], channel_ids = [] } = config;
  const channelCount = entry?.subscribed_channel_count ?? channels.length;
  const hasNoGroup = isLoggedIn && groups?.length === 0;
  const groupMeta = !isLoggedIn
    ? '登录后可用'
    : hasNoGroup
      ? '无分组'
      : scope === Scope.ByGroup
        ? `已选 ${group_ids.length} 个`
        : groups
          ? `共 ${groups.length} 个分组`
          : '';

  const chooseChannels = () => {
    patch({ scope: Scope.ByChannel });
    if (channel_ids.length === 0) onOpenChannels();
  };

  return (
    <View style={styles.page}>
      <View style={styles.header}>
        <ThemedText style={styles.title}>你关心什么？</ThemedText>
        <Touchable accessibilityRole="button" hitSlop={8} onPress={onClose}>
          <ThemedText tone="text_third" style={styles.close}>
            关闭
          </ThemedText>
        </Touchable>
      </View>
      <SheetScrollView
        ref={(scroller) => focusScroll.attach(scroller)}
        showsVerticalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        style={styles.page}
        contentContainerStyle={styles.content}
      >
        <SectionLabel>订阅内容</SectionLabel>
        <View role="radiogroup" aria-label="订阅内容" style={styles.options}>
          <OptionCard
            on={scope === Scope.AllChannel}
            onPress={() => patch({ scope: Scope.AllChannel })}
          >
            <ScopeRow
              on={scope === Scope.AllChannel}
              label="全部频道"
              meta={`${channelCount} 个频道`}
              isNeverHighlighted
            />
          </OptionCard>
          <OptionCard
            on={scope === Scope.ByGroup}
            onPress={onPickGroup}
            below={
              hasNoGroup ? (
                <View style={styles.noGroup}>
                  <ThemedText tone="text_third" style={styles.meta}>
                    你还没有创建分组
                  </ThemedText>
                  <Touchable accessibilityRole="button" hitSlop={6} onPress={onCreateGroup}>
                    <ThemedText tone={accent} style={styles.meta}>
                      去创建 ›
                    </ThemedText>
                  </Touchable>
                </View>
              ) : (
                scope === Scope.ByGroup &&
                groups && (
                  <SelectionChips
                    names={namesOf(group_ids, groups, ({ group_id }) => group_id)}
                    onPress={onOpenGroups}
                  />
                )
              )
            }
          >
            <ScopeRow
              on={scope === Scope.ByGroup}
              label="按分组"
              meta={groupMeta}
              isLoading={isLoadingGroups}
              isDimmed={hasNoGroup}
            />
          </OptionCard>
          <OptionCard
            on={scope === Scope.ByChannel}
            onPress={chooseChannels}
            below={
              scope === Scope.ByChannel && (
                <SelectionChips
                  names={namesOf(channel_ids, channels, ({ channel_id }) => channel_id)}
                  onPress={onOpenChannels}
                />
              )
            }
          >
            <ScopeRow
              on={scope === Scope.ByChannel}
              label="指定频道"
              meta={
                scope === Scope.ByChannel
                  ? `已选 ${channel_ids.length} 个`
                  : `从 ${channelCount} 个中选`
              }
            />
          </OptionCard>
        </View>
        <Divider />
        <SectionLabel
          right={
            <ThemedText style={styles.range}>{TIME_RANGE_LABEL[config.time_range]}</ThemedText>
          }
        >
          时间
        </SectionLabel>
        <TimeSlider value={config.time_range} onChange={(time_range) => patch({ time_range })} />
        <SectionLabel>深度</SectionLabel>
        <View role="radiogroup" aria-label="深度" style={styles.options}>
          {DEPTH_ORDER.map((depth) => (
            <OptionCard key={depth} on={depth === config.depth} onPress={() => patch({ depth })}>
              <DepthRow
                on={depth === config.depth}
                label={DEPTH_LABEL[depth]}
                note={depthNote(depth, estimate?.total_count)}
                isOld={estimating}
              />
              <ThemedText tone="text_second" style={styles.description}>
                {DEPTH_DESC[depth]}
              </ThemedText>
            </OptionCard>
          ))}
        </View>
        <Divider />
        <Touchable
          accessibilityRole="button"
          aria-expanded={advancedOpen}
          hitSlop={ADVANCED_SLOP}
          onPress={toggleAdvanced}
          style={styles.row}
        >
          <ThemedText style={styles.label}>高级配置</ThemedText>
          <AdvancedCaret open={advancedOpen} color={colors.text_third} />
        </Touchable>
        {advancedOpen && <AdvancedFields focusScroll={focusScroll} />}
      </SheetScrollView>
      <SheetFooter>
        <SheetButton label="生成简报" loading={generating} onPress={onGenerate} />
        <SaveRow />
      </SheetFooter>
    </View>
  );
}

/** Names in the order of the ids. Deleted groups or channels have no name and are left out. */
function namesOf<Item extends { name?: string }>(
  ids: string[],
  items: Item[],
  idOf: (item: Item) => string,
): string[] {
  return ids.flatMap((id) => items.find((item) => idOf(item) === id)?.name || []);
}

interface ScopeRowProps {
  on: boolean;
  label: string;
  meta: string;
  /** Keeps `meta` grey even while `on`. */
  isNeverHighlighted?: boolean;
  isDimmed?: boolean;
  isLoading?: boolean;
}

function ScopeRow({
  on,
  label,
  meta,
  isNeverHighlighted = false,
  isDimmed = false,
  isLoading = false,
}: ScopeRowProps) {
  const colors = useColors();
  const tone = useMetaTone(on && !isNeverHighlighted);
  return (
    <View style={[styles.row, isDimmed && styles.dimmed]}>
      <RadioDot on={on} />
      <ThemedText style={styles.label}>{label}</ThemedText>
      {isLoading ? (
        <ActivityIndicator size={16} color={colors.brand_color_6} />
      ) : (
        <ThemedText tone={tone} style={[styles.meta, !isNeverHighlighted && styles.strong]}>
          {meta}
        </ThemedText>
      )}
    </View>
  );
}

interface DepthRowProps {
  on: boolean;
  label: string;
  note: string;
  /** The note still belongs to the previous configuration, until the new estimate arrives. */
  isOld: boolean;
}

function DepthRow({ on, label, note, isOld }: DepthRowProps) {
  const tone = useMetaTone(on);
  return (
    <View style={styles.row}>
      <RadioDot on={on} size={17} />
      <ThemedText style={styles.depth}>{label}</ThemedText>
      <ThemedText tone={tone} style={[styles.meta, isOld && styles.old]}>
        {note}
      </ThemedText>
    </View>
  );
}

function SaveRow() {
  const colors = useColors();
  const { saveConfig, setSaveConfig } = useCustomBriefConfigStore();
  const toggle = () => setSaveConfig(!saveConfig);
  return (
    <Touchable
      role="checkbox"
      aria-checked={saveConfig}
      onPress={toggle}
      {...spaceKeyProps(toggle)}
      style={styles.save}
    >
      <View
        style={[
          styles.box,
          saveConfig
            ? { backgroundColor: colors.brand_color_5 }
            : { borderWidth: 1.5, borderColor: colors.color_gray_5 },
        ]}
      >
        {saveConfig && (
          <ThemedText aria-hidden tone="text_white" style={styles.tick}>
            ✓
          </ThemedText>
        )}
      </View>
      <ThemedText tone="text_second" style={styles.meta}>
        保存这套配置，下次一键沿用
      </ThemedText>
    </Touchable>
  );
}

const ADVANCED_SLOP = { top: 9, bottom: 9 };

const styles = StyleSheet.create({
  page: { flex: 1 },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    minHeight: 44,
    paddingHorizontal: 18,
  },
  title: { fontSize: 20, lineHeight: 28, fontWeight: '800' },
  close: { fontSize: 14, lineHeight: 20 },
  content: { gap: 14, paddingTop: 8, paddingBottom: 20, paddingHorizontal: 18 },
  options: { gap: 8 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  dimmed: { opacity: 0.45 },
  label: { flex: 1, fontSize: 15, lineHeight: 22, fontWeight: '700' },
  depth: { fontSize: 15, lineHeight: 22, fontWeight: '700' },
  meta: { flexShrink: 1, fontSize: 13, lineHeight: 20 },
  strong: { fontWeight: '600' },
  old: { opacity: 0.6 },
  description: { marginTop: 4, marginLeft: 27, fontSize: 12, lineHeight: 18 },
  noGroup: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    paddingHorizontal: 13,
    paddingBottom: 13,
  },
  range: { fontSize: 14, lineHeight: 20, fontWeight: '700' },
  save: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'center',
    gap: 8,
    minHeight: 44,
  },
  box: { width: 18, height: 18, alignItems: 'center', justifyContent: 'center', borderRadius: 5 },
  tick: { fontSize: 12, lineHeight: 16, fontWeight: '900' },
});
