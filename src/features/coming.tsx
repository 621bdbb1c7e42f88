import { StyleSheet, View } from 'react-native';

import { ScreenHeader } from '@/ui/ScreenHeader';
import { ThemedText } from '@/ui/ThemedText';
import { ThemedView } from '@/ui/ThemedView';

/** Makes the screen that stands in for a feature until its issue builds it. */
export function comingScreen(title: string, { tab = false } = {}) {
  return function ComingScreen() {
    return (
      <ThemedView style={styles.screen}>
        <ScreenHeader title={title} showBackButton={!tab} />
        <View style={styles.body}>
          <ThemedText tone="text_third">即将上线</ThemedText>
        </View>
      </ThemedView>
    );
  };
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  body: { flex: 1, alignItems: 'center', justifyContent: 'center' },
});
