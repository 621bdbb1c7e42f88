import { type Href, useRouter } from 'expo-router';
import { useEffect, useState } from 'react';
import { ActivityIndicator, StyleSheet } from 'react-native';

import { useRouteParams } from '@/platform/navigation/route-params';
import { useRedirectWhenFocused } from '@/platform/navigation/use-redirect-when-focused';
import { getShareSnapshot } from '@/services/api/share';
import { useColors } from '@/ui/theme';
import { ThemedView } from '@/ui/ThemedView';

import { getAppRouteBySnapshot } from './share-target';

const HOME_ROUTE = '/(tabs)';

async function findRoute(shareId: string): Promise<Href> {
  try {
    const snapshot = await getShareSnapshot({ share_id: shareId });
    return (!snapshot.is_deleted && getAppRouteBySnapshot(snapshot, shareId)) || HOME_ROUTE;
  } catch {
    return HOME_ROUTE;
  }
}

/** Replaces itself with the screen that a share link points to, or else with the home tab. */
export function ShareResolveScreen() {
  const { shareId } = useRouteParams<'shareId'>();
  const router = useRouter();
  const colors = useColors();
  const [found, setFound] = useState<{ shareId: string; route: Href }>();

  useEffect(() => {
    if (!shareId) return;
    let isCurrent = true;
    void findRoute(shareId).then((route) => {
      if (isCurrent) setFound({ shareId, route });
    });
    return () => {
      isCurrent = false;
    };
  }, [shareId]);

  const route = !shareId ? HOME_ROUTE : found?.shareId === shareId && found.route;
  // While the login is open on top of this screen, `router.replace` would replace the login.
  useRedirectWhenFocused(Boolean(route), () => route && router.replace(route));

  return (
    <ThemedView style={styles.screen}>
      <ActivityIndicator size="large" color={colors.brand_color_6} />
    </ThemedView>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, alignItems: 'center', justifyContent: 'center' },
});
