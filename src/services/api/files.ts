import { toFormFile } from '@/platform/files/form-file';
import { withTimeLimit } from '@/platform/time-limit';
import { tidewickClient } from '@/services/http/clients';
import { getHost } from '@/services/http/environment';
import { ApiError } from '@/services/http/errors';
import { REQUEST_TIME_LIMIT } from '@/services/http/fetch-envelope';
import { logError } from '@/services/http/logs';
import { uploadFile } from '@/services/http/request';
import { sendWithTokenRefresh } from '@/services/http/token-refresh';

import type { ExportRequest, UploadImageResponse } from './types/files';

const FILE_API_PATH = '/api/tidewick/v1/utils/file';

export async function uploadImage(fileUri: string, fileName = 'avatar.png') {
  const form = new FormData();
  form.append('upload_file_type', '1');
  form.append('file_name', fileName);
  form.append('content', await toFormFile(fileUri, 'image/png', fileName));
  return uploadFile<UploadImageResponse>(`${getHost('public')}${FILE_API_PATH}/upload`, form);
}

/** Exports the entries as one Markdown document. */
export function exportMarkdown(request: ExportRequest): Promise<string> {
  return fetchFile('export', request, async (response) => {
    if (!response.ok) throw new Error(`导出失败: HTTP ${response.status}`);
    const text = new TextDecoder().decode(await readFullBody(response));
    throwIfErrorEnvelope(text);
    return text;
  });
}

/**
 * Reads the whole response body, or fails. If the connection drops, `text()` and `arrayBuffer()` of
 * expo/fetch (Expo 57, Android) return the part received so far; only the stream reports an error.
 * If the connection dropped before the stream was opened, only the length reveals it.
 */
async function readFullBody(response: Response): Promise<Uint8Array<ArrayBuffer>> {
  const reader = response.body?.getReader();
  const pieces: Uint8Array[] = [];
  let length = 0;
  for (let next = await reader?.read(); next && !next.done; next = await reader!.read()) {
    pieces.push(next.value);
    length += next.value.length;
  }
  // In a browser, `content-length` is the compressed size, so `length` may be larger.
  const expectedLength = Number(response.headers.get('content-length'));
  if (length < expectedLength)
    throw new Error(`Only ${length} of ${expectedLength} bytes have come`);
  const bytes = new Uint8Array(length);
  let offset = 0;
  for (const piece of pieces) {
    bytes.set(piece, offset);
    offset += piece.length;
  }
  return bytes;
}

/** Throws if the text is an error envelope: the server sends those with status 200, too. */
function throwIfErrorEnvelope(text: string): void {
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

export function downloadPdfFile({ fileUrl }: { fileUrl: string }): Promise<ArrayBuffer> {
  const startedAt = Date.now();
  return fetchFile('download', { file_url: fileUrl }, async (response) => {
    if (!response.ok) {
      const text = await response.text().catch(() => '');
      void logError(response.url, text, Date.now() - startedAt);
      throw new Error(`下载 PDF 失败: ${response.status} ${response.statusText}`);
    }
    const bytes = await readFullBody(response);
    if (response.headers.get('content-type')?.includes('application/json')) {
      throwIfErrorEnvelope(new TextDecoder().decode(bytes));
    }
    return bytes.buffer;
  });
}

/**
 * Calls `fetch` directly instead of an API client, because a successful response is the file itself
 * without an envelope. The time limit includes reading the file.
 */
function fetchFile<T>(
  operation: 'export' | 'download',
  body: unknown,
  read: (response: Response) => Promise<T>,
): Promise<T> {
  return sendWithTokenRefresh((headers) =>
    withTimeLimit(REQUEST_TIME_LIMIT, async (signal) =>
      read(
        await fetch(`${getHost('public')}${FILE_API_PATH}/${operation}`, {
          method: 'POST',
          headers,
          body: JSON.stringify(body),
          signal,
        }),
      ),
    ),
  );
}

export function queryDownloadUrl({ url_id }: { url_id: string }) {
  return tidewickClient.post('/api/readers/url/detail', { url_id });
}
