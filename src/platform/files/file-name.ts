/**
 * Whether a name that is appended to a folder's path can only refer to a file in that folder, even
 * after URL decoding.
 */
export function isPlainFileName(name: string): boolean {
  let decoded = name;
  try {
    decoded = decodeURIComponent(name);
  } catch {
    // The name contains a "%" but isn't URL-encoded, so only check it as it is.
  }
  return [name, decoded].every(
    (text) => text.trim() !== '' && text !== '.' && text !== '..' && !/[/\\\0]/.test(text),
  );
}

export function checkFileNames(names: string[]): void {
  const bad = names.find((name) => !isPlainFileName(name));
  if (bad !== undefined) throw new Error(`Not a plain file name: ${JSON.stringify(bad)}`);
}
