import { Pressable, StyleSheet, View } from 'react-native';

import { FontWeights } from '@/ui/colors';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

export type HotListKind = 'channel' | 'topic' | 'article';

const TABS: [HotListKind, string][] = [
  ['channel', '频道榜单'],
  ['topic', '专题榜单'],
  ['article', '文章榜单'],
];

interface RankingTabsProps {
  active: HotListKind;
  onChange: (kind: HotListKind) => void;
}

/** Tabs that are visually connected with the card below them. */
export function RankingTabs({ active, onChange }: RankingTabsProps) {
  const colors = useColors();
  return (
    <View role="tablist" style={styles.strip}>
      {TABS.map(([kind, label], index) => {
        const isActive = kind === active;
        return (
          <Pressable
            key={kind}
            role="tab"
            aria-selected={isActive}
            onPress={() => onChange(kind)}
            style={[
              styles.tab,
              isActive && [styles.active, { backgroundColor: colors.bg_container }],
            ]}
          >
            {isActive && index > 0 && <Corner side="left" />}
            <ThemedText
              tone={isActive ? 'text_first' : 'text_second'}
              style={[styles.label, isActive && FontWeights.semibold]}
            >
              {label}
            </ThemedText>
            {isActive && index < TABS.length - 1 && <Corner side="right" />}
          </Pressable>
        );
      })}
    </View>
  );
}

/** The rounded corner between the active tab and the card. */
function Corner({ side }: { side: 'left' | 'right' }) {
  const colors = useColors();
  return (
    <View style={[styles.corner, { [side]: -12, backgroundColor: colors.bg_container }]}>
      <View
        style={[
          styles.cut,
          side === 'left' ? styles.cutLeft : styles.cutRight,
          { backgroundColor: colors.bg_default },
        ]}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  strip: { flexDirection: 'row' },
  tab: { justifyContent: 'center', height: 44, paddingHorizontal: 16 },
  active: { borderTopLeftRadius: 12, borderTopRightRadius: 12 },
  label: { fontSize: 14, lineHeight: 20 },
  corner: { position: 'absolute', bottom: 0, width: 12, height: 12 },
  cut: { flex: 1 },
  cutLeft: { borderBottomRightRadius: 12 },
  cutRight: { borderBottomLeftRadius: 12 },
});
