import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';

import { FavoriteButtonWithBanner } from '@/components/favorite/FavoriteButtonWithBanner';
import { systemAlert } from '@/platform/alert';
import { reportArticle } from '@/services/api/history';
import { EntryType } from '@/services/api/types/enums';
import { FontWeights } from '@/ui/colors';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

import { DevScreen } from './DevScreen';
import { UnderlineHighlightText } from './UnderlineHighlightText';

const SAMPLE = {
  entry_id: '65f1c0de0000000000000001',
  entry_type: EntryType.Web,
  channel_id: '65f1c0de00000000000000c1',
};

const LARGE = { ...FontWeights.semibold, fontSize: 28, lineHeight: 40 };
const MIXED = { ...FontWeights.semibold, fontSize: 22, lineHeight: 32 };
const PLAIN = { fontSize: 22, lineHeight: 32 };
const marked = (text: string) => ({ text, highlighted: true });

const SAMPLES: Record<string, ComponentProps<typeof UnderlineHighlightText>> = {
  highlighted: { children: '高亮文字', highlighted: true, style: LARGE },
  normal: { children: '普通文字', style: LARGE },
  大号数字: {
    children: '1,234',
    highlighted: true,
    style: { ...FontWeights.semibold, fontSize: 56, lineHeight: 72 },
  },
  自定义颜色: {
    children: '红色高亮',
    highlighted: true,
    highlightColor: '#FF6B6B',
    style: LARGE,
  },
  自定义高度: {
    children: '细线全透明',
    highlighted: true,
    highlightHeight: 6,
    highlightOpacity: 1,
    highlightColor: '#4ECDC4',
    style: LARGE,
  },
  '混合高亮 (segments)': {
    segments: [{ text: '全球经济增长' }, marked('达到3.2%'), { text: '，创近年新高' }],
    style: MIXED,
  },
  多段高亮: {
    segments: [
      marked('人工智能'),
      { text: '正在重塑' },
      marked('医疗健康'),
      { text: '与' },
      marked('教育'),
      { text: '行业的未来' },
    ],
    style: MIXED,
  },
  '混合 + 自定义颜色': {
    segments: [{ text: '这是一段' }, marked('红色高亮'), { text: '的混合文字' }],
    highlightColor: '#FF6B6B',
    style: MIXED,
  },
  '高亮 Semibold + 普通 Regular (highlightTextStyle)': {
    segments: [{ text: '普通字重的文字' }, marked('加粗高亮部分'), { text: '又回到普通字重' }],
    highlightTextStyle: FontWeights.semibold,
    style: PLAIN,
  },
  'segment.style 独立覆盖': {
    segments: [
      { text: '常规文字' },
      { ...marked('大号高亮'), style: { ...FontWeights.semibold, fontSize: 32, lineHeight: 44 } },
      { text: '常规文字' },
    ],
    style: PLAIN,
  },
};

const HINTS = [
  '• 点击收藏按钮收藏文章',
  '• 收藏成功后显示横幅提示',
  '• 点击横幅「添加标签」按钮打开标签选择弹窗',
  '• 选择标签后自动添加到收藏',
];

function reportSample() {
  reportArticle(SAMPLE).catch(() => {});
  systemAlert('上报测试', '已模拟上报 FavoriteButton 组件的使用数据。');
}

/** Shared components, for testing on a device. */
export function ComponentDebugScreen() {
  const colors = useColors();
  const card = [styles.card, { backgroundColor: colors.bg_container }];
  return (
    <DevScreen title="组件调试">
      <ThemedText style={styles.heading}>组件调试工具</ThemedText>
      <ThemedText tone="text_second" style={styles.text}>
        用于测试和调试公共组件。
      </ThemedText>

      <View style={card}>
        <View style={styles.head}>
          <ThemedText numberOfLines={1} style={[styles.title, styles.long]}>
            FavoriteButtonWithBanner
          </ThemedText>
          <FavoriteButtonWithBanner
            entryId={SAMPLE.entry_id}
            entryType={SAMPLE.entry_type}
            channelId={SAMPLE.channel_id}
            initialFavorited={false}
            color={colors.text_second}
            activeColor={colors.brand_color_6}
            size={24}
          />
          <Touchable accessibilityRole="button" hitSlop={10} onPress={reportSample}>
            <ThemedText>上报</ThemedText>
          </Touchable>
        </View>
        <ThemedText tone="text_third" style={styles.text}>
          收藏按钮 + 横幅提示 + 添加标签弹窗，三合一组件。
        </ThemedText>
        <View>
          {Object.entries(SAMPLE).map(([name, value]) => (
            <ThemedText key={name} tone="text_third" style={styles.code}>
              {`${name}: ${value}`}
            </ThemedText>
          ))}
        </View>
      </View>

      <View style={card}>
        <ThemedText style={styles.title}>HighlightText</ThemedText>
        <ThemedText tone="text_third" style={[styles.text, styles.intro]}>
          支持底部高亮线条的文字组件。highlighted=true 时显示彩色下划线。
        </ThemedText>
        {Object.entries(SAMPLES).map(([label, sample]) => (
          <View key={label} style={styles.sample}>
            <ThemedText tone="text_second" style={styles.label}>
              {label}
            </ThemedText>
            <UnderlineHighlightText {...sample} />
          </View>
        ))}
      </View>

      <View style={card}>
        <ThemedText tone="text_second" style={styles.hintTitle}>
          使用说明
        </ThemedText>
        {HINTS.map((hint) => (
          <ThemedText key={hint} tone="text_third" style={styles.hint}>
            {hint}
          </ThemedText>
        ))}
      </View>
    </DevScreen>
  );
}

const styles = StyleSheet.create({
  heading: { fontWeight: '700', marginBottom: 8, fontSize: 24, lineHeight: 32 },
  text: { fontSize: 14, lineHeight: 20 },
  card: { marginTop: 16, padding: 16, borderRadius: 12 },
  head: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 12,
    marginBottom: 8,
  },
  title: { ...FontWeights.semibold, fontSize: 17, lineHeight: 24 },
  long: { flexShrink: 1 },
  code: { fontFamily: 'Menlo', fontSize: 12, lineHeight: 18 },
  intro: { marginTop: 12, marginBottom: 16 },
  sample: { marginBottom: 16 },
  label: { marginBottom: 4, fontSize: 12, lineHeight: 16 },
  hintTitle: { ...FontWeights.semibold, marginBottom: 8, fontSize: 15, lineHeight: 22 },
  hint: { fontSize: 13, lineHeight: 20 },
});
