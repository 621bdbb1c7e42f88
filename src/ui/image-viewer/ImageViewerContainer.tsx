import { StatusBar } from 'expo-status-bar';
import { Modal, StyleSheet } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';

import { TapShield, useShieldAfter } from '../TapShield';
import { ToastRoot } from '../ToastRoot';
import { useBackButton } from '../use-back-button';

import { DescViewer } from './DescViewer';
import { ImagePager } from './ImagePager';
import { useImageViewer } from './ImageViewerProvider';
import { Thumbnails } from './Thumbnails';
import { TopControls } from './TopControls';

export function ImageViewerContainer() {
  const { images, sliderVisible, toolsVisible, onClose } = useImageViewer();
  useBackButton(sliderVisible, onClose);
  useShieldAfter(sliderVisible);
  return (
    <Modal
      transparent
      animationType="fade"
      statusBarTranslucent
      visible={sliderVisible}
      onRequestClose={onClose}
    >
      <StatusBar style="light" />
      <GestureHandlerRootView style={styles.screen}>
        <ImagePager />
        {toolsVisible && <TopControls />}
        <DescViewer />
        {toolsVisible && images.length > 1 && <Thumbnails />}
        {sliderVisible && <TapShield />}
        {/* The app's own toasts lie beneath this window. */}
        {sliderVisible && <ToastRoot />}
      </GestureHandlerRootView>
    </Modal>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: '#000000' },
});
