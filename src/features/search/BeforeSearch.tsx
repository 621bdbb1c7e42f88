import { useEffect, useRef } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { HotListWidget } from '@/components/ranking/HotListWidget';
import { HotListCardSkeleton } from '@/components/search/SearchSkeletons';
import { IconSymbol } from '@/ui/IconSymbol';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

import type { SearchTab } from './results';

const ROWS = 10;

const RANKING_PROPS = {
  all: { showTabs: true, defaultTab: 'channel', variant: 'list', useContainer: true },
  channel: { defaultTab: 'channel', title: '🔥 频道热榜' },
  topic: { defaultTab: 'topic', title: '🔥 专题热榜' },
  article: { defaultTab: 'article', title: '🔥 文章热榜' },
} as const;

interface BeforeSearchProps {
  tab: SearchTab;
  isTipOpen: boolean;
  onToggleTip: () => void;
}

/** Rankings, shown before a search and after the search field has been cleared. */
export function BeforeSearch({ tab, isTipOpen, onToggleTip }: BeforeSearchProps) {
  const { bottom } = useSafeAreaInsets();
  const scroller = useRef<ScrollView>(null);
  useEffect(() => scroller.current?.scrollTo({ y: 0, animated: false }), [tab]);
  return (
    <ScrollView
      ref={scroller}
      keyboardDismissMode="on-drag"
      keyboardShouldPersistTaps="handled"
      showsVerticalScrollIndicator={false}
      contentContainerStyle={{ paddingBottom: bottom + 16 }}
    >
      {tab === 'channel' && <LinkTip isOpen={isTipOpen} onToggle={onToggleTip} />}
      <HotListWidget
        showTabs={false}
        variant="card"
        useContainer={false}
        paddingTop={tab === 'all' ? 20 : 8}
        pageSize={ROWS}
        renderLoading={(kind) => <HotListCardSkeleton type={kind} count={ROWS} />}
        {...RANKING_PROPS[tab]}
      />
    </ScrollView>
  );
}

function LinkTip({ isOpen, onToggle }: { isOpen: boolean; onToggle: () => void }) {
  const colors = useColors();
  return (
    <Touchable
      accessibilityRole="button"
      aria-expanded={isOpen}
      onPress={onToggle}
      style={[styles.tip, { borderColor: colors.color_gray_5 }]}
    >
      <ThemedText tone="text_second" style={styles.text}>
        在搜索框输入微信公众号文章链接、RSS源URL或RSSHub路由链接，快速搜索或创建频道。
        <IconSymbol
          name={isOpen ? 'chevron.up' : 'chevron.down'}
          size={16}
          color={colors.text_second}
        />
      </ThemedText>
      {isOpen && (
        <ThemedText tone="text_second" style={styles.text}>
          ⓘ
          微信公众号文章链接获取方式：打开想订阅的公众号的任意一篇文章，点击右上角三个点后再点击复制链接，粘贴在输入框即可。
        </ThemedText>
      )}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  tip: {
    gap: 8,
    marginHorizontal: 16,
    marginTop: 12,
    marginBottom: 8,
    padding: 12,
    borderWidth: 1,
    borderRadius: 12,
  },
  text: { fontSize: 13, lineHeight: 20 },
});
