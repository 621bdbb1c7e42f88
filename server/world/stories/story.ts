/** A headline and what the article behind it says; `<hl>` marks the words to highlight. */
export type Point = [title: string, text: string];

/**
 * A running subject that many articles report on, each from one of its points. `{name}` in a text
 * stands for one value of the slot of that name, the same throughout an article.
 */
export interface Story {
  name: string;
  hook: string;
  /** Values to choose from, or a range of whole numbers such as "12-40". */
  slots: Record<string, string[] | string>;
  points: Point[];
  quote: string;
  /** A key figure and what it means. */
  figure: [value: string, meaning: string];
  /** The same points as foreign media tell them. */
  english?: Point[];
}
