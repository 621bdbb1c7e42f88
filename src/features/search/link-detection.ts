import type { LinkParseStatus } from '@/services/api/types/search';
import { isAuthFailure } from '@/services/http/errors';

/** Milliseconds from an answer to the next question. */
const PAUSE = 500;
/** How often one start may ask. */
const MOST_QUESTIONS = 101;

export const ADDING: readonly number[] = [0, 1];
const ADDED = 2;
const NO_FEED = 3;
/** Whatever else a server says of a link. */
const FAILED = 5;
const NONE = -1;

type ParseOutcome = 'idle' | 'polling' | 'success' | 'failed' | 'not_link';

export interface LinkDetectionState {
  outcome: ParseOutcome;
  /** What the window tells; -1 keeps it closed. */
  status: number;
  /** 1 an RSS link, 2 one of a WeChat official account. */
  type: number;
}

/** For when the server doesn't tell: an address, one without its scheme, or a feed's path. */
const LINK = /:\/\/|^\/|^\S+\.[a-z]{2,}\S*$/i;

const CLOSED = { status: NONE, type: 0 };
export const NOTHING_DETECTED: LinkDetectionState = { outcome: 'idle', ...CLOSED };

/**
 * Asks the server whether a text is a link that can become a channel, and follows the adding of
 * that channel. Each start takes over from the one before, of which nothing is heard any more.
 */
export class LinkDetection {
  private text = '';
  /** The server has called the text a link. */
  private isLink = false;
  private newest = 0;
  private timer?: ReturnType<typeof setTimeout>;
  private state = NOTHING_DETECTED;

  constructor(
    private readonly ask: (request: { keyword: string }) => Promise<LinkParseStatus>,
    private readonly onChange: (state: LinkDetectionState) => void,
  ) {}

  /** `onLink` is called at every answer that says the text is a link. */
  start(text: string, onLink: () => void): void {
    if (!text) return;
    this.text = text;
    this.isLink = false;
    this.stop();
    this.set({ outcome: 'polling', ...CLOSED });
    void this.poll(this.newest, 1, onLink);
  }

  /** The screen now searches for this text; what was found out about another one is void. */
  follow(keyword: string): void {
    if (keyword === this.text) return;
    this.text = keyword;
    this.stop();
    this.set(NOTHING_DETECTED);
  }

  /** Closes the window. The outcome stays. */
  cancel(): void {
    this.stop();
    this.set(CLOSED);
  }

  stop(): void {
    this.newest += 1;
    clearTimeout(this.timer);
  }

  private async poll(start: number, question: number, onLink: () => void): Promise<void> {
    try {
      const answer = await this.ask({ keyword: this.text });
      if (start !== this.newest) return;
      if (answer?.is_text !== false) return this.set({ outcome: 'not_link', ...CLOSED });
      this.isLink = true;
      const { status, type = 0 } = answer;
      onLink();
      if (status === ADDED) return this.set({ outcome: 'success', ...CLOSED });
      if (!ADDING.includes(status)) {
        return this.set({ outcome: 'failed', status: status > ADDED ? status : FAILED, type });
      }
      this.set({ status, type });
      if (question === MOST_QUESTIONS) return;
      this.timer = setTimeout(() => void this.poll(start, question + 1, onLink), PAUSE);
    } catch (error) {
      if (start !== this.newest) return;
      if (isAuthFailure(error)) this.set(NOTHING_DETECTED);
      else if (this.isLink || LINK.test(this.text))
        this.set({ outcome: 'failed', status: NO_FEED });
      // A window about a link would lie over what a mere word has found.
      else this.set({ outcome: 'not_link' });
    }
  }

  private set(change: Partial<LinkDetectionState>): void {
    this.state = { ...this.state, ...change };
    this.onChange(this.state);
  }
}
