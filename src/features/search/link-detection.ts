import type { LinkParseStatus } from '@/services/api/types/search';
import { isAuthFailure } from '@/services/http/errors';

/** Pause between a response and the next request, in milliseconds. */
const PAUSE = 500;
/** Maximum number of requests for one `start`. */
const MAX_REQUESTS = 101;

/** The server's statuses while it is adding the channel. */
export const ADDING: readonly number[] = [0, 1];
const ADDED = 2;
const INVALID_FEED = 3;
/** Used if the response has no valid status. */
const FAILED = 5;
const NONE = -1;

type ParseOutcome = 'idle' | 'polling' | 'success' | 'failed' | 'not_link';

export interface LinkDetectionState {
  outcome: ParseOutcome;
  /** The status shown in `RssParserModal`. -1 hides the modal. */
  status: number;
  /** 1 for an RSS link, 2 for a WeChat official account. */
  type: number;
}

/** Used if the request fails. Matches URLs, also without a scheme, and paths of feeds. */
const LINK = /:\/\/|^\/|^\S+\.[a-z]{2,}\S*$/i;

const MODAL_CLOSED = { status: NONE, type: 0 };
export const IDLE_STATE: LinkDetectionState = { outcome: 'idle', ...MODAL_CLOSED };

/**
 * Asks the server whether a text is a link that can become a channel, and polls until the channel
 * has been added. A new `start` cancels the previous one, whose responses are then ignored.
 */
export class LinkDetection {
  private text = '';
  /** The server has recognised the text as a link. */
  private isLink = false;
  private currentRun = 0;
  private timer?: ReturnType<typeof setTimeout>;
  private state = IDLE_STATE;

  constructor(
    private readonly requestStatus: (request: { keyword: string }) => Promise<LinkParseStatus>,
    private readonly onChange: (state: LinkDetectionState) => void,
  ) {}

  /** `onLink` is called for every response that recognises the text as a link. */
  start(text: string, onLink: () => void): void {
    if (!text) return;
    this.text = text;
    this.isLink = false;
    this.stop();
    this.set({ outcome: 'polling', ...MODAL_CLOSED });
    void this.poll(this.currentRun, 1, onLink);
  }

  /**
   * Call this when the searched text changes. Resets the state, unless `start` was called with that
   * text.
   */
  onKeywordChange(keyword: string): void {
    if (keyword === this.text) return;
    this.text = keyword;
    this.stop();
    this.set(IDLE_STATE);
  }

  /** Stops polling and hides the modal. The outcome stays. */
  cancel(): void {
    this.stop();
    this.set(MODAL_CLOSED);
  }

  stop(): void {
    this.currentRun += 1;
    clearTimeout(this.timer);
  }

  private async poll(run: number, attempt: number, onLink: () => void): Promise<void> {
    try {
      const response = await this.requestStatus({ keyword: this.text });
      if (run !== this.currentRun) return;
      if (response?.is_text !== false) return this.set({ outcome: 'not_link', ...MODAL_CLOSED });
      this.isLink = true;
      const { status = 0, type = 0 } = response;
      onLink();
      if (status === ADDED) return this.set({ outcome: 'success', ...MODAL_CLOSED });
      if (!ADDING.includes(status)) {
        return this.set({ outcome: 'failed', status: status > ADDED ? status : FAILED, type });
      }
      this.set({ status, type });
      if (attempt === MAX_REQUESTS) return;
      this.timer = setTimeout(() => void this.poll(run, attempt + 1, onLink), PAUSE);
    } catch (error) {
      if (run !== this.currentRun) return;
      if (isAuthFailure(error)) this.set(IDLE_STATE);
      else if (this.isLink || LINK.test(this.text))
        this.set({ outcome: 'failed', status: INVALID_FEED });
      // Not a link, so don't cover the search results with a modal.
      else this.set({ outcome: 'not_link' });
    }
  }

  private set(change: Partial<LinkDetectionState>): void {
    this.state = { ...this.state, ...change };
    this.onChange(this.state);
  }
}
