const two = (value: number) => String(value).padStart(2, '0');

/** A position in a track, in minutes and seconds: "75:05". */
export const formatClock = (seconds: number) =>
  `${Math.floor(seconds / 60)}:${two(Math.floor(seconds % 60))}`;

/** A track's duration, with hours if there are any: "05:09", "1:15:05". */
export function formatDuration(seconds: number): string {
  if (!Number.isFinite(seconds) || seconds < 0) return '00:00';
  const whole = Math.floor(seconds);
  const hours = Math.floor(whole / 3600);
  const rest = `${two(Math.floor(whole / 60) % 60)}:${two(whole % 60)}`;
  return hours > 0 ? `${hours}:${rest}` : rest;
}
