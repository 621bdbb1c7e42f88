/*
 * Shows a web page in a panel that moves by its horizontal offset. Mounting slides it in, and
 * `closing` slides it out. The back button only calls `onBack`: the parent has to set `closing` in
 * response, and to unmount the panel when `onClosed` is called.
 */
import { StatusBar } from 'expo-status-bar';
import { useEffect } from 'react';
import { Pressable, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { scheduleOnRN } from 'react-native-worklets';

import { CrossPlatformWebView } from '@/shell/web/CrossPlatformWebView';
import { PageLoading } from '@/shell/web/PageLoading';
import { IconSymbol } from '@/ui/IconSymbol';

interface DocumentPanelProps {
  url: string;
  title: string;
  /** Slides the panel out, then calls `onClosed`. */
  closing: boolean;
  onBack: () => void;
  onClosed: () => void;
}

/** A web page that slides in over the consent dialog. */
export function DocumentPanel({ url, title, closing, onBack, onClosed }: DocumentPanelProps) {
  const { top, bottom } = useSafeAreaInsets();
  const { width } = useWindowDimensions();
  // Starts one window width to the right, so the first frame is off-screen.
  const offset = useSharedValue(width);

  // With a width of 390, the offset goes to 0 in 300 ms on opening and back to 390 in 250 ms on
  // closing. A changed width or `onClosed` runs this again, from the current offset.
  useEffect(() => {
    const target = closing ? width : 0;
    offset.set(
      withTiming(target, { duration: closing ? 250 : 300 }, (finished) => {
        // `finished` is false if a newer animation has replaced this one. The callback runs on the
        // UI thread, so `onClosed` has to be scheduled on the React Native thread.
        if (finished && closing) scheduleOnRN(onClosed);
      }),
    );
  }, [closing, offset, onClosed, width]);

  const slideStyle = useAnimatedStyle(() => ({ transform: [{ translateX: offset.get() }] }));

  // The empty view in the header is as wide as the back button, which keeps the title centred.
  return (
    <Animated.View style={[styles.panel, { paddingTop: top, paddingBottom: bottom }, slideStyle]}>
      <StatusBar style="dark" />
      <View style={styles.header}>
        <Pressable role="button" aria-label="返回" onPress={onBack} style={styles.side}>
          <IconSymbol name="chevron.left" size={28} color="#333" />
        </Pressable>
        <Text numberOfLines={1} style={styles.title}>
          {title}
        </Text>
        <View style={styles.side} />
      </View>
      <CrossPlatformWebView
        source={{ uri: url }}
        style={styles.page}
        forceColorScheme="light"
        renderLoading={() => <PageLoading color="#339DFF" background="#fff" />}
      />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  panel: { ...StyleSheet.absoluteFill, backgroundColor: '#fff' },
  header: {
    height: 44,
    flexDirection: 'row',
    alignItems: 'center',
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: '#e5e5e5',
  },
  side: { width: 48, height: 44, alignItems: 'center', justifyContent: 'center' },
  title: { flex: 1, fontSize: 17, fontWeight: '600', color: '#1a1a1a', textAlign: 'center' },
  page: { flex: 1 },
});
