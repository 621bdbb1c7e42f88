import { StatusBar } from 'expo-status-bar';
import { Modal, Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { CrossPlatformWebView } from '@/shell/web/CrossPlatformWebView';
import { PageLoading } from '@/shell/web/PageLoading';
import { DoubleTapGuard, useBlockSecondTapOnClose } from '@/ui/DoubleTapGuard';
import { IconSymbol } from '@/ui/IconSymbol';
import { ThemedText } from '@/ui/ThemedText';
import { useBackButton } from '@/ui/use-back-button';

interface WebViewModalProps {
  visible: boolean;
  url: string;
  title: string;
  onClose: () => void;
}

/** Shows a web page in a full-height modal that is dark in both themes. */
export function WebViewModal({ visible, url, title, onClose }: WebViewModalProps) {
  useBackButton(visible, onClose);
  useBlockSecondTapOnClose(visible);
  const { top, bottom } = useSafeAreaInsets();
  return (
    <Modal
      visible={visible}
      animationType="slide"
      transparent
      statusBarTranslucent
      onRequestClose={onClose}
    >
      <StatusBar style="light" />
      <View style={[styles.sheet, { paddingTop: top, paddingBottom: bottom }]}>
        <View style={styles.header}>
          <Pressable role="button" aria-label="关闭" hitSlop={6} onPress={onClose}>
            <View style={styles.close}>
              <IconSymbol name="xmark" size={18} color={TEXT} />
            </View>
          </Pressable>
          <ThemedText style={styles.title} numberOfLines={1}>
            {title}
          </ThemedText>
          <View style={styles.closeButtonSpacer} />
        </View>
        <CrossPlatformWebView
          source={{ uri: url }}
          style={styles.page}
          forceColorScheme="dark"
          renderLoading={() => <PageLoading color={TEXT} background={SURFACE} />}
        />
        <DoubleTapGuard />
      </View>
    </Modal>
  );
}

const SURFACE = '#1C1C1E';
const TEXT = 'rgba(255, 255, 255, 0.9)';

const styles = StyleSheet.create({
  sheet: { flex: 1, backgroundColor: SURFACE },
  header: {
    height: 56,
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: 16,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: 'rgba(255, 255, 255, 0.15)',
  },
  close: {
    width: 32,
    height: 32,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 16,
    backgroundColor: 'rgba(255, 255, 255, 0.12)',
  },
  closeButtonSpacer: { width: 32 },
  title: { flex: 1, color: TEXT, fontSize: 17, fontWeight: '600', textAlign: 'center' },
  page: { flex: 1 },
});
