import { FlatList, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { FontWeights } from '@/ui/colors';
import { useColumn } from '@/ui/column';
import { IconSymbol } from '@/ui/IconSymbol';
import { PopoverWindow } from '@/ui/PopoverWindow';
import { useAccent, useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

import { type ChannelDisplayItem, buildDropdownRows, type ItemWithFeedPage } from './strip-entries';

const MAX_HEIGHT = 400;
const ROW_HEIGHT = 30;
const PADDING = 6;

interface ChannelDropdownProps {
  visible: boolean;
  /** Distance from the top of the safe area. */
  top: number;
  /** The entries of the channel strip, which the menu replaces. */
  items: ChannelDisplayItem[];
  selectedKey?: string;
  onSelect: (item: ItemWithFeedPage) => void;
  onClose: () => void;
}

/**
 * The user's channels and groups as a menu, for the large-card view, which has no space for the
 * channel strip.
 */
export function ChannelDropdown({
  visible,
  top,
  items,
  selectedKey,
  onSelect,
  onClose,
}: ChannelDropdownProps) {
  const insets = useSafeAreaInsets();
  const { left } = useColumn();
  return (
    <PopoverWindow
      visible={visible}
      dimming={0}
      style={[styles.panel, { top: insets.top + top, left: left + 16 }]}
      onClose={onClose}
    >
      <FlatList
        data={buildDropdownRows(items)}
        keyExtractor={({ key }) => key}
        getItemLayout={(_rows, index) => ({
          length: ROW_HEIGHT,
          offset: PADDING + ROW_HEIGHT * index,
          index,
        })}
        initialNumToRender={Math.ceil(MAX_HEIGHT / ROW_HEIGHT)}
        renderItem={({ item }) => (
          <ChannelItem
            item={item}
            isSelected={item.key === selectedKey}
            onPress={() => {
              onSelect(item);
              // A tap on a group expands or collapses it in the menu, so keep the menu open.
              if (item.type !== 'group') onClose();
            }}
          />
        )}
        bounces={false}
        overScrollMode="never"
        showsVerticalScrollIndicator={false}
        style={styles.list}
        contentContainerStyle={styles.rows}
      />
    </PopoverWindow>
  );
}

interface ChannelItemProps {
  item: ItemWithFeedPage;
  isSelected: boolean;
  onPress: () => void;
}

function ChannelItem({ item, isSelected, onPress }: ChannelItemProps) {
  const accent = useAccent();
  const colors = useColors();
  const isGroup = item.type === 'group';
  return (
    <Touchable
      accessibilityRole="menuitem"
      aria-selected={isSelected}
      aria-expanded={isGroup ? item.expandState !== 'collapsed' : undefined}
      onPress={onPress}
      style={[styles.row, item.type === 'group-child' && styles.member]}
    >
      <View style={styles.label}>
        <ThemedText numberOfLines={1} tone={isSelected ? accent : 'text_first'} style={styles.name}>
          {isGroup ? item.groupName : item.channel.name}
        </ThemedText>
        {isGroup && (
          <ThemedText
            tone="text_white"
            allowFontScaling={false}
            style={[styles.badge, { backgroundColor: colors.brand_color_5 }]}
          >
            分组
          </ThemedText>
        )}
      </View>
      {isGroup ? (
        <IconSymbol
          name={item.expandState === 'collapsed' ? 'chevron.down' : 'chevron.up'}
          size={14}
          color={isSelected ? colors[accent] : colors.text_third}
        />
      ) : (
        isSelected && <IconSymbol name="checkmark" size={16} color={colors[accent]} />
      )}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  panel: { width: 177 },
  list: { maxHeight: MAX_HEIGHT },
  rows: { paddingVertical: PADDING },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 6,
    height: ROW_HEIGHT,
    paddingHorizontal: 16,
  },
  member: { paddingLeft: 26 },
  label: { flexDirection: 'row', alignItems: 'center', flexShrink: 1, gap: 6 },
  name: { flexShrink: 1, fontSize: 14, lineHeight: 20 },
  badge: {
    ...FontWeights.semibold,
    width: 32,
    height: 16,
    borderRadius: 4,
    fontSize: 10,
    lineHeight: 16,
    textAlign: 'center',
  },
});
