import { ScrollView, StyleSheet } from 'react-native';

import { CustomBriefEntrySection } from '@/components/custom-brief/CustomBriefEntrySection';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { ThemedView } from '@/ui/ThemedView';

/** Holds the home tab's place until it has its own screen. */
export function PlainHomeScreen() {
  return (
    <ThemedView style={styles.screen}>
      <ScreenHeader title="首页" showBackButton={false} />
      <ScrollView>
        <CustomBriefEntrySection />
      </ScrollView>
    </ThemedView>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1 } });
