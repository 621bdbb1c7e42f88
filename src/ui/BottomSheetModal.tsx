import {
  BottomSheetHandle,
  BottomSheetModal as Sheet,
  KEYBOARD_STATUS,
  useBottomSheet,
  useBottomSheetInternal,
  useBottomSheetModalInternal,
  type BottomSheetBackdropProps,
  type BottomSheetBackgroundProps,
  type BottomSheetHandleProps,
  type BottomSheetModalProps as SheetProps,
} from '@gorhom/bottom-sheet';
import { usePortal } from '@gorhom/portal';
import {
  createContext,
  use,
  useEffect,
  useEffectEvent,
  useId,
  useImperativeHandle,
  useRef,
  useState,
  type ReactNode,
  type Ref,
  type RefObject,
} from 'react';
import {
  Keyboard,
  Pressable,
  StyleSheet,
  type Text,
  useWindowDimensions,
  View,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import Animated, {
  Easing,
  interpolate,
  useAnimatedReaction,
  useAnimatedStyle,
  useSharedValue,
} from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { trapFocus, HIDDEN_IN_PLACE, CLIPPED } from '@/platform/navigation/modal-screen';

import { registerOpenSheet, hiddenFromScreenReaderIf, useHasSheetAbove } from './CoveredBySheets';
import { blockingSecondTap, blockSecondTap } from './DoubleTapGuard';
import { IconSymbol } from './IconSymbol';
import { useIsHiddenByLogin } from './overlays';
import { ScreenReaderStart } from './ScreenReaderStart';
import { useColors } from './theme';
import { ThemedText } from './ThemedText';
import { Touchable } from './Touchable';
import { useBackButton } from './use-back-button';
import { useSheetDrag } from './use-sheet-drag';

export type BottomSheetModalHandle = {
  present: () => void;
  /**
   * Resolves when the sheet has closed. Await it before you open something else, which would
   * otherwise appear on top of the closing sheet.
   */
  dismiss: () => Promise<void> | void;
};

type BottomSheetModalProps = Pick<
  SheetProps,
  | 'enableDynamicSizing'
  | 'snapPoints'
  | 'enableOverDrag'
  | 'topInset'
  | 'enableDismissOnClose'
  | 'onDismiss'
  | 'keyboardBehavior'
  | 'keyboardBlurBehavior'
> & {
  ref?: Ref<BottomSheetModalHandle>;
  title?: string;
  /** The name that screen readers announce, for a sheet without `title`. */
  label?: string;
  showCloseButton?: boolean;
  /** Uses the background colour of cards instead of the one for floating panels. */
  backgroundWhite?: boolean;
  backgroundColor?: string;
  contentContainerStyle?: StyleProp<ViewStyle>;
  androidKeyboardInputMode?: SheetProps['android_keyboardInputMode'];
  /**
   * Called instead of closing the sheet when the user goes back, presses Escape or taps the
   * backdrop. Also disables closing by a drag, but the close button still closes the sheet.
   */
  onLeave?: () => void;
  /** Pass a function to create no content before the sheet opens for the first time. */
  children?: ReactNode | (() => ReactNode);
};

const HALF_SCREEN = ['50%'];
const HANDLE_HEIGHT = 24;
/**
 * The library's default on Android. In browsers its default is a spring of about a second, and
 * everything that waits for `dismiss()` would wait that long.
 */
const SLIDE_ANIMATION = { duration: 250, easing: Easing.out(Easing.exp) };

/**
 * A bottom sheet. Open it with `ref.current.present()`. Use the lists and inputs of `sheet-parts`
 * inside it. The sheet is rendered in a portal of the nearest `BottomSheetModalProvider`, so its
 * content sees the contexts of that provider and not those of its screen.
 */
export function BottomSheetModal({
  ref,
  title,
  label = title || '弹窗',
  showCloseButton = true,
  enableDynamicSizing = true,
  snapPoints = HALF_SCREEN,
  backgroundWhite = false,
  backgroundColor,
  contentContainerStyle,
  keyboardBehavior = 'interactive',
  keyboardBlurBehavior = 'restore',
  // The app is edge-to-edge, so the keyboard never resizes the window.
  androidKeyboardInputMode = 'adjustPan',
  onDismiss,
  onLeave,
  children,
  ...sheetProps
}: BottomSheetModalProps) {
  const colors = useColors();
  const sheetRef = useRef<Sheet>(null);
  const initialFocus = useRef<View & Text>(null);
  // The sheet is closing, or closed but still mounted.
  const [isClosing, setClosing] = useState(false);
  // Screens have many sheets, and most of them are never opened. Render nothing before the first
  // `present()`.
  const [hasOpened, setOpened] = useState(false);
  const isOpen = useRef(false);
  const dismissResolvers = useRef<(() => void)[]>([]);
  const resolveDismissals = () =>
    dismissResolvers.current.splice(0).forEach((resolve) => resolve());
  // The library can't dismiss a sheet that hasn't slid in yet: it would stay, often invisible.
  const hasSlidIn = useRef(false);
  const present = () => {
    isOpen.current = true;
    // Replaces a `dismiss()` that is still waiting.
    if (!hasSlidIn.current) resolveDismissals();
    setClosing(false);
    // The backdrop reacts to taps before the sheet slides in: a double tap would close the sheet.
    blockSecondTap();
    if (hasOpened) sheetRef.current?.present();
    else setOpened(true);
  };
  useEffect(() => {
    if (hasOpened && isOpen.current) sheetRef.current?.present();
  }, [hasOpened]);
  const dismiss = () =>
    new Promise<void>((resolve) => {
      if (!sheetRef.current) isOpen.current = false;
      if (!isOpen.current) return resolve();
      dismissResolvers.current.push(resolve);
      if (hasSlidIn.current) sheetRef.current?.dismiss();
    });
  useImperativeHandle(ref, () => ({ present, dismiss }));

  const name = useId();
  const { removePortal } = usePortal(useBottomSheetModalInternal().hostName);
  const [closeCount, setCloseCount] = useState(0);
  // If the sheet re-renders while it is being dismissed, @gorhom/portal adds the closed sheet
  // again. It is invisible, but it still handles the back button and blocks the next `present()`.
  useEffect(() => {
    if (closeCount > 0 && !isOpen.current) removePortal(name);
  });

  if (!hasOpened) return null;

  const contentColor = backgroundColor ?? (backgroundWhite ? colors.bg_container : undefined);
  const surface = contentColor ?? colors.bg_float;
  const Frame = enableDynamicSizing ? DynamicFrame : FixedFrame;
  const content = (
    <>
      {!isClosing && (
        <CloseHandlers
          initialFocus={initialFocus}
          onLeave={onLeave}
          onClose={() => setClosing(true)}
        />
      )}
      {!title && <ScreenReaderStart ref={initialFocus} label={label} />}
      {(!!title || showCloseButton) && (
        <View style={[styles.header, showCloseButton && styles.headerWithButton]}>
          {!!title && (
            <ThemedText ref={initialFocus} accessible role="heading" style={styles.title}>
              {title}
            </ThemedText>
          )}
          {showCloseButton && (
            <Touchable
              accessibilityRole="button"
              accessibilityLabel="关闭"
              hitSlop={8}
              onPress={() => {
                Keyboard.dismiss();
                void dismiss();
              }}
              style={[styles.close, { backgroundColor: surface }]}
            >
              <IconSymbol name="xmark" size={18} color={colors.text_third} />
            </Touchable>
          )}
        </View>
      )}
      {typeof children === 'function' ? children() : children}
    </>
  );

  return (
    <Sheet
      {...sheetProps}
      ref={sheetRef}
      name={name}
      // By default the library makes the whole sheet a single accessibility element, with the role
      // "adjustable" and an English label.
      accessible={false}
      accessibilityRole={null}
      accessibilityLabel={null}
      // Opens on top of other sheets, without closing or minimizing them.
      stackBehavior="push"
      enableDynamicSizing={enableDynamicSizing}
      snapPoints={enableDynamicSizing ? undefined : snapPoints}
      keyboardBehavior={keyboardBehavior}
      keyboardBlurBehavior={keyboardBlurBehavior}
      android_keyboardInputMode={androidKeyboardInputMode}
      backgroundStyle={{ backgroundColor: surface }}
      handleIndicatorStyle={{ backgroundColor: colors.border_secondary }}
      enablePanDownToClose={!onLeave}
      backdropComponent={Backdrop}
      backgroundComponent={Surface}
      handleComponent={Handle}
      containerComponent={Layer}
      containerStyle={CLIPPED}
      animationConfigs={SLIDE_ANIMATION}
      gestureEventsHandlersHook={useSheetDrag}
      onDismiss={() => {
        isOpen.current = false;
        hasSlidIn.current = false;
        setCloseCount((count) => count + 1);
        onDismiss?.();
        resolveDismissals();
      }}
      onChange={() => {
        if (hasSlidIn.current) return;
        hasSlidIn.current = true;
        // Wait, since the user may just have closed the sheet.
        setTimeout(() => {
          if (dismissResolvers.current.length > 0) sheetRef.current?.dismiss();
        });
      }}
      onAnimate={(_from, to) => {
        if (to === -1) {
          Keyboard.dismiss();
          blockSecondTap();
        }
        setClosing(to === -1);
      }}
    >
      <Frame
        label={label}
        style={[
          styles.content,
          contentContainerStyle,
          contentColor ? { backgroundColor: contentColor } : undefined,
        ]}
      >
        {content}
      </Frame>
    </Sheet>
  );
}

type FrameProps = { label: string; style: StyleProp<ViewStyle>; children: ReactNode };

/** A style that pads by the bottom inset, except while the keyboard pushes the sheet up. */
function useBottomInsetStyle() {
  const { bottom } = useSafeAreaInsets();
  const { animatedKeyboardState: keyboard } = useBottomSheetInternal();
  return useAnimatedStyle(() => ({
    paddingBottom: keyboard.get().status === KEYBOARD_STATUS.SHOWN ? 0 : bottom,
  }));
}

/** The content of a sheet with snap points: fills the sheet down to the bottom inset. */
function FixedFrame({ label, style, children }: FrameProps) {
  const bottomInsetStyle = useBottomInsetStyle();
  return (
    <Animated.View style={[styles.fixed, bottomInsetStyle]}>
      <View role="dialog" aria-label={label} style={[styles.fixed, style]}>
        {children}
      </View>
    </Animated.View>
  );
}

/**
 * The content of a sheet with dynamic sizing: as high as it needs, at most up to the status bar.
 * Put content that may be higher into a `SheetScrollView`.
 */
function DynamicFrame({ label, style, children }: FrameProps) {
  const { top } = useSafeAreaInsets();
  const bottomInsetStyle = useBottomInsetStyle();
  const { height: windowHeight } = useWindowDimensions();
  const { animatedLayoutState: layout, animatedKeyboardState: keyboard } = useBottomSheetInternal();
  const height = useSharedValue(0);
  // The library's scroll views report their own content as the sheet's height, without the elements
  // around them.
  useAnimatedReaction(
    () => [height.get(), layout.get().contentHeight] as const,
    ([frameHeight, reportedHeight]) => {
      if (frameHeight === 0 || frameHeight === reportedHeight) return;
      layout.modify((state) => {
        'worklet';
        state.contentHeight = frameHeight;
        return state;
      });
    },
  );
  const maxHeight = windowHeight - top - HANDLE_HEIGHT;
  // Shrink while the keyboard is open, so that the user can still scroll to everything.
  const maxHeightStyle = useAnimatedStyle(() => {
    const { status, heightWithinContainer } = keyboard.get();
    const covered = status === KEYBOARD_STATUS.SHOWN ? heightWithinContainer : 0;
    return { maxHeight: maxHeight - covered };
  });
  return (
    <Animated.View
      onLayout={({ nativeEvent }) => height.set(nativeEvent.layout.height)}
      style={[styles.growing, bottomInsetStyle, maxHeightStyle]}
    >
      <View role="dialog" aria-label={label} style={[styles.shrinking, style]}>
        {children}
      </View>
    </Animated.View>
  );
}

// These replace the library's own backdrop, background and handle, which have English labels, and
// partly the role "adjustable" although they can't be adjusted.

/** Dims the page behind the sheet. A tap on the backdrop does the same as going back. */
function Backdrop({ animatedIndex }: BottomSheetBackdropProps) {
  const layer = use(LayerContext);
  const dimming = useAnimatedStyle(() => {
    const index = animatedIndex.get();
    return {
      opacity: interpolate(index, [-1, 0], [0, 0.5], 'clamp'),
      // A closed sheet may stay mounted, and its backdrop must not block the page.
      display: index > -1 ? 'flex' : 'none',
    };
  });
  return (
    <Animated.View style={[styles.backdrop, dimming]}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel="关闭"
        onPress={layer && blockingSecondTap(layer.leave)}
        style={StyleSheet.absoluteFill}
      />
    </Animated.View>
  );
}

function Surface({ style }: BottomSheetBackgroundProps) {
  return <View style={[styles.surface, style]} />;
}

function Handle(props: BottomSheetHandleProps) {
  return (
    <BottomSheetHandle
      {...props}
      accessible={false}
      accessibilityRole={null}
      accessibilityLabel={null}
      accessibilityHint={null}
    />
  );
}

interface LayerParts {
  view: RefObject<View | null>;
  sheet: { hostName: string };
  /** Does the same as going back. */
  leave: () => void;
  setLeave: (leave: () => void) => void;
}

const LayerContext = createContext<LayerParts | null>(null);

/** The common parent of a sheet and its backdrop. */
function Layer({ children }: { children?: ReactNode }) {
  const view = useRef<View>(null);
  const { hostName } = useBottomSheetModalInternal();
  const [sheet] = useState({ hostName });
  const isLower = useHasSheetAbove(sheet);
  const isHiddenByLogin = useIsHiddenByLogin();
  const leaveRef = useRef<() => void>(null);
  const leave = () => leaveRef.current?.();
  const setLeave = (next: () => void) => {
    leaveRef.current = next;
  };
  return (
    <LayerContext value={{ view, sheet, leave, setLeave }}>
      <View
        ref={view}
        {...hiddenFromScreenReaderIf(isLower || isHiddenByLogin)}
        style={[styles.layer, isHiddenByLogin && HIDDEN_IN_PLACE]}
      >
        {children}
      </View>
    </LayerContext>
  );
}

interface CloseHandlersProps {
  /** Gets the screen reader's focus when the sheet opens. */
  initialFocus: RefObject<View | null>;
  onLeave?: () => void;
  onClose: () => void;
}

/**
 * Closes the sheet, or calls `onLeave`, on the back button and the Escape key. While this component
 * is mounted, keyboard focus and screen readers stay inside the sheet.
 */
function CloseHandlers({ initialFocus, onLeave, onClose }: CloseHandlersProps) {
  const { close } = useBottomSheet();
  const layer = use(LayerContext);
  const slideOut = () => {
    // Before the animation ends: another press of the back button is meant for the page.
    onClose();
    close();
  };
  const leave = useEffectEvent(onLeave ?? slideOut);
  useBackButton(true, onLeave ?? slideOut, slideOut);
  const isHiddenByLogin = useIsHiddenByLogin();
  useEffect(() => {
    layer?.setLeave(() => leave());
    if (isHiddenByLogin) return;
    return trapFocus(layer?.view.current ?? null, () => leave(), initialFocus.current);
  }, [layer, initialFocus, isHiddenByLogin]);
  const sheet = layer?.sheet;
  useEffect(
    () => (sheet && !isHiddenByLogin ? registerOpenSheet(sheet) : undefined),
    [sheet, isHiddenByLogin],
  );
  return null;
}

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, pointerEvents: 'box-none' },
  backdrop: { ...StyleSheet.absoluteFill, backgroundColor: 'black' },
  surface: { borderRadius: 15, pointerEvents: 'none' },
  fixed: { flex: 1 },
  growing: { position: 'absolute', top: 0, left: 0, right: 0 },
  shrinking: { flexShrink: 1 },
  content: { paddingHorizontal: 16, paddingBottom: 32 },
  header: { alignItems: 'center', justifyContent: 'center', marginBottom: 16 },
  headerWithButton: { minHeight: 28, paddingHorizontal: 36 },
  title: { fontWeight: '600', textAlign: 'center' },
  close: {
    position: 'absolute',
    right: 0,
    width: 28,
    height: 28,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 14,
  },
});
