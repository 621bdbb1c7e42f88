import type { EntryType } from './enums';

/** Request body of the endpoints that stream an article's AI content. */
export interface AiStreamRequest {
  entry_id: string;
  entry_type: EntryType;
  media_type: 0;
  /** If missing, the server uses its default model. */
  model_name?: string;
}

/** A passage of a source page that an outline node cites. */
export interface CitedPassage {
  position_id: number;
  content?: string;
}

/** Groups of cited passages, by the entry id of their source. */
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

/**
 * Extra content of an outline node. A newer server may send types that `ExtendType` doesn't list.
 */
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

export interface OutlineItem {
  id: number | string;
  parent_id?: number | string | null;
  level?: number;
  rank?: number;
  theme?: string;
  /** Used as the heading if `theme` is missing. */
  headline?: string;
  /** May contain highlights in `<hl>` tags. */
  content?: string;
  subject?: string;
  extends?: OutlineExtend[];
  /** The images shown with the node. A string is the image's URL. */
  mount_images?: (string | MountImage)[];
  /** The passages that a node cites, if the article has one source. */
  position_ids?: number[];
  /** The passages that a node cites, if the article has several sources. */
  positions?: CitedPassages;
  /** `position_ids` or `positions` in a common form. The app sets this field, not the server. */
  position?: CitedPassages;
}

export interface OutlinePacket {
  data?: { outlines?: OutlineItem[] };
}

export interface MultiOutlinePacket {
  data?: OutlineItem[];
}
