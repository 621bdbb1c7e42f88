import type { SubtitleTiming } from './types';

/** Takes the marks of highlighted words out of a text. */
const stripHlTags = (text: string) => text.replace(/<\/?hl>/g, '');

/**
 * Times the lines of a spoken article. The stream names the texts of its sections first and then
 * speaks them in pieces that end where they like; counting letters tells which section each piece
 * has come to. Times that come in are milliseconds, those that go out are seconds.
 */
export class SubtitleMapper {
  private readonly sections: string[];
  /** As they are shown until they are timed: the same records each time, so they aren't drawn anew. */
  private readonly untimed: SubtitleTiming[];
  /** Letters spoken beyond the sections already timed. */
  private charCursor = 0;
  private sectionIndex = 0;
  private currentSectionStartTime: number | null = null;
  private lastClipEndMs = 0;
  private readonly timings: SubtitleTiming[] = [];

  constructor(sections: readonly string[]) {
    this.sections = sections.map(stripHlTags);
    this.untimed = this.sections.map((content) => ({ content, clipStart: 0, clipEnd: 0 }));
  }

  /** Counts one spoken piece, and gives the last line that it has completed. */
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
        // The next section begins within this piece.
        start = clipStart;
        this.currentSectionStartTime = clipStart;
      } else {
        this.currentSectionStartTime = null;
      }
    }
    return completed;
  }

  /** Shares what is left of the stream's estimated length among the sections not yet timed. */
  finalize(estimatedMs: number): void {
    const rest = this.sections.slice(this.sectionIndex);
    let start = this.currentSectionStartTime ?? this.lastClipEndMs;
    const remaining = Math.max(0, estimatedMs - start);
    const letters = rest.reduce((sum, { length }) => sum + length, 0);
    for (const section of rest) {
      const end = letters > 0 ? start + (section.length / letters) * remaining : start;
      this.addLine(section, start, end);
      start = end;
    }
    this.currentSectionStartTime = null;
  }

  /** One line a section; those not yet timed stand at 0. */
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
