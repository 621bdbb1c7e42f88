/**
 * Decides when a pager calls `onPageChange`: once per move, when it has settled on a page that its
 * parent doesn't know yet.
 */
export class PageChangeTracker {
  /** The page that the parent knows. Null after `goToPage`, because the user can stop that move. */
  private knownPage: number | null;

  constructor(initialPage: number) {
    this.knownPage = initialPage;
  }

  expectMove(): void {
    this.knownPage = null;
  }

  /** Returns whether to call `onPageChange`. */
  settleOn(page: number): boolean {
    if (page === this.knownPage) return false;
    this.knownPage = page;
    return true;
  }
}
