import type { EntryRef } from './common';

export interface UploadImageAnswer {
  /** The address of the stored picture. */
  oss_url: string;
}

export interface ExportRequest {
  /** 1 is Markdown. */
  format: number;
  channel_id?: string;
  entry_list: EntryRef[];
}
