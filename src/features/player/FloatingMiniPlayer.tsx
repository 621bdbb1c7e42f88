import { BlurView } from 'expo-blur';
import { usePathname, useRouter } from 'expo-router';
import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';
import Animated, { useAnimatedStyle, withSpring } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { DragArea } from '@/platform/scrolling/drag-area';
import { useFloatingDrag } from '@/platform/scrolling/floating-drag';
import { playerService, usePlayerStore } from '@/shell/player/player';
import { hiddenFromScreenReaderIf, useIsCoveredBySheet } from '@/ui/CoveredBySheets';
import { blockingSecondTap } from '@/ui/DoubleTapGuard';
import { IconSymbol, type IconSymbolName } from '@/ui/IconSymbol';
import { useColors, useTheme } from '@/ui/theme';
import { Touchable } from '@/ui/Touchable';

import { CircularProgress } from './CircularProgress';
import { logPlayerFailure } from './log-player-failure';
import {
  HEIGHT,
  initialSnapPosition,
  type SnapPosition,
  snapPositionAt,
  topLeftOf,
  WIDTH,
} from './mini-player-position';
import { TrackPicture } from './TrackPicture';

const RING_SIZE = 32;
/** `Animated.spring` with friction 7 and the default tension, converted to Reanimated's units. */
const SNAP_SPRING = { damping: 22, stiffness: 230, mass: 1 };
const HIDDEN_AT = ['/player', '/login'];

/** Floats over the app while a track is loaded. The position that the user chooses is stored. */
export function FloatingMiniPlayer() {
  const pathname = usePathname();
  const isVisible = usePlayerStore((state) => state.miniBarVisible && !!state.currentTrack);
  const storedPosition = usePlayerStore((state) => state.miniBarPosition);
  const [initialPosition, setInitialPosition] = useState(storedPosition);
  const [snapPosition, setSnapPosition] = useState<SnapPosition>();
  // Clearing the queue resets the stored position to -1. Until the app restarts, the mini player
  // still appears at its last position.
  if (storedPosition.x >= 0 && storedPosition !== initialPosition)
    setInitialPosition(storedPosition);
  if (!isVisible || HIDDEN_AT.includes(pathname)) return null;
  return (
    <Capsule
      initialPosition={initialPosition}
      snapPosition={snapPosition}
      onSnap={setSnapPosition}
    />
  );
}

interface CapsuleProps {
  /** In points from the window's top left corner. Negative if no earlier position is known. */
  initialPosition: { x: number; y: number };
  /** Undefined until the user first moves the mini player after a start of the app. */
  snapPosition?: SnapPosition;
  onSnap: (snapPosition: SnapPosition) => void;
}

