import { toFormFile } from '@/platform/files/form-file';
import { tidewickClient } from '@/services/http/clients';
import { getHost } from '@/services/http/environment';
import { ApiError } from '@/services/http/errors';
import { logError } from '@/services/http/logs';
import { uploadFile } from '@/services/http/request';
import { buildHeaders } from '@/services/http/request-headers';

import type { ExportRequest, UploadImageAnswer } from './types/files';

const FOLDER = '/api/tidewick/v1/utils/file';

export async function uploadImage(fileUri: string, fileName = 'avatar.png') {
  const form = new FormData();
  form.append('upload_file_type', '1');
  form.append('file_name', fileName);
  form.append('content', await toFormFile(fileUri, 'image/png', fileName));
  return uploadFile<UploadImageAnswer>(`${getHost('public')}${FOLDER}/upload`, form);
}

/** The entries as one Markdown document. */
export async function exportMarkdown(request: ExportRequest): Promise<string> {
  const response = await fetchFile('export', request);
  if (!response.ok) throw new Error(`导出失败: HTTP ${response.status}`);
  const text = await response.text();
  failOnEnvelope(text);
  return text;
}

/** A refused export comes with status 200 too; its envelope must not pass for a document. */
function failOnEnvelope(text: string): void {
  const envelope = parseObject(text);
  if (typeof envelope?.code === 'number' && envelope.code !== 0 && 'msg' in envelope) {
    throw new ApiError(envelope.code, String(envelope.msg));
  }
}

function parseObject(text: string): Record<string, unknown> | null {
  try {
    const value: unknown = JSON.parse(text);
    return typeof value === 'object' ? (value as Record<string, unknown> | null) : null;
  } catch {
    return null;
  }
}

export async function downloadPdfFile({ fileUrl }: { fileUrl: string }): Promise<ArrayBuffer> {
  const startedAt = Date.now();
  const response = await fetchFile('download', { file_url: fileUrl });
  if (!response.ok) {
    const text = await response.text().catch(() => '');
    void logError(response.url, text, Date.now() - startedAt);
    throw new Error(`下载 PDF 失败: ${response.status} ${response.statusText}`);
  }
  return response.arrayBuffer();
}

/** The answer is the file itself and no envelope, so the call goes past the request pipeline. */
async function fetchFile(operation: 'export' | 'download', body: unknown): Promise<Response> {
  return fetch(`${getHost('public')}${FOLDER}/${operation}`, {
    method: 'POST',
    headers: await buildHeaders(),
    body: JSON.stringify(body),
  });
}

export function queryDownloadUrl({ url_id }: { url_id: string }) {
  return tidewickClient.post('/api/readers/url/detail', { url_id });
}
