import type { BodyCommand } from './protocol';

/** Brings the content of one pane into the page. */
export interface PaneFeed {
  /** Asks the server, unless what it gives has come or is on its way. */
  start(): void;
  /** Forgets what didn't come, or not all of it, so that it can be asked for once more. */
  giveUp(): void;
  /** Gives a page that starts afresh all that has come so far. */
  resend(): void;
  /** Drops whatever is still to come. */
  stop(): void;
}

export type SendCommand = (command: BodyCommand) => void;

/** How far a pane's stream is. One that broke off keeps what it brought until the reader asks again. */
export type StreamState = 'idle' | 'running' | 'broken' | 'done';
