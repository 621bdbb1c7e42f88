import type { ReactNode } from 'react';
import { type LayoutChangeEvent, StyleSheet, View } from 'react-native';
import type { EdgeInsets } from 'react-native-safe-area-context';

import { IconSymbol, type IconSymbolName } from '@/ui/IconSymbol';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

import { SeekBar, type SeekCallbacks } from './SeekBar';
import { SpeedControl } from './SpeedControl';

interface AudioControlsProps extends SeekCallbacks {
  /** "queue" adds buttons for the previous and the next track. */
  mode?: 'single' | 'queue';
  /** In seconds, like all times here. */
  currentTime: number;
  totalDuration: number;
  isDragging: boolean;
  /** The time under the finger, shown during a drag. */
  dragTime: number;
  isPlaying: boolean;
  playbackRate: number;
  showSpeedPicker: boolean;
  speedOptions: readonly number[];
  insets: EdgeInsets;
  seekDisabled?: boolean;
  canSkipPrevious?: boolean;
  canSkipNext?: boolean;
  onProgressBarLayout: (event: LayoutChangeEvent) => void;
  onTogglePlay: () => void;
  onSkipBackward: () => void;
  onSkipForward: () => void;
  onSkipToPrevious?: () => void;
  onSkipToNext?: () => void;
  onSpeedChange: (rate: number) => void;
  onToggleSpeedPicker: () => void;
}

/** The player's controls, in white for a coloured background. */
export function AudioControls({
  mode = 'single',
  currentTime,
  totalDuration,
  isDragging,
  dragTime,
  isPlaying,
  playbackRate,
  showSpeedPicker,
  speedOptions,
  insets,
  seekDisabled = false,
  canSkipPrevious = false,
  canSkipNext = false,
  onProgressBarLayout,
  onTogglePlay,
  onSkipBackward,
  onSkipForward,
  onSkipToPrevious,
  onSkipToNext,
  onSpeedChange,
  onToggleSpeedPicker,
  ...seeking
}: AudioControlsProps) {
  const isQueue = mode === 'queue';
  const bar = (
    <SeekBar
      {...seeking}
      time={isDragging ? dragTime : currentTime}
      total={totalDuration}
      disabled={seekDisabled}
      onStep={(step) => (step > 0 ? onSkipForward() : onSkipBackward())}
      onLayout={onProgressBarLayout}
    />
  );
  const play = (
    <Touchable
      accessibilityRole="button"
      accessibilityLabel={isPlaying ? '暂停' : '播放'}
      onPress={onTogglePlay}
      style={styles.play}
    >
      <IconSymbol name={isPlaying ? 'pause.fill' : 'play.fill'} size={38} color="#1F1F1F" />
    </Touchable>
  );
  const back = { icon: 'gobackward.10', label: '后退10秒', onPress: onSkipBackward } as const;
  const forward = { icon: 'goforward.10', label: '快进10秒', onPress: onSkipForward } as const;
  // The seek bar re-renders every second. In an `if`, unlike in a ternary, the React Compiler
  // memoizes the buttons separately from the bar.
  let controls: ReactNode;
  if (isQueue) {
    controls = (
      <>
        <View style={styles.seekRow}>
          <ControlButton {...back} disabled={seekDisabled} size={28} />
          {bar}
          <ControlButton {...forward} disabled={seekDisabled} size={28} />
        </View>
        <View style={styles.transport}>
          <ControlButton
            icon="backward.end.fill"
            label="上一篇"
            size={38}
            disabled={!canSkipPrevious}
            onPress={onSkipToPrevious}
          />
          {play}
          <ControlButton
            icon="forward.end.fill"
            label="下一篇"
            size={38}
            disabled={!canSkipNext}
            onPress={onSkipToNext}
          />
        </View>
      </>
    );
  } else {
    controls = (
      <>
        <View style={styles.singleBar}>{bar}</View>
        <View style={styles.transport}>
          <ControlButton {...back} disabled={seekDisabled} size={32} withCaption />
          {play}
          <ControlButton {...forward} disabled={seekDisabled} size={32} withCaption />
        </View>
      </>
    );
  }

  return (
    <View style={[styles.panel, { paddingBottom: insets.bottom + 16 }]}>
      {controls}
      <SpeedControl
        label={isQueue ? '播放倍速：' : '播放倍速: '}
        rate={playbackRate}
        options={speedOptions}
        isOpen={showSpeedPicker}
        onToggle={onToggleSpeedPicker}
        onChange={onSpeedChange}
      />
    </View>
  );
}

interface ControlButtonProps {
  icon: IconSymbolName;
  label: string;
  size: number;
  withCaption?: boolean;
  disabled: boolean;
  onPress?: () => void;
}

function ControlButton({
  icon,
  label,
  size,
  withCaption = false,
  disabled,
  onPress,
}: ControlButtonProps) {
  return (
    <Touchable
      accessibilityRole="button"
      accessibilityLabel={label}
      disabled={disabled}
      onPress={onPress}
      style={[styles.control, withCaption && styles.captioned, disabled && styles.disabled]}
    >
      <IconSymbol name={icon} size={size} color="white" />
      {withCaption && <ThemedText style={styles.caption}>{label}</ThemedText>}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  panel: { gap: 12, paddingTop: 8, paddingHorizontal: 16 },
  seekRow: { flexDirection: 'row', alignItems: 'flex-start', gap: 8 },
  singleBar: { flexDirection: 'row', paddingHorizontal: 8 },
  transport: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 32 },
  play: {
    width: 64,
    height: 64,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 32,
    backgroundColor: 'white',
  },
  control: { minWidth: 44, minHeight: 44, alignItems: 'center', justifyContent: 'center' },
  captioned: { width: 72 },
  disabled: { opacity: 0.4 },
  caption: { color: 'white', fontSize: 12, lineHeight: 18 },
});
