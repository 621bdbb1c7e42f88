import type { EntryRef } from './common';

export interface UploadImageResponse {
  /** URL of the uploaded image. */
  oss_url: string;
}

export interface ExportRequest {
  /** 1: Markdown. */
  format: number;
  channel_id?: string;
  entry_list: EntryRef[];
}
