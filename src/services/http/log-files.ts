/*
 * Keeps named text logs in the `logs` directory, along with a stored on/off switch for each name.
 * `appendToLogFile` rotates a large file before it writes, so a log takes up the current file and
 * at most one `.old.log`. Failures of storage or files don't reach the caller: logging must not
 * break the feature that logs.
 */
import {
  appendToTextFile,
  deleteFile,
  documentUri,
  getFileSize,
  moveFile,
  readTextFile,
} from '@/platform/files/files';
import { keyValueStore } from '@/platform/storage/key-value-store';

const DIRECTORY = 'logs';
const MAX_LOG_BYTES = 5 * 1024 * 1024;

const cachedSwitches = new Map<string, boolean>();

const getSwitchKey = (name: string) => `log_enabled_${name}`;

export async function isLogEnabled(name: string): Promise<boolean> {
  const cached = cachedSwitches.get(name);
  // Compares with `undefined` because a cached `false` is a valid answer, too.
  if (cached !== undefined) return cached;
  try {
    const enabled = (await keyValueStore.getItem(getSwitchKey(name))) === 'true';
    cachedSwitches.set(name, enabled);
    return enabled;
  } catch {
    // The failure isn't cached, so the next call reads the storage again.
    return false;
  }
}

export async function setLogEnabled(name: string, enabled: boolean): Promise<void> {
  // The cache comes first, so the switch takes effect at once and holds for this run of the app
  // even if it can't be stored.
  cachedSwitches.set(name, enabled);
  await keyValueStore.setItem(getSwitchKey(name), String(enabled)).catch(() => {});
}

export function getLogDirectory(): string {
  return documentUri(DIRECTORY);
}

/** The URI of the log file, which may not exist yet. */
export function getLogFile(name: string): string {
  return documentUri(DIRECTORY, `${name}.log`);
}

/** Creates the file and its directory if they are missing. */
export async function appendToLogFile(file: string, text: string): Promise<void> {
  try {
    await checkAndRotateLog(file);
    await appendToTextFile(file, text);
  } catch (error) {
    console.warn('[Logger] Failed to write to file:', error);
  }
}

/** Renames a log file above `MAX_LOG_BYTES` to `*.old.log`, replacing the previous one. */
export async function checkAndRotateLog(file: string): Promise<void> {
  try {
    const size = await getFileSize(file);
    // The limit is 5,242,880 bytes. A file of exactly that size stays, and so does one whose size
    // is null.
    if (size !== null && size > MAX_LOG_BYTES) {
      await moveFile(file, file.replace(/\.log$/, '.old.log'));
    }
  } catch {
    // The log continues in the large file.
  }
}

export async function readLogFile(file: string): Promise<string> {
  try {
    return await readTextFile(file);
  } catch {
    return '';
  }
}

export async function clearLogFile(file: string): Promise<void> {
  await deleteFile(file).catch(() => {});
}

export function formatTimestamp(): string {
  return new Date().toISOString();
}

export function getConsoleMethod(level: string): ((...data: unknown[]) => void) | undefined {
  switch (level) {
    case 'debug':
    case 'info':
      return console.log;
    case 'warn':
      return console.warn;
    case 'error':
      return console.error;
  }
}
