import type { NetworkLogRecord } from '@/services/http/logs';

const quote = (text: string) => `'${text.replaceAll("'", `'\\''`)}'`;

/** Converts a logged request to a curl command that is safe to paste into a shell. */
export function buildCurlCommand({ method, url, headers = {}, body }: NetworkLogRecord): string {
  const verb = (method || 'GET').toUpperCase();
  const data = typeof body === 'string' ? body : JSON.stringify(body);
  // With `--data`, curl reads a file if the data begins with "@".
  const option = data?.startsWith('@') ? '--data-raw' : '--data';
  return [
    `curl -X ${/^[A-Z]+$/.test(verb) ? verb : quote(verb)}`,
    quote(url),
    ...Object.entries(headers).map(([name, value]) => `-H ${quote(`${name}: ${value}`)}`),
    ...(body === undefined ? [] : [`${option} ${quote(data ?? '')}`]),
  ].join(' ');
}
