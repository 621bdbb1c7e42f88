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

import { holdModalScreen, OUT_OF_SIGHT, UNSCROLLED } from '@/platform/navigation/modal-screen';

import { coverPages, hiddenIf, useIsLowerSheet } from './BeneathSheets';
import { IconSymbol } from './IconSymbol';
import { useIsAside } from './layers';
import { ReaderStart } from './ReaderStart';
import { afterRemoval, shieldPage } from './TapShield';
import { useColors } from './theme';
import { ThemedText } from './ThemedText';
import { Touchable } from './Touchable';
import { useBackButton } from './use-back-button';

export type BottomSheetModalHandle = {
  present: () => void;
  /** Wait for it before something else opens, which would stand on the sheet's last moments. */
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
  showCloseButton?: boolean;
  /** The surface of cards in place of the floating one. */
  backgroundWhite?: boolean;
  backgroundColor?: string;
  contentContainerStyle?: StyleProp<ViewStyle>;
  androidKeyboardInputMode?: SheetProps['android_keyboardInputMode'];
  /**
   * Called in place of closing when the reader goes back, presses Escape or taps beside the sheet,
   * which can't be dragged away then either.
   */
  onLeave?: () => void;
  /** Given by a function, it isn't even made before the sheet has been opened. */
  children?: ReactNode | (() => ReactNode);
};

const HALF_SCREEN = ['50%'];
const HANDLE_HEIGHT = 24;
/** What a screen reader calls a sheet without a title. */
const UNTITLED = '弹窗';
/** As on a phone. By itself a browser takes a second, and so long waits what follows the sheet. */
const SLIDE = { duration: 250, easing: Easing.out(Easing.exp) };

/**
 * A panel over the lower edge of the app; its caller opens it with the ref's `present`. Lists and
 * inputs inside it are those of `sheet-parts`. It is drawn next to the app's stack of screens, so
 * its content sees the contexts of the root, not those of the screen that it stands in.
 */
