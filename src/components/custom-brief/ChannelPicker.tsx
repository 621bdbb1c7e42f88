import { useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { LoadFailed } from '@/components/loading/LoadFailed';
import type { SubscriptionChannel } from '@/services/api/types/channels';
import { FallbackImage } from '@/ui/FallbackImage';
import { IconSymbol } from '@/ui/IconSymbol';
import { CACHE_POLICIES } from '@/ui/image-settings';
import { SheetFlatList, SheetTextInput } from '@/ui/sheet-parts';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

import { allToggled, hasAll, matching, toggled } from './picker-choice';
import { PickerPage, PickerRow, type PickerProps } from './PickerPage';
import { SectionLabel } from './sheet-kit';

interface ChannelPickerProps extends PickerProps {
  /** Undefined until loaded. */
  channels?: SubscriptionChannel[];
  isLoading: boolean;
  onRetry: () => unknown;
}

export function ChannelPicker({
  channels,
  isLoading,
  onRetry,
  selected,
  onChange,
  onDone,
  onBack,
}: ChannelPickerProps) {
  const colors = useColors();
  const [search, setSearch] = useState('');
  const visible = matching(channels ?? [], search);
  const ids = visible.map(({ channel_id }) => channel_id);
  return (
    <PickerPage
      title="选择频道"
      count={selected.length}
      allToggle={
        visible.length > 0
          ? { isOn: hasAll(selected, ids), onPress: () => onChange(allToggled(selected, ids)) }
          : undefined
      }
      onDone={onDone}
      onBack={onBack}
    >
      <View style={[styles.search, { backgroundColor: colors.bg_color_g1g4 }]}>
        <IconSymbol name="magnifyingglass" size={18} color={colors.text_third} />
        <SheetTextInput
          aria-label="搜索频道名称"
          placeholder="搜索频道名称"
          placeholderTextColor={colors.text_third}
          value={search}
          onChangeText={setSearch}
          style={[styles.input, { color: colors.text_first }]}
        />
      </View>
      <SheetFlatList
        data={visible}
        keyExtractor={({ channel_id }: SubscriptionChannel) => channel_id}
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
        style={styles.list}
        contentContainerStyle={styles.rows}
        ListHeaderComponent={
          channels && <SectionLabel>{`我订阅的 · ${channels.length} 个`}</SectionLabel>
        }
        ListEmptyComponent={
          channels ? (
            <ThemedText tone="text_third" style={styles.empty}>
              {channels.length > 0 ? '没有匹配的频道' : '你还没有订阅频道'}
            </ThemedText>
          ) : isLoading ? (
            <ActivityIndicator color={colors.brand_color_6} style={styles.empty} />
          ) : (
            <LoadFailed onRetry={onRetry} />
          )
        }
        renderItem={({ item }: { item: SubscriptionChannel }) => (
          <PickerRow
            isOn={selected.includes(item.channel_id)}
            onPress={() => onChange(toggled(selected, item.channel_id))}
          >
            <FallbackImage
              uri={item.surface_url}
              cachePolicy={CACHE_POLICIES.avatar}
              style={styles.avatar}
            />
            <ThemedText numberOfLines={1} style={styles.name}>
              {item.name}
            </ThemedText>
          </PickerRow>
        )}
      />
    </PickerPage>
  );
}

const styles = StyleSheet.create({
  search: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    marginHorizontal: 18,
    marginTop: 6,
    paddingHorizontal: 14,
    borderRadius: 100,
  },
  input: { flex: 1, minWidth: 0, height: 44, padding: 0, fontSize: 15 },
  list: { flex: 1 },
  rows: { paddingTop: 14, paddingBottom: 12, paddingHorizontal: 18 },
  empty: { paddingVertical: 40, fontSize: 14, lineHeight: 20, textAlign: 'center' },
  avatar: { width: 36, height: 36, borderRadius: 10 },
  name: { flex: 1, fontSize: 15, lineHeight: 22 },
});
