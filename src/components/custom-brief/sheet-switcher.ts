import type { BottomSheetModalHandle } from '@/ui/BottomSheetModal';

/** Opens one of several sheets at a time; the next one waits until the previous one has closed. */
export class SheetSwitcher<Name extends string> {
  private readonly sheets = new Map<Name, BottomSheetModalHandle>();
  private readonly closing = new Map<Name, Promise<void>>();
  private openSheet: Name | null = null;
  private showCalls = 0;

  attach(name: Name, sheet: BottomSheetModalHandle | null): void {
    if (sheet) this.sheets.set(name, sheet);
    else this.sheets.delete(name);
  }

  async show(next: Name | null): Promise<void> {
    const call = ++this.showCalls;
    if (this.openSheet && this.openSheet !== next) this.close(this.openSheet);
    await Promise.all(this.closing.values());
    if (call !== this.showCalls) return;
    if (next && this.openSheet !== next) this.sheets.get(next)?.present();
    this.openSheet = next;
  }

  /** Call this when a sheet has closed. Returns whether the user closed it. */
  handleDismissed(name: Name): boolean {
    if (this.openSheet !== name) return false;
    this.openSheet = null;
    return true;
  }

  private close(name: Name): void {
    const sheet = this.sheets.get(name);
    this.openSheet = null;
    if (!sheet) return;
    const closed = Promise.resolve(sheet.dismiss()).then(() => void this.closing.delete(name));
    this.closing.set(name, closed);
  }
}
