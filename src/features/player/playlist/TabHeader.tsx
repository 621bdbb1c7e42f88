import { StyleSheet, View } from 'react-native';

import { FontWeights } from '@/ui/colors';
import { IconSymbol } from '@/ui/IconSymbol';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

/** "pending" is the listening playlist, "history" what has been played. */
export type PlaylistTab = 'pending' | 'history';

const TABS: PlaylistTab[] = ['pending', 'history'];
const TAB_NAMES = { pending: '播放列表', history: '播放历史' };

interface TabHeaderProps {
  pendingCount: number;
  historyCount: number;
  activeTab: PlaylistTab;
  onChange: (tab: PlaylistTab) => void;
  onDeleteAll: () => void;
  deleteAllDisabled: boolean;
}

export function TabHeader({
  pendingCount,
  historyCount,
  activeTab,
  onChange,
  onDeleteAll,
  deleteAllDisabled,
}: TabHeaderProps) {
  const colors = useColors();
  const counts = { pending: pendingCount, history: historyCount };
  return (
    <View style={styles.header}>
      <View role="tablist" style={styles.tabs}>
        {TABS.map((tab) => {
          const isActive = tab === activeTab;
          return (
            <Touchable
              key={tab}
              role="tab"
              aria-selected={isActive}
              onPress={() => onChange(tab)}
              style={styles.tab}
            >
              <ThemedText
                numberOfLines={1}
                tone={isActive ? 'text_first' : 'text_second'}
                style={[styles.name, isActive && FontWeights.semibold]}
              >
                {makeLabel(TAB_NAMES[tab], counts[tab])}
              </ThemedText>
              {isActive && (
                <View style={[styles.underline, { backgroundColor: colors.text_first }]} />
              )}
            </Touchable>
          );
        })}
      </View>
      <Touchable
        accessibilityRole="button"
        disabled={deleteAllDisabled}
        onPress={onDeleteAll}
        style={[styles.deleteAll, deleteAllDisabled && styles.disabled]}
      >
        <IconSymbol name="trash" size={16} color={colors.text_second} />
        <ThemedText tone="text_second" style={styles.deleteText}>
          删除全部
        </ThemedText>
      </Touchable>
    </View>
  );
}

const makeLabel = (name: string, count: number) => (count > 0 ? `${name} (${count})` : name);

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', paddingHorizontal: 16 },
  tabs: { flex: 1, flexDirection: 'row', gap: 16 },
  tab: { flexShrink: 1, height: 44, justifyContent: 'center' },
  name: { fontSize: 15, lineHeight: 22 },
  underline: { position: 'absolute', right: 0, bottom: 4, left: 0, height: 2, borderRadius: 1 },
  deleteAll: { flexDirection: 'row', alignItems: 'center', gap: 2, height: 44, marginLeft: 8 },
  deleteText: { fontSize: 13, lineHeight: 20 },
  disabled: { opacity: 0.4 },
});
