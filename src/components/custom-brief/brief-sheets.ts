import { createStore } from 'zustand';

import type { CustomBriefConfig } from '@/services/api/types/custom-brief';

import { SheetTurns } from './sheet-turns';

export type FormPage = 'config' | 'channels' | 'groups';
export type Panel = 'reuse' | 'progress' | 'empty';

/** Where a brief was asked for. */
export type BriefSource = 'config' | 'regenerate' | 'reuse';

interface Followed {
  briefId: string;
  since: number;
  /** Asked for here, not found at work. */
  isOwn: boolean;
}

interface BriefSheetsState {
  /** The sheet that is open, or next. */
  sheet: 'form' | 'panel' | null;
  page: FormPage;
  panel: Panel;
  /** Where the form was opened. */
  source: BriefSource;
  /** The brief that is being made and whose end is awaited, also without a sheet. */
  followed: Followed | null;
  /** What came back without an article. */
  emptyConfig: CustomBriefConfig | null;
}

/** What the reader has left, and after how long. */
export type Left =
  { what: 'edit'; duration: number } | { what: 'progress'; briefId: string; duration: number };

/** Which sheet a reader sees on the way to a brief, and what follows it. */
export class BriefSheets {
  readonly store = createStore<BriefSheetsState>(() => ({
    sheet: null,
    page: 'config',
    panel: 'reuse',
    source: 'config',
    followed: null,
    emptyConfig: null,
  }));
  readonly turns = new SheetTurns<'form' | 'panel'>();
  /** Counts what the reader has opened and closed. */
  private visit = 0;
  /** When an edit began from which nothing has been generated. */
  private editingSince: number | null = null;
  /** Its progress was the last thing to see, so the finished brief opens by itself. */
  private isAwaited = false;
  private readonly listeners = new Set<(left: Left) => void>();

  /** Tells what the reader leaves until the returned function is called. */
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
    this.isAwaited = false;
    this.open({ sheet: 'form', page });
  }

  turnTo(page: FormPage): void {
    this.store.setState({ page });
  }

  showReuse(): void {
    this.isAwaited = false;
    this.open({ sheet: 'panel', panel: 'reuse' });
  }

  showEmpty(emptyConfig: CustomBriefConfig): void {
    this.isAwaited = false;
    this.open({ sheet: 'panel', panel: 'empty', emptyConfig });
  }

  showProgress(): void {
    this.isAwaited = true;
    this.open({ sheet: 'panel', panel: 'progress' });
  }

  follow(briefId: string, isOwn = false): void {
    this.store.setState({ followed: { briefId, isOwn, since: Date.now() } });
  }

  /** Tells later whether the reader is still where they are now. */
  wait(): () => boolean {
    const { visit } = this;
    return () => visit === this.visit;
  }

  /** What is being edited has been sent. */
  send(): () => boolean {
    this.editingSince = null;
    return this.wait();
  }

  /** Resolves once nothing is left of the sheets. */
  async dismiss(): Promise<void> {
    this.leave();
    this.isAwaited = false;
    await this.turns.show(null);
  }

  /** For each sheet's notice that it has gone. */
  hasClosed(sheet: 'form' | 'panel'): void {
    if (this.turns.hasClosed(sheet)) this.leave();
  }

  /** The followed brief is done. Gives it if it is to open now, once the sheets have gone. */
  async complete(): Promise<Followed | null> {
    const { isAwaited } = this;
    const followed = await this.endFollowing(isAwaited);
    return isAwaited ? followed : null;
  }

  /** The followed brief will never come. */
  fail(): void {
    const { sheet, panel } = this.store.getState();
    void this.endFollowing(sheet === 'panel' && panel === 'progress');
  }

  /** Another reader has nothing to do with any of it. */
  forget(): void {
    void this.dismiss();
    this.store.setState({ followed: null });
  }

  private async endFollowing(closes: boolean): Promise<Followed | null> {
    const { followed } = this.store.getState();
    if (closes) {
      this.forgetVisit();
      // The panel keeps its brief until it has gone.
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
