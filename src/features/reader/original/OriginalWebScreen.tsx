import { useRouter } from 'expo-router';
import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useRouteParams } from '@/platform/navigation/route-params';
import { canScriptEveryPage } from '@/platform/web-pages/outside-page';
import { useColors } from '@/ui/theme';

import { getExpandedPassage } from './expanded-passage';
import { OriginalWebContent } from './OriginalWebContent';

/** An original page in full screen. */
export function OriginalWebScreen() {
  const router = useRouter();
  const colors = useColors();
  const { top } = useSafeAreaInsets();
  const url = useRouteParams<'url'>().url?.trim() ?? '';
  const [anchor] = useState(() => getExpandedPassage(url));
  const isValid = /^https?:\/\//i.test(url);

  const goBack = useEffectEvent(() => router.back());
  useEffect(() => {
    if (!isValid) goBack();
  }, [isValid]);

  if (!isValid) return null;
  return (
    <View style={[styles.fill, { backgroundColor: colors.bg_container }]}>
      <OriginalWebContent
        open
        url={url}
        anchor={anchor}
        onClose={() => router.back()}
        closeIcon="back"
        headerVariant="nav"
        showBrowserButton
        // In the web version, the browser's back button already goes back in the page first.
        interceptBackPress={canScriptEveryPage}
        topInset={top}
      />
    </View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
