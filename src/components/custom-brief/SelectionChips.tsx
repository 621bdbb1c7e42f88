import { StyleSheet } from 'react-native';

import { Touchable } from '@/ui/Touchable';

import { Chip } from './sheet-kit';

const MAX_NAMES = 4;

/** Names of the selected items; a tap opens the picker. */
export function SelectionChips({ names, onPress }: { names: string[]; onPress: () => void }) {
  const hidden = names.length - MAX_NAMES;
  return (
    <Touchable accessible={false} tabIndex={-1} onPress={onPress} style={styles.row}>
      {names.slice(0, MAX_NAMES).map((name, index) => (
        <Chip key={index} label={`${name} ✓`} tone="filled" onPress={onPress} />
      ))}
      <Chip label={hidden > 0 ? `+${hidden} 更多 ›` : '更多 ›'} onPress={onPress} />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 6, paddingHorizontal: 13, paddingBottom: 13 },
});
