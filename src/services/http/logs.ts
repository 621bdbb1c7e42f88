import { clearLogFile, formatTimestamp, getLogFile, readLogFile, setLogEnabled } from './log-files';
import { hideSecrets } from './log-secrets';

const NETWORK_LOG = 'network';

/** A request, a response or an error in the network log. */
export interface NetworkLogRecord {
  timestamp: string;
  type: 'request' | 'response' | 'error';
  method?: string;
  url: string;
  headers?: Record<string, string>;
  body?: unknown;
  status?: number;
  responseData?: unknown;
  error?: string;
  duration?: number;
}

const SEPARATOR = '='.repeat(60);
const SLOW_MS = 1000;

/** Always false, even if logging was switched on: requests and responses are never printed. */
export async function isNetworkLogEnabled(): Promise<boolean> {
  return false;
}

export function setNetworkLogEnabled(enabled: boolean): Promise<void> {
  return setLogEnabled(NETWORK_LOG, enabled);
}

/** One JSON record per line, with secrets masked. Empty if there is no log. */
export async function readNetworkLogFile(): Promise<string> {
  const file = getNetworkLogFilePath();
  const lines = file ? (await readLogFile(file)).trim().split('\n') : [];
  return lines.map(hideSecretsInLine).filter(Boolean).join('\n');
}

/** Drops a line that isn't valid JSON, because its secrets can't be found reliably. */
function hideSecretsInLine(line: string): string {
  try {
    return JSON.stringify(hideSecrets(JSON.parse(line)));
  } catch {
    return '';
  }
}

export async function clearNetworkLogFile(): Promise<void> {
  const file = getNetworkLogFilePath();
  if (file) await clearLogFile(file);
}

/** Null if the platform has no documents directory. */
export function getNetworkLogFilePath(): string | null {
  try {
    return getLogFile(NETWORK_LOG);
  } catch {
    return null;
  }
}

export function logRequest(
  method: string,
  url: string,
  headers: Record<string, string>,
  body: unknown,
): Promise<void> {
  return log({ timestamp: formatTimestamp(), type: 'request', method, url, headers, body });
}

export function logResponse(
  url: string,
  status: number,
  responseData: unknown,
  duration: number,
): Promise<void> {
  return log({
    timestamp: formatTimestamp(),
    type: 'response',
    url,
    status,
    responseData,
    duration,
  });
}

export function logError(url: string, error: string, duration: number): Promise<void> {
  return log({ timestamp: formatTimestamp(), type: 'error', url, error, duration });
}

async function log(record: NetworkLogRecord): Promise<void> {
  if (await isNetworkLogEnabled()) console.log(renderRecord(record));
}

/** Formats a record for the console, with secrets masked. */
export function renderRecord(record: NetworkLogRecord): string {
  const { url, headers, body, status, responseData, error, duration } = hideSecrets(record);
  const lines = [
    SEPARATOR,
    `[Network][${record.type.toUpperCase()}] ${record.timestamp}`,
    `URL: ${[record.method, url].filter(Boolean).join(' ')}`,
  ];
  if (headers) lines.push(`Headers: ${toJson(headers)}`);
  if (body !== undefined) lines.push(`Body: ${toJson(body)}`);
  if (status !== undefined) lines.push(`Status: ${status}`);
  if (responseData !== undefined) lines.push(`Response: ${toJson(responseData)}`);
  if (error !== undefined) lines.push(`Error: ${error}`);
  if (duration !== undefined) {
    const text = `Duration: ${duration}ms`;
    lines.push(duration > SLOW_MS ? `\x1b[1;31m[warning] ${text}\x1b[0m` : text);
  }
  return [...lines, SEPARATOR].join('\n');
}

const toJson = (value: unknown) => JSON.stringify(value, null, 2);
