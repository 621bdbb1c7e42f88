import type { SubtitleTiming } from './types';

/** Removes the tags that highlight words. */
const stripHlTags = (text: string) => text.replace(/<\/?hl>/g, '');

/**
 * Calculates when each subtitle line of a spoken article starts and ends. The stream first sends
 * the text of each section, then audio chunks that may end anywhere in the text. Counting
 * characters shows which section a chunk has reached. Input times are in milliseconds, output times
 * in seconds.
 */
export class SubtitleMapper {
  private readonly sections: string[];
  /**
   * One line per section, without its timing. Always the same objects, so that memoized lines don't
   * re-render.
   */
  private readonly untimed: SubtitleTiming[];
  /** Number of characters spoken since the end of the last timed section. */
  private charCursor = 0;
  private sectionIndex = 0;
  private currentSectionStartTime: number | null = null;
  private lastClipEndMs = 0;
  private readonly timings: SubtitleTiming[] = [];

  constructor(sections: readonly string[]) {
    this.sections = sections.map(stripHlTags);
    this.untimed = this.sections.map((content) => ({ content, clipStart: 0, clipEnd: 0 }));
  }

  /** Adds a spoken chunk. Returns the last line that it has completed, or null. */
  processChunk(clipStart: number, clipEnd: number, content: string): SubtitleTiming | null {
    if (this.sectionIndex >= this.sections.length) return null;
    let start = this.currentSectionStartTime ?? clipStart;
    this.currentSectionStartTime = start;
    this.charCursor += content.length;
    this.lastClipEndMs = clipEnd;

    let completed: SubtitleTiming | null = null;
    for (const section of this.sections.slice(this.sectionIndex)) {
      if (this.charCursor < section.length) break;
      completed = this.addLine(section, start, clipEnd);
      this.charCursor -= section.length;
      if (this.charCursor > 0) {
        // The next section starts within this chunk.
        start = clipStart;
        this.currentSectionStartTime = clipStart;
      } else {
        this.currentSectionStartTime = null;
      }
    }
    return completed;
  }

  /** Distributes the rest of the stream's estimated duration over the sections without timings. */
  finalize(estimatedMs: number): void {
    const untimedSections = this.sections.slice(this.sectionIndex);
    let start = this.currentSectionStartTime ?? this.lastClipEndMs;
    const remaining = Math.max(0, estimatedMs - start);
    const characterCount = untimedSections.reduce((sum, { length }) => sum + length, 0);
    for (const section of untimedSections) {
      const end =
        characterCount > 0 ? start + (section.length / characterCount) * remaining : start;
      this.addLine(section, start, end);
      start = end;
    }
    this.currentSectionStartTime = null;
  }

  /** One line per section. Lines without timings start and end at 0. */
  getAllSections(): SubtitleTiming[] {
    return this.untimed.map((line, index) => this.timings[index] ?? line);
  }

  private addLine(content: string, startMs: number, endMs: number): SubtitleTiming {
    const line = { content, clipStart: startMs / 1000, clipEnd: endMs / 1000 };
    this.timings.push(line);
    this.sectionIndex += 1;
    return line;
  }
}
