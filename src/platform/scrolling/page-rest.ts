/** Tells of each move of a pager once: when it rests on a page that its owner doesn't know of. */
export class PageRest {
  /** None after the owner has asked for a move, which the reader may stop half-way. */
  private known: number | null;

  constructor(initialPage: number) {
    this.known = initialPage;
  }

  ask(): void {
    this.known = null;
  }

  /** True if the owner is to be told. */
  restOn(page: number): boolean {
    if (page === this.known) return false;
    this.known = page;
    return true;
  }
}
