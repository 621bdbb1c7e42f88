import type { EntryType } from './enums';

/** Asks for an article's AI content. */
export interface AiStreamRequest {
  entry_id: string;
  entry_type: EntryType;
  media_type: 0;
  /** Left out for the server's default. */
  model_name?: string;
}

/** A passage of a source page that an outline node cites. */
export interface CitedPassage {
  position_id: number;
  content?: string;
}

/** Groups of cited passages by their source's entry id. */
export type CitedPassages = Record<string, CitedPassage[][]>;

export interface MountImage {
  img_url?: string;
  url?: string;
  caption?: string;
  /** The source that the image belongs to. */
  entry_id?: string;
  position_id?: number;
  theme_color?: string;
  cropped_url?: string;
  crop_reason?: number;
  position?: CitedPassages;
}

export enum ExtendType {
  GridTable = 1,
  CompareTable = 2,
}

/** What hangs on an outline node; kinds that aren't listed come from a newer server. */
export interface OutlineExtend {
  extend_type?: ExtendType;
  table?: { text?: string }[][];
  table_merge?: {
    col_span: number;
    row_span: number;
    /** Row, column. */
    start_coordinate: [number, number];
  }[];
  overview_content?: { text?: string };
}

/** One node of an outline. */
export interface OutlineItem {
  id: number | string;
  parent_id?: number | string | null;
  level?: number;
  rank?: number;
  theme?: string;
  /** The heading when there is no `theme`. */
  headline?: string;
  /** May hold highlights between `<hl>` tags. */
  content?: string;
  subject?: string;
  extends?: OutlineExtend[];
  /** Addresses or records. */
  mount_images?: (string | MountImage)[];
  /** What the node of a single article cites. */
  position_ids?: number[];
  /** What the node of a gathered article cites. */
  positions?: CitedPassages;
  /** Both of the above in one form, filled in on arrival. */
  position?: CitedPassages;
}

export interface OutlinePacket {
  data?: { outlines?: OutlineItem[] };
}

export interface MultiOutlinePacket {
  data?: OutlineItem[];
}
