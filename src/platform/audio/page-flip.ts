const FLIP_SECONDS = 0.32;

/** The sound of a turning page, as samples from -1 to 1. */
export function createPageFlip(sampleRate: number): Float32Array<ArrayBuffer> {
  const samples = new Float32Array(Math.round(FLIP_SECONDS * sampleRate));
  let seed = 7;
  let slow = 0;
  let fast = 0;
  samples.forEach((_, i) => {
    seed = (seed * 16807) % 2147483647;
    const noise = seed / 1073741823.5 - 1;
    const part = i / samples.length;
    // The difference between two low-pass filters on noise sounds like paper. The faster filter
    // lets more through over time, which raises the pitch.
    fast += (0.25 + 0.35 * part) * (noise - fast);
    slow += 0.06 * (noise - slow);
    const swell = Math.sin(Math.PI * part) ** 2 * (0.6 + 0.4 * Math.sin(40 * part) ** 2);
    samples[i] = 0.22 * swell * (fast - slow);
  });
  return samples;
}
