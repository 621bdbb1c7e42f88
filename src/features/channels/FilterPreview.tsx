import { StyleSheet, View } from 'react-native';

import type { FilterGroup } from '@/components/channel/filter-groups';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

const FIELDS = { title: '文章标题', content: '文章正文' };
const OPERATORS = { include: '包含', exclude: '不包含' };

/** A channel's keyword filter in full. */
export function FilterPreview({ data }: { data: readonly FilterGroup[] }) {
  const colors = useColors();
  const line = <View style={[styles.line, { backgroundColor: colors.color_gray_4 }]} />;
  return (
    <View style={styles.groups}>
      {data.map(({ conditions }, index) => (
        <View key={index} style={styles.groups}>
          {index > 0 && (
            <View style={styles.or}>
              {line}
              <ThemedText tone="text_third" style={styles.joint}>
                或者
              </ThemedText>
              {line}
            </View>
          )}
          <View style={[styles.group, { backgroundColor: colors.bg_input }]}>
            {conditions.map(({ field, operator, value }, place) => (
              <View key={place} style={place > 0 && styles.further}>
                {place > 0 && (
                  <ThemedText tone="text_third" style={styles.joint}>
                    并且
                  </ThemedText>
                )}
                <ThemedText tone="text_second" style={styles.condition}>
                  {`${FIELDS[field] ?? ''} ${OPERATORS[operator] ?? ''} "${value}"`}
                </ThemedText>
              </View>
            ))}
          </View>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  groups: { gap: 10 },
  or: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  line: { flex: 1, height: StyleSheet.hairlineWidth },
  joint: { fontSize: 12, lineHeight: 18 },
  group: { padding: 12, borderRadius: 12 },
  further: { marginTop: 4 },
  condition: { fontSize: 14, lineHeight: 20 },
});
