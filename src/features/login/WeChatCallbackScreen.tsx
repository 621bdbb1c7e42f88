import { useRouter } from 'expo-router';
import { useEffect } from 'react';
import { ActivityIndicator, StyleSheet } from 'react-native';

import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { ThemedView } from '@/ui/ThemedView';

/** Shown for a moment when a link from WeChat opens the app while the login isn't open. */
function WeChatCallbackScreen({ text, delay }: { text: string; delay: number }) {
  const router = useRouter();
  const colors = useColors();

  useEffect(() => {
    const timer = setTimeout(() => {
      if (router.canGoBack()) router.back();
      else router.replace('/');
    }, delay);
    return () => clearTimeout(timer);
  }, [router, delay]);

  return (
    <ThemedView style={styles.screen}>
      <ActivityIndicator size="large" color={colors.brand_color_6} />
      <ThemedText tone="text_second" style={styles.text}>
        {text}
      </ThemedText>
    </ThemedView>
  );
}

export function WeChatOauthScreen() {
  return <WeChatCallbackScreen text="正在处理微信授权..." delay={500} />;
}

export function WeChatReturnScreen() {
  return <WeChatCallbackScreen text="正在返回..." delay={100} />;
}

const styles = StyleSheet.create({
  screen: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 16 },
  text: { fontSize: 14, lineHeight: 20 },
});
