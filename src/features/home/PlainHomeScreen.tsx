import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { CustomBriefEntrySection } from '@/components/custom-brief/CustomBriefEntrySection';
import { MyDailySection } from '@/components/daily/MyDailySection';
import { PullToRefresh } from '@/platform/scrolling/pull-to-refresh';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { ThemedView } from '@/ui/ThemedView';

/** Holds the home tab's place until it has its own screen. */
export function PlainHomeScreen() {
  const [isRefreshing, setRefreshing] = useState(false);
  const refresh = async () => {
    setRefreshing(true);
    await new Promise((resolve) => setTimeout(resolve, 500));
    setRefreshing(false);
  };
  return (
    <ThemedView style={styles.screen}>
      <ScreenHeader title="首页" showBackButton={false} />
      <ScrollView refreshControl={<PullToRefresh onRefresh={refresh} />}>
        <View style={styles.daily}>
          <MyDailySection isRefreshing={isRefreshing} />
        </View>
        <CustomBriefEntrySection />
      </ScrollView>
    </ThemedView>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  daily: { paddingHorizontal: 12, paddingBottom: 12 },
});
