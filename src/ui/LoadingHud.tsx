import { useEffect } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { TOUCH_BLOCKING_BACKGROUND } from './DoubleTapGuard';
import { IconSymbol } from './IconSymbol';
import { ThemedText } from './ThemedText';
import type { ToastType } from './toast';

interface MessageProps {
  text?: string;
  type?: ToastType;
  autoHideDelay?: number;
  onAutoHide?: () => void;
}

interface LoadingHudProps extends MessageProps {
  visible: boolean;
  /** Changes with every message, so that the hide timer restarts even if the text is the same. */
  messageId: number;
}

export function LoadingHud({ visible, messageId, ...message }: LoadingHudProps) {
  const isBlocking = visible && (message.type ?? 'loading') === 'loading';
  return (
    // Always mounted: browsers announce text that is added to a live region, but not the text that
    // a region is mounted with.
    <View role="status" style={[styles.layer, isBlocking ? styles.blocking : styles.touchThrough]}>
      {visible && <Message key={messageId} {...message} />}
    </View>
  );
}

function Message({ text, type = 'loading', autoHideDelay = 1500, onAutoHide }: MessageProps) {
  useEffect(() => {
    if (type === 'loading' || !onAutoHide) return;
    const timer = setTimeout(onAutoHide, autoHideDelay);
    return () => clearTimeout(timer);
  }, [type, autoHideDelay, onAutoHide]);

  const isPlainText = type === 'text';
  return (
    <View style={[styles.box, isPlainText ? styles.textBox : styles.squareBox]}>
      {type === 'loading' && <ActivityIndicator size="large" color="#fff" />}
      {type === 'success' && <Badge icon="checkmark" />}
      {type === 'error' && <Badge icon="xmark" />}
      {!!text && (
        <ThemedText
          style={[styles.text, !isPlainText && styles.singleLine]}
          numberOfLines={isPlainText ? undefined : 1}
        >
          {text}
        </ThemedText>
      )}
    </View>
  );
}

function Badge({ icon }: { icon: 'checkmark' | 'xmark' }) {
  return (
    <View style={styles.ring}>
      <IconSymbol name={icon} size={12} color="#fff" />
    </View>
  );
}

const styles = StyleSheet.create({
  layer: {
    ...StyleSheet.absoluteFill,
    zIndex: 9999,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 24,
  },
  blocking: { backgroundColor: TOUCH_BLOCKING_BACKGROUND },
  touchThrough: { pointerEvents: 'none' },
  box: {
    alignItems: 'center',
    justifyContent: 'center',
    gap: 12,
    borderRadius: 16,
    // Opaque, because there is usually text behind it.
    backgroundColor: '#383838',
  },
  // Square, but wider for a long message, so that less of an error is cut off.
  squareBox: { minWidth: 120, height: 120, maxWidth: '100%' },
  textBox: { paddingVertical: 12, paddingHorizontal: 24 },
  ring: {
    width: 20,
    height: 20,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderRadius: 10,
    borderColor: '#fff',
  },
  text: { fontSize: 15, color: '#fff', textAlign: 'center' },
  singleLine: { maxWidth: '100%', paddingHorizontal: 8 },
});