export function BottomSheetModal({
  ref,
  title,
  showCloseButton = true,
  enableDynamicSizing = true,
  snapPoints = HALF_SCREEN,
  backgroundWhite = false,
  backgroundColor,
  contentContainerStyle,
  keyboardBehavior = 'interactive',
  keyboardBlurBehavior = 'restore',
  // The window is drawn edge to edge, so the keyboard never resizes it.
  androidKeyboardInputMode = 'adjustPan',
  onDismiss,
  onLeave,
  children,
  ...sheetProps
}: BottomSheetModalProps) {
  const colors = useColors();
  const sheetRef = useRef<Sheet>(null);
  const start = useRef<View & Text>(null);
  // On its way out, or closed but kept for the next time.
  const [resting, setResting] = useState(false);
  // Screens have many sheets, and most are never opened: until then they cost nothing.
  const [hasOpened, setOpened] = useState(false);
  const isOpen = useRef(false);
  const waiting = useRef<(() => void)[]>([]);
  const present = () => {
    isOpen.current = true;
    setResting(false);
    // Its backdrop takes taps before it has begun to slide in.
    shieldPage();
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
      waiting.current.push(resolve);
      sheetRef.current?.dismiss();
    });
  useImperativeHandle(ref, () => ({ present, dismiss }));

  const name = useId();
  const { removePortal } = usePortal(useBottomSheetModalInternal().hostName);
  const [closings, setClosings] = useState(0);
  // What changed in the last moment brings a sheet back that has just been taken away: out of sight,
  // but in the way of the back button and of the next opening.
  useEffect(() => {
    if (closings > 0 && !isOpen.current) removePortal(name);
  });

  if (!hasOpened) return null;

  const contentColor = backgroundColor ?? (backgroundWhite ? colors.bg_container : undefined);
  const surface = contentColor ?? colors.bg_float;
  const Frame = enableDynamicSizing ? GrowingFrame : FixedFrame;
  const content = (
    <>
      {!resting && <WayOut start={start} onLeave={onLeave} onClose={() => setResting(true)} />}
      {!title && <ReaderStart ref={start} label={UNTITLED} />}
      {(!!title || showCloseButton) && (
        <View style={[styles.header, showCloseButton && styles.headerWithButton]}>
          {!!title && (
            <ThemedText ref={start} accessible role="heading" style={styles.title}>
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
      // Else a screen reader takes the whole sheet for one element, a slider with an English name.
      accessible={false}
      accessibilityRole={null}
      accessibilityLabel={null}
      // One that opens over another leaves it where it is.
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
      containerStyle={UNSCROLLED}
      animationConfigs={SLIDE}
      onDismiss={() => {
        isOpen.current = false;
        setClosings((count) => count + 1);
        onDismiss?.();
        waiting.current.splice(0).forEach((resolve) => resolve());
      }}
      onAnimate={(_from, to) => {
        if (to === -1) {
          Keyboard.dismiss();
          shieldPage();
        }
        setResting(to === -1);
      }}
    >
      <Frame
        label={title || UNTITLED}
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

/** Keeps clear of the system's navigation bar, unless the sheet stands on the keyboard above it. */
function useBarRoom() {
  const { bottom } = useSafeAreaInsets();
  const { animatedKeyboardState: keyboard } = useBottomSheetInternal();
  return useAnimatedStyle(() => ({
    paddingBottom: keyboard.get().status === KEYBOARD_STATUS.SHOWN ? 0 : bottom,
  }));
}

/** Fills a sheet of given height, down to the system's navigation bar. */
function FixedFrame({ label, style, children }: FrameProps) {
  const barRoom = useBarRoom();
  return (
    <Animated.View style={[styles.fixed, barRoom]}>
      <View role="dialog" aria-label={label} style={[styles.fixed, style]}>
        {children}
      </View>
    </Animated.View>
  );
}

/** Makes its sheet as high as the content, or as the screen allows; then a scroller in it scrolls. */
function GrowingFrame({ label, style, children }: FrameProps) {
  const { top } = useSafeAreaInsets();
  const barRoom = useBarRoom();
  const { height: windowHeight } = useWindowDimensions();
  const { animatedLayoutState: layout, animatedKeyboardState: keyboard } = useBottomSheetInternal();
  const height = useSharedValue(0);
  // A scroller reports its own content as the sheet's, without what stands round it.
  useAnimatedReaction(
    () => [height.get(), layout.get().contentHeight] as const,
    ([own, taken]) => {
      if (own === 0 || own === taken) return;
      layout.modify((state) => {
        'worklet';
        state.contentHeight = own;
        return state;
      });
    },
  );
  const room = windowHeight - top - HANDLE_HEIGHT;
  // Above the keyboard there is less, and what doesn't fit must still be within reach.
  const roomStyle = useAnimatedStyle(() => {
    const { status, heightWithinContainer } = keyboard.get();
    const covered = status === KEYBOARD_STATUS.SHOWN ? heightWithinContainer : 0;
    return { maxHeight: room - covered };
  });
  return (
    <Animated.View
      onLayout={({ nativeEvent }) => height.set(nativeEvent.layout.height)}
      style={[styles.growing, barRoom, roomStyle]}
    >
      <View role="dialog" aria-label={label} style={[styles.shrinking, style]}>
        {children}
      </View>
    </Animated.View>
  );
}

// Parts of our own: the library's speak English, and call themselves sliders that nobody can move.

/** Dims the page; a tap on it does what going back does. */
function Backdrop({ animatedIndex }: BottomSheetBackdropProps) {
  const layer = use(LayerContext);
  const dimming = useAnimatedStyle(() => {
    const index = animatedIndex.get();
    return {
      opacity: interpolate(index, [-1, 0], [0, 0.5], 'clamp'),
      // A sheet that is kept for the next time must not take the page's taps.
      display: index > -1 ? 'flex' : 'none',
    };
  });
  return (
    <Animated.View style={[styles.backdrop, dimming]}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel="关闭"
        onPress={layer && afterRemoval(layer.leave)}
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
  /** Does what going back does. */
  leave: () => void;
  setLeave: (leave: () => void) => void;
}

const LayerContext = createContext<LayerParts | null>(null);

/** Holds a sheet and its backdrop together. */
function Layer({ children }: { children?: ReactNode }) {
  const view = useRef<View>(null);
  const { hostName } = useBottomSheetModalInternal();
  const [sheet] = useState({ hostName });
  const isLower = useIsLowerSheet(sheet);
  const isAside = useIsAside();
  const leaving = useRef<() => void>(null);
  const leave = () => leaving.current?.();
  const setLeave = (next: () => void) => {
    leaving.current = next;
  };
  return (
    <LayerContext value={{ view, sheet, leave, setLeave }}>
      <View
        ref={view}
        {...hiddenIf(isLower || isAside)}
        style={[styles.layer, isAside && OUT_OF_SIGHT]}
      >
        {children}
      </View>
    </LayerContext>
  );
}

interface WayOutProps {
  /** Where a screen reader begins. */
  start: RefObject<View | null>;
  onLeave?: () => void;
  onClose: () => void;
}

/**
 * Closes the sheet by the back button and by the Escape key, or asks whether to. As long as it is
 * there, keyboard and screen reader stay in the sheet.
 */
function WayOut({ start, onLeave, onClose }: WayOutProps) {
  const { close } = useBottomSheet();
  const layer = use(LayerContext);
  const slideOut = () => {
    // At once: the next step back is meant for the page.
    onClose();
    close();
  };
  const leave = useEffectEvent(onLeave ?? slideOut);
  useBackButton(true, onLeave ?? slideOut, slideOut);
  const isAside = useIsAside();
  useEffect(() => {
    layer?.setLeave(() => leave());
    if (isAside) return;
    return holdModalScreen(layer?.view.current ?? null, () => leave(), start.current);
  }, [layer, start, isAside]);
  const sheet = layer?.sheet;
  useEffect(() => (sheet && !isAside ? coverPages(sheet) : undefined), [sheet, isAside]);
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
