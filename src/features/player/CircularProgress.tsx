import Svg, { Circle } from 'react-native-svg';

interface CircularProgressProps {
  size: number;
  strokeWidth: number;
  /** From 0 to 1. */
  progress: number;
  progressColor?: string;
  trackColor?: string;
}

/** A ring that fills clockwise from the top. */
export function CircularProgress({
  size,
  strokeWidth,
  progress,
  progressColor = '#fff',
  trackColor = 'rgba(255, 255, 255, 0.3)',
}: CircularProgressProps) {
  const centre = size / 2;
  const radius = (size - strokeWidth) / 2;
  const circumference = 2 * Math.PI * radius;
  const clampedProgress = Math.min(1, Math.max(0, progress));
  const ringProps = { cx: centre, cy: centre, r: radius, strokeWidth, fill: 'none' };
  return (
    <Svg width={size} height={size}>
      <Circle {...ringProps} stroke={trackColor} />
      {/* At 0 the round line cap would still show a dot. */}
      {clampedProgress > 0 && (
        <Circle
          {...ringProps}
          stroke={progressColor}
          strokeLinecap="round"
          strokeDasharray={circumference}
          strokeDashoffset={circumference * (1 - clampedProgress)}
          transform={`rotate(-90 ${centre} ${centre})`}
        />
      )}
    </Svg>
  );
}
