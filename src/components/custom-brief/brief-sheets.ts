import { createStore } from 'zustand';

import type { CustomBriefConfig } from '@/services/api/types/custom-brief';

import { SheetSwitcher } from './sheet-switcher';

export type FormPage = 'config' | 'channels' | 'groups';
export type Panel = 'reuse' | 'progress' | 'empty';

/** Where the user requested the brief. */
export type BriefSource = 'config' | 'regenerate' | 'reuse';

interface Followed {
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
  followed: Followed | null;
  /** The configuration that matched no article. */
  emptyConfig: CustomBriefConfig | null;
}

/** What the user has closed, and after how many milliseconds. */
export type Left =
  { what: 'edit'; duration: number } | { what: 'progress'; briefId: string; duration: number };

/** Decides which sheet is open while the user requests a brief, and what follows it. */
export class BriefSheets {
  readonly store = createStore<BriefSheetsState>(() => ({
    sheet: null,
    page: 'config',
    panel: 'reuse',
    source: 'config',
    followed: null,
    emptyConfig: null,
  }));
  readonly turns = new SheetSwitcher<'form' | 'panel'>();
  /** Incremented whenever the user opens or closes a sheet. */
  private visit = 0;
  /** When the user opened the form. Null once the configuration has been sent. */
  private editingSince: number | null = null;
  /** The user last saw the brief's progress, so the finished brief opens automatically. */
  private opensWhenFinished = false;
  private readonly listeners = new Set<(left: Left) => void>();

  /** Calls `listener` when the user closes the form or the progress, until unsubscribed. */
  onLeave(listener: (left: Left) => void): () => void {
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
  wait(): () => boolean {
    const { visit } = this;
    return () => visit === this.visit;
  }

  /** The configuration is being sent, so closing the form doesn't count as abandoned. */
  send(): () => boolean {
    this.editingSince = null;
    return this.wait();
  }

  /** Resolves when all sheets have closed. */
  async dismiss(): Promise<void> {
    this.leave();
    this.opensWhenFinished = false;
    await this.turns.show(null);
  }

  /** For each sheet's `onDismiss`. */
  handleDismissed(sheet: 'form' | 'panel'): void {
    if (this.turns.handleDismissed(sheet)) this.leave();
  }

  /**
   * The followed brief is finished. Resolves with it after the sheets have closed, or with null if
   * it shouldn't open.
   */
  async complete(): Promise<Followed | null> {
    const { opensWhenFinished } = this;
    const followed = await this.stopFollowing(opensWhenFinished);
    return opensWhenFinished ? followed : null;
  }

  /** The followed brief has failed. */
  fail(): void {
    const { sheet, panel } = this.store.getState();
    void this.stopFollowing(sheet === 'panel' && panel === 'progress');
  }

  /** Call this when the account changes. */
  forget(): void {
    void this.dismiss();
    this.store.setState({ followed: null });
  }

  private async stopFollowing(closes: boolean): Promise<Followed | null> {
    const { followed } = this.store.getState();
    if (closes) {
      this.forgetVisit();
      // The panel shows the brief's progress until it has closed.
      await this.dismiss();
    }
    if (this.store.getState().followed === followed) this.store.setState({ followed: null });
    return followed;
  }

  private open(next: Partial<BriefSheetsState>): void {
    this.visit += 1;
    this.store.setState(next);
    void this.turns.show(next.sheet ?? null);
  }

  private leave(): void {
    const { sheet, panel, followed } = this.store.getState();
    const now = Date.now();
    if (sheet === 'form' && this.editingSince !== null) {
      this.tell({ what: 'edit', duration: now - this.editingSince });
    } else if (sheet === 'panel' && panel === 'progress' && followed) {
      const { briefId, since } = followed;
      this.tell({ what: 'progress', briefId, duration: now - since });
    }
    this.forgetVisit();
  }

  private tell(left: Left): void {
    this.listeners.forEach((listener) => listener(left));
  }

  private forgetVisit(): void {
    this.visit += 1;
    this.editingSince = null;
    this.store.setState({ sheet: null });
  }
}
