/**
 * Decides when a pager calls `onPageChange`: once per move, when it has settled on a page that its
 * parent doesn't know yet.
 */
export class PageChangeTracker {
  /** The page that the parent knows. Null after `goToPage`, because the user can stop that move. */
  private known: number | null;

  constructor(initialPage: number) {
    this.known = initialPage;
  }

  ask(): void {
    this.known = null;
  }

  /** Returns whether to call `onPageChange`. */
  restOn(page: number): boolean {
    if (page === this.known) return false;
    this.known = page;
    return true;
  }
}
