import type { Page } from '@playwright/test';

/** A lower peak counts as silence. Peaks are from 0 to 1. */
const SILENCE = 0.003;

/** What a page has played. Times are in seconds of the page's audio clock. */
export interface Recording {
  now: number;
  /** The highest peak of each short interval. */
  loudness: { time: number; peak: number }[];
  clicks: number[];
  /** The times at which the audio element started or resumed playback. */
  starts: number[];
}

declare global {
  interface Window {
    soundRecording: () => Recording;
    recordedAudio: HTMLAudioElement;
  }
}

/** Records everything that the page's audio element plays. */
export const recordSound = (page: Page) =>
  page.addInitScript(() => {
    if (window !== window.top) return;
    const context = new AudioContext();
    const clicks: number[] = [];
    const starts: number[] = [];
    const loudness: Recording['loudness'] = [];
    const processor = `registerProcessor('recorder', class extends AudioWorkletProcessor {
      process([[samples = []]]) {
        const peak = samples.reduce((most, sample) => Math.max(most, Math.abs(sample)), 0);
        this.port.postMessage({ time: currentTime, peak });
        return true;
      }
    })`;
    const recorder = context.audioWorklet
      .addModule(URL.createObjectURL(new Blob([processor], { type: 'text/javascript' })))
      .then(() => {
        const node = new AudioWorkletNode(context, 'recorder');
        node.port.onmessage = ({ data }) => loudness.push(data);
        node.connect(context.destination);
        return node;
      });
    document.addEventListener('click', () => clicks.push(context.currentTime), true);
    window.Audio = class extends Audio {
      constructor() {
        super();
        // Otherwise the browser mutes audio from another origin in the recording.
        this.crossOrigin = 'anonymous';
        void recorder.then((node) => context.createMediaElementSource(this).connect(node));
        this.addEventListener('play', () => void context.resume());
        this.addEventListener('playing', () => starts.push(context.currentTime));
        window.recordedAudio = this;
      }
    };
    window.soundRecording = () => ({ now: context.currentTime, loudness, clicks, starts });
  });

export const recordingOf = (page: Page): Promise<Recording> =>
  page.evaluate(() => window.soundRecording());

/** The time of the first sound after `after`. */
export const firstSound = ({ loudness }: Recording, after: number) =>
  loudness.find(({ time, peak }) => time >= after && peak > SILENCE)?.time;

/** The longest silence between two sounds after `after`, in seconds. */
export function longestSilence({ loudness }: Recording, after: number): number {
  const sounds = loudness.filter(({ time, peak }) => time >= after && peak > SILENCE);
  const silences = sounds.slice(1).map(({ time }, index) => time - (sounds[index]?.time ?? time));
  return Math.max(0, ...silences);
}
