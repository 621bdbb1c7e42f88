// Lists in a pager, for developers and browser tests. Not part of the product.
import { useRef, useState } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';

import { Pager, type PagerHandle } from '@/platform/scrolling/pager';
import { PullToRefresh } from '@/platform/scrolling/pull-to-refresh';
import { ScrollEndView } from '@/platform/scrolling/scroll-end';
import { Button } from '@/ui/Button';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { ThemedView } from '@/ui/ThemedView';

const ROWS = Array.from({ length: 40 }, (_, index) => index + 1);
const wait = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

export default function ListsPage() {
  const pager = useRef<PagerHandle>(null);
  const [events, setEvents] = useState<string[]>([]);
  const addEvent = (event: string) => setEvents((before) => [...before, event]);

  return (
    <ThemedView style={styles.screen}>
      <View style={styles.bar}>
        <Button label="到第四页" onPress={() => pager.current?.goToPage(3)} />
        <Button label="清空" onPress={() => setEvents([])} />
      </View>
      <ThemedText testID="events" style={styles.events}>
        {events.join(' ')}
      </ThemedText>
      <Pager ref={pager} onPageChange={(page) => addEvent(`page:${page}`)}>
        {ROWS.slice(0, 5).map((page) => (
          <List key={page} name={`第 ${page} 页`} onEvent={addEvent} />
        ))}
      </Pager>
    </ThemedView>
  );
}

function List({ name, onEvent }: { name: string; onEvent: (event: string) => void }) {
  const colors = useColors();
  return (
    <FlatList
      data={ROWS}
      keyExtractor={String}
      renderItem={({ item }) => (
        <ThemedText style={[styles.row, { borderColor: colors.border_primary }]}>
          {`${name}，第 ${item} 行`}
        </ThemedText>
      )}
      renderScrollComponent={(props) => <ScrollEndView {...props} />}
      onScrollBeginDrag={() => onEvent('drag')}
      onScrollEndDrag={() => onEvent('released')}
      onMomentumScrollEnd={() => onEvent('stopped')}
      refreshControl={
        <PullToRefresh
          onRefresh={async () => {
            onEvent('refresh');
            await wait(600);
            onEvent('refreshed');
          }}
        />
      }
    />
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  bar: { flexDirection: 'row', gap: 12, padding: 12 },
  events: { height: 48, paddingHorizontal: 12, fontSize: 12, lineHeight: 16 },
  row: { padding: 16, borderBottomWidth: 1 },
});
