import type { BodyCommand } from './protocol';

/** Requests the content of one tab and sends it to the page. */
export interface PaneFeed {
  /** Requests the content, unless it is loading or has already arrived, at least in part. */
  start(): void;
  /** Discards failed or incomplete content and requests it again. */
  retry(): void;
  /** Sends all content received so far once more, for example after the page has reloaded. */
  resend(): void;
  stop(): void;
}

export type SendCommand = (command: BodyCommand) => void;

/**
 * The state of a tab's stream. If it is "broken", its partial content stays until the user retries.
 */
export type StreamState = 'idle' | 'running' | 'broken' | 'done';
