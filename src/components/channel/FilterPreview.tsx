import { StyleSheet, View } from 'react-native';

import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

import type { FilterGroup } from './filter-groups';
import { LogicDivider } from './LogicDivider';

const FIELDS = { title: '文章标题', content: '文章正文' };
const OPERATORS = { include: '包含', exclude: '不包含' };
/** Labels of fields and operators that this app version doesn't know. */
const UNKNOWN_LABELS = { field: '', operator: '' };
const COMPACT_UNKNOWN_LABELS = { field: FIELDS.content, operator: OPERATORS.exclude };

interface FilterPreviewProps {
  data: readonly FilterGroup[];
  /** Shows "并且" in the same line as its condition. */
  compact?: boolean;
}

/** All conditions of a channel's keyword filter. */
export function FilterPreview({ data, compact = false }: FilterPreviewProps) {
  const colors = useColors();
  const unknown = compact ? COMPACT_UNKNOWN_LABELS : UNKNOWN_LABELS;
  return (
    <View style={styles.groups}>
      {data.map(({ conditions }, index) => (
        <View key={index} style={styles.groups}>
          {index > 0 && <LogicDivider word="或者" />}
          <View style={[styles.group, { backgroundColor: colors.bg_input }]}>
            {conditions.map(({ field, operator, value }, conditionIndex) => (
              <View key={conditionIndex} style={conditionIndex > 0 && styles.further}>
                {conditionIndex > 0 && !compact && (
                  <ThemedText tone="text_third" style={styles.joint}>
                    并且
                  </ThemedText>
                )}
                <ThemedText tone="text_second" style={styles.condition}>
                  {`${conditionIndex > 0 && compact ? '并且 ' : ''}${FIELDS[field] ?? unknown.field} ${OPERATORS[operator] ?? unknown.operator} "${value}"`}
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
  joint: { fontSize: 12, lineHeight: 18 },
  group: { padding: 12, borderRadius: 12 },
  further: { marginTop: 4 },
  condition: { fontSize: 14, lineHeight: 20 },
});
