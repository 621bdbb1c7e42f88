import {
  useEffect,
  useEffectEvent,
  useImperativeHandle,
  useRef,
  useState,
  type ReactNode,
  type Ref,
} from 'react';
import { Modal, Pressable, StyleSheet, useWindowDimensions, View } from 'react-native';
import { Gesture, GestureDetector, GestureHandlerRootView } from 'react-native-gesture-handler';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { scheduleOnRN } from 'react-native-worklets';

import { CLIPPED, trapFocus } from '@/platform/navigation/modal-screen';
import { hiddenFromScreenReaderIf } from '@/ui/CoveredBySheets';
import { IconSymbol } from '@/ui/IconSymbol';
import { ScreenReaderStart } from '@/ui/ScreenReaderStart';
import { useColors } from '@/ui/theme';

const ANIMATION = { duration: 300 };
/** As a fraction of the window's width. */
const WIDTH_FRACTION = 0.83;
/** A drag that ends beyond this fraction of the drawer's width closes it. */
const CLOSING_DISTANCE = 0.3;
const CLOSING_SPEED = 500;
/** The swipe area starts below this height, so that it doesn't cover the header's buttons. */
const HEADER_HEIGHT = 48;

export interface SideDrawerHandle {
  open(): void;
  close(): void;
}

interface SideDrawerProps {
  ref?: Ref<SideDrawerHandle>;
  /** Accessibility label. */
  label: string;
  isOpen: boolean;
  /** Whether another drawer is on top of this one. */
  isCovered?: boolean;
  /** Called after each closing animation, no matter what closed the drawer. */
  onClose: () => void;
  showCloseButton?: boolean;
  backgroundColor?: string;
  /** Keeps the content mounted after closing. Renders inside the screen, not in a `Modal`. */
  keepMounted?: boolean;
  /** Stacking order within the screen. Only used with `keepMounted`. */
  zIndex?: number;
  children: ReactNode;
}

/** A panel that slides in from the right. Swiping right from its left edge closes it. */
export function SideDrawer({
  ref,
  label,
  isOpen,
  isCovered = false,
  onClose,
  showCloseButton = true,
  backgroundColor,
  keepMounted = false,
  zIndex = 1000,
  children,
}: SideDrawerProps) {
  const colors = useColors();
  const insets = useSafeAreaInsets();
  const width = useWindowDimensions().width * WIDTH_FRACTION;
  const [phase, setPhase] = useState<'unopened' | 'shown' | 'closed'>('unopened');
  const [wasOpen, setWasOpen] = useState(false);
  if (isOpen !== wasOpen) {
    setWasOpen(isOpen);
    if (isOpen) setPhase('shown');
  }
  const offset = useSharedValue(width);
  const scrimOpacity = useSharedValue(0);

  const notifyClosed = useEffectEvent(() => onClose());
  useEffect(() => {
    if (phase === 'closed') notifyClosed();
  }, [phase]);

  const slideIn = () => {
    offset.set(withTiming(0, ANIMATION));
    scrimOpacity.set(withTiming(1, ANIMATION));
  };
  const close = () => {
    offset.set(withTiming(width, ANIMATION));
    scrimOpacity.set(
      withTiming(0, ANIMATION, (finished) => {
        if (finished) scheduleOnRN(setPhase, 'closed');
      }),
    );
  };
  const open = () => {
    setPhase('shown');
    slideIn();
  };
  useImperativeHandle(ref, () => ({ open, close }));

  const syncWithIsOpen = useEffectEvent(() => {
    if (isOpen) slideIn();
    else if (phase === 'shown') close();
  });
  useEffect(() => syncWithIsOpen(), [isOpen]);

  const fitWidth = useEffectEvent(() => {
    if (phase !== 'shown') offset.set(width);
  });
  useEffect(() => fitWidth(), [width]);

  const closeGesture = Gesture.Pan()
    .onUpdate(({ translationX }) => {
      if (translationX > 0) offset.set(translationX);
    })
    .onEnd(({ translationX, velocityX }) => {
      if (translationX > width * CLOSING_DISTANCE || velocityX > CLOSING_SPEED) scheduleOnRN(close);
      else offset.set(withTiming(0, ANIMATION));
    });

  const layer = useRef<View>(null);
  const screenReaderStart = useRef<View>(null);
  const isShown = phase === 'shown';
  const closeDrawer = useEffectEvent(() => close());
  useEffect(() => {
    if (isShown) return trapFocus(layer.current, () => closeDrawer(), screenReaderStart.current);
  }, [isShown]);

  const scrimStyle = useAnimatedStyle(() => ({ opacity: scrimOpacity.get() }));
  const panelStyle = useAnimatedStyle(() => ({ transform: [{ translateX: offset.get() }] }));
  if (phase === 'unopened' || (!isShown && !keepMounted)) return null;

  const drawer = (
    <>
      <Animated.View style={[styles.scrim, scrimStyle]}>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel="关闭"
          onPress={close}
          style={styles.outside}
        >
          <IconSymbol name="chevron.right" size={28} color={colors.text_white} />
        </Pressable>
      </Animated.View>
      <Animated.View
        role="dialog"
        aria-label={label}
        style={[
          styles.panel,
          // The shadow of a closed panel would still be visible at the edge of the window.
          isShown && styles.shadow,
          { width, backgroundColor: backgroundColor ?? colors.bg_float },
          panelStyle,
        ]}
      >
        <View style={styles.content}>
          <ScreenReaderStart ref={screenReaderStart} label={label} />
          {showCloseButton && (
            <Pressable
              accessibilityRole="button"
              accessibilityLabel="关闭"
              hitSlop={8}
              onPress={close}
              style={[styles.close, { marginTop: insets.top + 8 }]}
            >
              <IconSymbol name="xmark" size={22} color={colors.text_second} />
            </Pressable>
          )}
          {children}
        </View>
        <GestureDetector gesture={closeGesture}>
          <View style={[styles.edge, { top: insets.top + HEADER_HEIGHT }]} />
        </GestureDetector>
      </Animated.View>
    </>
  );

  if (!keepMounted) {
    return (
      <Modal transparent statusBarTranslucent animationType="none" onRequestClose={close}>
        <GestureHandlerRootView style={styles.fill}>{drawer}</GestureHandlerRootView>
      </Modal>
    );
  }
  return (
    <View
      ref={layer}
      style={[StyleSheet.absoluteFill, CLIPPED, { zIndex, elevation: zIndex }]}
      pointerEvents={isShown ? 'auto' : 'none'}
      {...hiddenFromScreenReaderIf(!isShown || isCovered)}
    >
      {drawer}
    </View>
  );
}

const RADIUS = 16;

const styles = StyleSheet.create({
  fill: { flex: 1 },
  scrim: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(0, 0, 0, 0.5)' },
  outside: { flex: 1, justifyContent: 'center', paddingLeft: 8 },
  panel: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    right: 0,
    borderTopLeftRadius: RADIUS,
    borderBottomLeftRadius: RADIUS,
  },
  shadow: { boxShadow: '-4px 0 16px rgba(0, 0, 0, 0.12)' },
  content: {
    flex: 1,
    borderTopLeftRadius: RADIUS,
    borderBottomLeftRadius: RADIUS,
    overflow: 'hidden',
  },
  close: { alignSelf: 'flex-start', marginHorizontal: 12, padding: 4 },
  edge: { position: 'absolute', bottom: 0, left: 0, width: 20 },
});
