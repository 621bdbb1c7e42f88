import { StatusBar } from 'expo-status-bar';
import { Modal, StyleSheet } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';

import { DoubleTapGuard, useBlockSecondTapOnClose } from '@/ui/DoubleTapGuard';
import { useIsHiddenByLogin } from '@/ui/overlays';
import { ToastRoot } from '@/ui/ToastRoot';
import { useBackButton } from '@/ui/use-back-button';

import { DescViewer } from './DescViewer';
import { ImagePager } from './ImagePager';
import { useImageViewer } from './ImageViewerProvider';
import { Thumbnails } from './Thumbnails';
import { TopControls } from './TopControls';

export function ImageViewerContainer() {
  const { images, sliderVisible, toolsVisible, onClose } = useImageViewer();
  const isHiddenByLogin = useIsHiddenByLogin();
  const isShown = sliderVisible && !isHiddenByLogin;
  useBackButton(sliderVisible, onClose);
  useBlockSecondTapOnClose(isShown);
  return (
    <Modal
      transparent
      animationType="fade"
      statusBarTranslucent
      visible={isShown}
      onRequestClose={onClose}
    >
      <StatusBar style="light" />
      <GestureHandlerRootView style={styles.screen}>
        <ImagePager />
        {toolsVisible && <TopControls />}
        <DescViewer />
        {toolsVisible && images.length > 1 && <Thumbnails />}
        {isShown && <DoubleTapGuard />}
        {/* A Modal is a window of its own, so the app's toasts would be hidden behind it. */}
        {isShown && <ToastRoot />}
      </GestureHandlerRootView>
    </Modal>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: '#000000' },
});
