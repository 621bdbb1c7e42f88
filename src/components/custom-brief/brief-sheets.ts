import { createStore } from 'zustand';

import type { CustomBriefConfig } from '@/services/api/types/custom-brief';

import { SheetSwitcher } from './sheet-switcher';

export type FormPage = 'config' | 'channels' | 'groups';
export type Panel = 'reuse' | 'progress' | 'empty';

/** Where the user requested the brief. */
export type BriefSource = 'config' | 'regenerate' | 'reuse';

interface FollowedBrief {
  briefId: string;
  since: number;
  /** Requested in these sheets, as opposed to a brief that was already being generated. */
  isRequestedHere: boolean;
}

interface BriefSheetsState {
  /** The sheet that is open or about to open. */
  sheet: 'form' | 'panel' | null;
  page: FormPage;
  panel: Panel;
  /** Where the user opened the form. */
  source: BriefSource;
  /** The brief that is being generated. It is followed even while no sheet is open. */
  followed: FollowedBrief | null;
  /** The configuration that matched no article. */
  emptyConfig: CustomBriefConfig | null;
}

/**
 * The form was closed before its configuration was sent, or the progress before the brief was
 * finished. `duration` is in milliseconds, counted from when the form opened or from when `follow`
 * was called.
 */
export type CloseEvent =
  { type: 'edit'; duration: number } | { type: 'progress'; briefId: string; duration: number };

/**
 * Decides which sheet is open while the user requests a brief, and whether the finished brief opens
 * automatically.
 */
export class BriefSheets {
  readonly store = createStore<BriefSheetsState>(() => ({
    sheet: null,
    page: 'config',
    panel: 'reuse',
    source: 'config',
    followed: null,
    emptyConfig: null,
  }));
  readonly switcher = new SheetSwitcher<'form' | 'panel'>();
  /** Incremented whenever a sheet opens or closes. */
  private visit = 0;
  /** When the user opened the form. Null once it has been closed or its configuration was sent. */
  private editingSince: number | null = null;
  /**
   * Whether the finished brief opens automatically. True from when its progress is shown until
   * another sheet opens or `dismiss` is called.
   */
  private opensWhenFinished = false;
  private readonly listeners = new Set<(event: CloseEvent) => void>();

  /** Calls `listener` for each `CloseEvent`. The returned function unsubscribes it. */
  onClose(listener: (event: CloseEvent) => void): () => void {
    this.listeners.add(listener);
    return () => {
      this.listeners.delete(listener);
    };
  }

  beginEdit(source = this.store.getState().source): void {
    this.editingSince = Date.now();
    this.store.setState({ source });
    this.showForm();
  }

  showForm(page: FormPage = 'config'): void {
    this.opensWhenFinished = false;
    this.open({ sheet: 'form', page });
  }

  showFormPage(page: FormPage): void {
    this.store.setState({ page });
  }

  showReuse(): void {
    this.opensWhenFinished = false;
    this.open({ sheet: 'panel', panel: 'reuse' });
  }

  showEmpty(emptyConfig: CustomBriefConfig): void {
    this.opensWhenFinished = false;
    this.open({ sheet: 'panel', panel: 'empty', emptyConfig });
  }

  showProgress(): void {
    this.opensWhenFinished = true;
    this.open({ sheet: 'panel', panel: 'progress' });
  }

  follow(briefId: string, isRequestedHere = false): void {
    this.store.setState({ followed: { briefId, isRequestedHere, since: Date.now() } });
  }

  /** Returns a function that checks whether the user is still in the same sheet. */
  trackVisit(): () => boolean {
    const { visit } = this;
    return () => visit === this.visit;
  }

  /**
   * Call this when the configuration is sent: closing the form is then not reported as abandoning
   * it. Returns the same check as `trackVisit`.
   */
  markSent(): () => boolean {
    this.editingSince = null;
    return this.trackVisit();
  }

  /** Closes the open sheet. Resolves when it has closed. */
  async dismiss(): Promise<void> {
    this.endVisit();
    this.opensWhenFinished = false;
    await this.switcher.show(null);
  }

  /** For each sheet's `onDismiss`. */
  handleDismissed(sheet: 'form' | 'panel'): void {
    if (this.switcher.handleDismissed(sheet)) this.endVisit();
  }

  /**
   * Call this when the followed brief is finished. Resolves with the brief after the sheets have
   * closed, or with null if the brief shouldn't open.
   */
  async complete(): Promise<FollowedBrief | null> {
    const { opensWhenFinished } = this;
    const followed = await this.stopFollowing(opensWhenFinished);
    return opensWhenFinished ? followed : null;
  }

  /** Call this when the followed brief has failed. */
  fail(): void {
    const { sheet, panel } = this.store.getState();
    void this.stopFollowing(sheet === 'panel' && panel === 'progress');
  }

  /** Call this when the account changes. */
  forget(): void {
    void this.dismiss();
    this.store.setState({ followed: null });
  }

  private async stopFollowing(closes: boolean): Promise<FollowedBrief | null> {
    const { followed } = this.store.getState();
    if (closes) {
      this.endVisitSilently();
      // Keep `followed` until the panel has closed, because the panel shows the brief's progress.
      await this.dismiss();
    }
    if (this.store.getState().followed === followed) this.store.setState({ followed: null });
    return followed;
  }

  private open(next: Partial<BriefSheetsState>): void {
    this.visit += 1;
    this.store.setState(next);
    void this.switcher.show(next.sheet ?? null);
  }

  private endVisit(): void {
    const { sheet, panel, followed } = this.store.getState();
    const now = Date.now();
    if (sheet === 'form' && this.editingSince !== null) {
      this.notify({ type: 'edit', duration: now - this.editingSince });
    } else if (sheet === 'panel' && panel === 'progress' && followed) {
      const { briefId, since } = followed;
      this.notify({ type: 'progress', briefId, duration: now - since });
    }
    this.endVisitSilently();
  }

  private notify(event: CloseEvent): void {
    this.listeners.forEach((listener) => listener(event));
  }

  private endVisitSilently(): void {
    this.visit += 1;
    this.editingSince = null;
    this.store.setState({ sheet: null });
  }
}
