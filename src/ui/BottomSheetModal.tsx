import {
  BottomSheetBackdrop,
  BottomSheetModal as Sheet,
  BottomSheetView,
  useBottomSheet,
  type BottomSheetBackdropProps,
  type BottomSheetModalProps as SheetProps,
} from '@gorhom/bottom-sheet';
import { useEffect, useImperativeHandle, useRef, type ReactNode, type Ref } from 'react';
import {
  Keyboard,
  Pressable,
  StyleSheet,
  View,
  type StyleProp,
  type ViewStyle,
} from 'react-native';

import { onBackButton } from '@/platform/back-button';

import { IconSymbol } from './IconSymbol';
import { useColors } from './theme';
import { ThemedText } from './ThemedText';

export type BottomSheetModalHandle = { present: () => void; dismiss: () => void };

type BottomSheetModalProps = Pick<
  SheetProps,
  | 'enableDynamicSizing'
  | 'snapPoints'
  | 'enableOverDrag'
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
  children?: ReactNode;
};

const HALF_SCREEN = ['50%'];

/** A panel over the lower edge of the app; its caller opens it with the ref's `present`. */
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
  androidKeyboardInputMode = 'adjustResize',
  children,
  ...sheetProps
}: BottomSheetModalProps) {
  const colors = useColors();
  const sheetRef = useRef<Sheet>(null);
  const dismiss = () => sheetRef.current?.dismiss();
  useImperativeHandle(ref, () => ({ present: () => sheetRef.current?.present(), dismiss }));

  const contentColor = backgroundColor ?? (backgroundWhite ? colors.bg_container : undefined);
  const surface = contentColor ?? colors.bg_float;
  // One flat style: the sheet's own view drops what follows the second entry of a list.
  const contentStyle = StyleSheet.flatten([
    styles.content,
    contentContainerStyle,
    contentColor ? { backgroundColor: contentColor } : undefined,
  ]);
  const content = (
    <>
      <CloseOnBackButton />
      {(!!title || showCloseButton) && (
        <View style={[styles.header, showCloseButton && styles.headerWithButton]}>
          {!!title && <ThemedText style={styles.title}>{title}</ThemedText>}
          {showCloseButton && (
            <Pressable
              accessibilityRole="button"
              accessibilityLabel="关闭"
              hitSlop={8}
              onPress={() => {
                Keyboard.dismiss();
                dismiss();
              }}
              style={({ pressed }) => [
                styles.close,
                { backgroundColor: surface },
                pressed && styles.pressed,
              ]}
            >
              <IconSymbol name="xmark" size={18} color={colors.text_third} />
            </Pressable>
          )}
        </View>
      )}
      {children}
    </>
  );

  return (
    <Sheet
      {...sheetProps}
      ref={sheetRef}
      // Else a screen reader takes the whole sheet for one element.
      accessible={false}
      enableDynamicSizing={enableDynamicSizing}
      snapPoints={enableDynamicSizing ? undefined : snapPoints}
      keyboardBehavior={keyboardBehavior}
      keyboardBlurBehavior={keyboardBlurBehavior}
      android_keyboardInputMode={androidKeyboardInputMode}
      backgroundStyle={{ backgroundColor: surface }}
      handleIndicatorStyle={{ backgroundColor: colors.border_secondary }}
      backdropComponent={Backdrop}
      onAnimate={(_from, to) => {
        if (to === -1) Keyboard.dismiss();
      }}
    >
      {enableDynamicSizing ? (
        <BottomSheetView style={contentStyle}>{content}</BottomSheetView>
      ) : (
        <View style={[styles.fill, contentStyle]}>{content}</View>
      )}
    </Sheet>
  );
}

function Backdrop(props: BottomSheetBackdropProps) {
  return (
    <BottomSheetBackdrop
      {...props}
      opacity={0.5}
      appearsOnIndex={0}
      disappearsOnIndex={-1}
      accessibilityLabel="关闭"
      accessibilityHint=""
    />
  );
}

function CloseOnBackButton() {
  const { animatedIndex, close } = useBottomSheet();
  useEffect(
    () =>
      onBackButton(() => {
        if (animatedIndex.get() < 0) return false;
        close();
        return true;
      }),
    [animatedIndex, close],
  );
  return null;
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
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
  pressed: { opacity: 0.7 },
});
