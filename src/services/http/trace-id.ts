const ALPHABET = 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789_';
const LENGTH = 21;

export function generateTraceId(): string {
  let id = '';
  while (id.length < LENGTH) id += ALPHABET.charAt(Math.floor(Math.random() * ALPHABET.length));
  return id;
}
