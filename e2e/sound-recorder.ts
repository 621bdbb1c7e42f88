import type { Page } from '@playwright/test';

/** Less than this is silence, from 0 to 1. */
const SILENCE = 0.003;

/** What a page has played. Times are seconds on the clock of its sound. */
export interface Recording {
  now: number;
  /** How loud each short stretch was at most. */
  loudness: { time: number; peak: number }[];
  /** When something was clicked. */
  clicks: number[];
  /** When the element began or went on to play. */
  starts: number[];
}

declare global {
  interface Window {
    soundRecording: () => Recording;
    recordedAudio: HTMLAudioElement;
  }
}

/** Records all that the page's audio element plays. */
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
        // Sound of another site can't be heard by a page otherwise.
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

/** When something was first heard after that time. */
export const firstSound = ({ loudness }: Recording, after: number) =>
  loudness.find(({ time, peak }) => time >= after && peak > SILENCE)?.time;

/** How long it was silent at most between two sounds after that time. */
export function longestSilence({ loudness }: Recording, after: number): number {
  const sounds = loudness.filter(({ time, peak }) => time >= after && peak > SILENCE);
  const silences = sounds.slice(1).map(({ time }, index) => time - (sounds[index]?.time ?? time));
  return Math.max(0, ...silences);
}
