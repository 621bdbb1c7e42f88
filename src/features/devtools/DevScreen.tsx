import { useRouter } from 'expo-router';
import { type ReactNode, useEffect, useEffectEvent } from 'react';
import { ScrollView, type ScrollViewProps, StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useDebugEnabled } from '@/services/http/EnvProvider';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { ThemedView } from '@/ui/ThemedView';

interface DevScreenProps {
  title: string;
  /** Fixed above the scrolling content. */
  toolbar?: ReactNode;
  refreshControl?: ScrollViewProps['refreshControl'];
  children: ReactNode;
}

export function DevScreen({ title, toolbar, refreshControl, children }: DevScreenProps) {
  const { bottom } = useSafeAreaInsets();
  return (
    <ThemedView style={styles.screen}>
      <ScreenHeader title={title} />
      {toolbar}
      <ScrollView
        refreshControl={refreshControl}
        showsVerticalScrollIndicator={false}
        contentContainerStyle={[styles.content, { paddingBottom: bottom + 32 }]}
      >
        {children}
      </ScrollView>
    </ThemedView>
  );
}

/** Renders its children only while the developer tools are unlocked. Otherwise navigates back. */
export function DebugOnly({ children }: { children: ReactNode }) {
  const isUnlocked = useDebugEnabled();
  const router = useRouter();
  const leave = useEffectEvent(() =>
    router.canGoBack() ? router.back() : router.replace('/(tabs)'),
  );
  useEffect(() => {
    if (!isUnlocked) leave();
  }, [isUnlocked]);
  return isUnlocked ? children : null;
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  content: { padding: 16 },
});
