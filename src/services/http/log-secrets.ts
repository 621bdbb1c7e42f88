/** What lets somebody in, or tells who they are. */
const SECRET = /token|authorization|cookie|secret|passw|(^|_)pwd$|phone|mobile|^account$/i;
/** A code is a secret as text; as a number it tells what became of a call. */
const CODE = /^((sms|verify|auth|wx)_?)?code$/i;
/** A mobile number that isn't a part of something longer. */
const PHONE = /(?<![0-9a-z])1[3-9]\d{9}(?![0-9a-z])/gi;
const PARAMETER = /([?&]|^)([\w-]+)=([^&#\s"']+)/g;

const isSecret = (name: string, value: unknown) =>
  (SECRET.test(name) && (typeof value === 'string' || typeof value === 'number')) ||
  (CODE.test(name) && typeof value === 'string');

/** The ends of a token tell it from others, and open nothing. */
function mask(name: string, value: unknown): string {
  const text = String(value);
  return /token/i.test(name) && text.length > 8 ? `${text.slice(0, 4)}***${text.slice(-4)}` : '***';
}

/** The same value, its secrets masked wherever they stand: in fields, in JSON as text, in addresses. */
export function hideSecrets<T>(value: T): T;
export function hideSecrets(value: unknown): unknown {
  if (typeof value === 'string') return hideInText(value);
  if (Array.isArray(value)) return value.map((item) => hideSecrets(item));
  if (typeof value !== 'object' || value === null) return value;
  return Object.fromEntries(
    Object.entries(value).map(([name, field]) => [
      name,
      isSecret(name, field) && field !== '' ? mask(name, field) : hideSecrets(field),
    ]),
  );
}

function hideInText(text: string): string {
  if (/^\s*[[{]/.test(text)) {
    try {
      const value: unknown = JSON.parse(text);
      const hidden = JSON.stringify(hideSecrets(value));
      return hidden === JSON.stringify(value) ? text : hidden;
    } catch {
      // No JSON after all.
    }
  }
  return text
    .replace(PARAMETER, (parameter, sign: string, name: string, value: string) =>
      isSecret(name, value) ? `${sign}${name}=${mask(name, value)}` : parameter,
    )
    .replace(PHONE, '***');
}
