/** Matches the names of fields that hold credentials or identify the user. */
const SECRET_FIELD = /token|authorization|cookie|secret|passw|(^|_)pwd$|phone|mobile|^account$/i;
/**
 * Matches the names of fields that hold a login code if their value is a string. A numeric `code`
 * is an API status.
 */
const LOGIN_CODE_FIELD = /^((sms|verify|auth|wx)_?)?code$/i;
/** A Chinese mobile number that isn't part of a longer number or word. */
const PHONE_NUMBER = /(?<![0-9a-z])1[3-9]\d{9}(?![0-9a-z])/gi;
const URL_PARAMETER = /([?&]|^)([\w-]+)=([^&#\s"']+)/g;

const isSecret = (name: string, value: unknown) =>
  (SECRET_FIELD.test(name) && (typeof value === 'string' || typeof value === 'number')) ||
  (LOGIN_CODE_FIELD.test(name) && typeof value === 'string');

/**
 * Returns `***` instead of a secret. Long tokens keep their first and last four characters, so that
 * different tokens can be distinguished in the log.
 */
function mask(name: string, value: unknown): string {
  const text = String(value);
  return /token/i.test(name) && text.length > 8 ? `${text.slice(0, 4)}***${text.slice(-4)}` : '***';
}

/**
 * Returns the value with its secrets masked: secret fields, also in JSON strings, secret URL
 * parameters, and phone numbers in any text.
 */
export function hideSecrets<T>(value: T): T;
export function hideSecrets(value: unknown): unknown {
  if (typeof value === 'string') return hideSecretsInText(value);
  if (Array.isArray(value)) return value.map((item) => hideSecrets(item));
  if (typeof value !== 'object' || value === null) return value;
  return Object.fromEntries(
    Object.entries(value).map(([name, field]) => [
      name,
      isSecret(name, field) && field !== '' ? mask(name, field) : hideSecrets(field),
    ]),
  );
}

function hideSecretsInText(text: string): string {
  if (/^\s*[[{]/.test(text)) {
    try {
      const value: unknown = JSON.parse(text);
      const hidden = JSON.stringify(hideSecrets(value));
      return hidden === JSON.stringify(value) ? text : hidden;
    } catch {
      // Not JSON: mask the text itself.
    }
  }
  return text
    .replace(URL_PARAMETER, (parameter, separator: string, name: string, value: string) =>
      isSecret(name, value) ? `${separator}${name}=${mask(name, value)}` : parameter,
    )
    .replace(PHONE_NUMBER, '***');
}
