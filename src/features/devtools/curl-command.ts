import type { NetworkLogRecord } from '@/services/http/logs';

const quote = (text: string) => `'${text.replaceAll("'", `'\\''`)}'`;

/** A logged request as one line to paste into a shell, which takes nothing in it for a command. */
export function buildCurlCommand({ method, url, headers = {}, body }: NetworkLogRecord): string {
  const verb = (method || 'GET').toUpperCase();
  const data = typeof body === 'string' ? body : JSON.stringify(body);
  // curl reads a file where plain data begins with "@".
  const option = data?.startsWith('@') ? '--data-raw' : '--data';
  return [
    `curl -X ${/^[A-Z]+$/.test(verb) ? verb : quote(verb)}`,
    quote(url),
    ...Object.entries(headers).map(([name, value]) => `-H ${quote(`${name}: ${value}`)}`),
    ...(body === undefined ? [] : [`${option} ${quote(data ?? '')}`]),
  ].join(' ');
}