function Capsule({ initialPosition, snapPosition, onSnap }: CapsuleProps) {
  const { colorScheme } = useTheme();
  const colors = useColors();
  const router = useRouter();
  const { width, height } = useWindowDimensions();
  const { top, bottom } = useSafeAreaInsets();
  const safeWindow = { width, height, top, bottom };
  const [initialSnap] = useState(() => initialSnapPosition(initialPosition, safeWindow));
  const corner = topLeftOf(snapPosition ?? initialSnap, safeWindow);
  const { x, y, drag } = useFloatingDrag(corner, handleDrop);

  /** Keeps the mini player inside the window when the window's size changes. */
  const moveIntoWindow = useEffectEvent(() => {
    x.set(corner.x);
    y.set(corner.y);
  });
  useEffect(() => moveIntoWindow(), [width, height, top, bottom]);

  function handleDrop(droppedX: number, droppedY: number) {
    const snapped = snapPositionAt(droppedX, droppedY, safeWindow);
    const target = topLeftOf(snapped, safeWindow);
    x.set(withSpring(target.x, SNAP_SPRING));
    y.set(withSpring(target.y, SNAP_SPRING));
    onSnap({ ...snapped, top: target.y });
    usePlayerStore.getState().setMiniBarPosition(target.x, target.y);
  }
  const positionStyle = useAnimatedStyle(() => ({
    transform: [{ translateX: x.get() }, { translateY: y.get() }],
  }));

  return (
    <Animated.View
      {...hiddenFromScreenReaderIf(useIsCoveredBySheet())}
      style={[styles.container, positionStyle]}
    >
      <DragArea>
        <GestureDetector gesture={drag} touchAction="none">
          <View collapsable={false} style={styles.shadow}>
            <BlurView
              tint={colorScheme === 'dark' ? 'dark' : 'light'}
              intensity={80}
              style={[styles.capsule, { borderColor: colors.border_secondary }]}
            >
              {/* On Android, expo-blur only tints and doesn't blur. Without this layer, the screen
                  behind the mini player would be too visible. */}
              <View style={[styles.veil, { backgroundColor: colors.bg_container }]} />
              <Touchable
                accessibilityRole="button"
                accessibilityLabel="打开播放器"
                onPress={() => router.navigate('/(player)/player')}
                style={styles.opener}
              >
                <Progress />
              </Touchable>
              <PlayButton />
              <CapsuleButton
                icon="xmark"
                label="关闭播放器"
                onPress={blockingSecondTap(() => logPlayerFailure(playerService.clearQueue()))}
              />
            </BlurView>
          </View>
        </GestureDetector>
      </DragArea>
    </Animated.View>
  );
}

function Progress() {
  const colors = useColors();
  const track = usePlayerStore(({ currentTrack }) => currentTrack);
  // Rounded to visible steps, because the position changes several times a second.
  const progress = usePlayerStore(({ position, duration }) =>
    duration > 0 ? Math.round((200 * position) / duration) / 200 : 0,
  );
  return (
    <View>
      <CircularProgress
        size={RING_SIZE}
        strokeWidth={2}
        progress={progress}
        progressColor={colors.brand_color_6}
        trackColor={colors.border_secondary}
      />
      {track && <TrackPicture track={track} iconSize={14} style={styles.picture} />}
    </View>
  );
}

function PlayButton() {
  const isPlaying = usePlayerStore(({ playbackState }) => playbackState === 'playing');
  return (
    <CapsuleButton
      icon={isPlaying ? 'pause.fill' : 'play.fill'}
      label={isPlaying ? '暂停' : '播放'}
      onPress={() => logPlayerFailure(isPlaying ? playerService.pause() : playerService.resume())}
    />
  );
}

interface CapsuleButtonProps {
  icon: IconSymbolName;
  label: string;
  onPress: () => void;
}

function CapsuleButton({ icon, label, onPress }: CapsuleButtonProps) {
  const colors = useColors();
  return (
    <Touchable
      accessibilityRole="button"
      accessibilityLabel={label}
      hitSlop={10}
      onPress={onPress}
      style={styles.button}
    >
      <IconSymbol name={icon} size={22} color={colors.text_first} />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  container: { position: 'absolute', top: 0, left: 0, width: WIDTH, height: HEIGHT },
  shadow: { borderRadius: HEIGHT / 2, boxShadow: '0 2px 12px rgba(0, 0, 0, 0.2)' },
  capsule: {
    flexDirection: 'row',
    alignItems: 'center',
    width: WIDTH,
    height: HEIGHT,
    borderWidth: StyleSheet.hairlineWidth,
    borderRadius: HEIGHT / 2,
    overflow: 'hidden',
  },
  veil: { ...StyleSheet.absoluteFill, opacity: 0.7 },
  opener: { flex: 1, height: HEIGHT, justifyContent: 'center', paddingLeft: 4 },
  picture: {
    position: 'absolute',
    top: 4,
    left: 4,
    width: RING_SIZE - 8,
    height: RING_SIZE - 8,
    borderRadius: RING_SIZE / 2 - 4,
  },
  button: { width: 37, height: HEIGHT, alignItems: 'center', justifyContent: 'center' },
});
