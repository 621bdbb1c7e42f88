import { useRouter } from 'expo-router';
import { useEffect } from 'react';
import { ActivityIndicator, StyleSheet } from 'react-native';

import { useRouteParams } from '@/platform/navigation/route-params';
import { getShareSnapshot } from '@/services/api/share';
import { useColors } from '@/ui/theme';
import { ThemedView } from '@/ui/ThemedView';

import { getAppRouteBySnapshot } from './share-target';

async function findRoute(shareId: string) {
  try {
    const snapshot = await getShareSnapshot({ share_id: shareId });
    return snapshot.is_deleted ? null : getAppRouteBySnapshot(snapshot, shareId);
  } catch {
    return null;
  }
}

/** Turns a share link into the screen that it names, and gives its own place to it. */
export function ShareResolveScreen() {
  const { shareId } = useRouteParams<'shareId'>();
  const router = useRouter();
  const colors = useColors();

  useEffect(() => {
    if (!shareId) {
      router.replace('/(tabs)');
      return;
    }
    let isWanted = true;
    void findRoute(shareId).then((route) => {
      if (isWanted) router.replace(route ?? '/(tabs)');
    });
    return () => {
      isWanted = false;
    };
  }, [shareId, router]);

  return (
    <ThemedView style={styles.screen}>
      <ActivityIndicator size="large" color={colors.brand_color_6} />
    </ThemedView>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, alignItems: 'center', justifyContent: 'center' },
});
