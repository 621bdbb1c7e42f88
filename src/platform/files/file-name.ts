/** Whether a name stands for a file itself and leads nowhere else, even once it is decoded. */
export function isPlainFileName(name: string): boolean {
  let decoded = name;
  try {
    decoded = decodeURIComponent(name);
  } catch {
    // A stray per cent sign: the name is no encoded text and stands for itself.
  }
  return [name, decoded].every(
    (text) => text.trim() !== '' && text !== '.' && text !== '..' && !/[/\\\0]/.test(text),
  );
}

export function checkFileNames(names: string[]): void {
  const bad = names.find((name) => !isPlainFileName(name));
  if (bad !== undefined) throw new Error(`Not a plain file name: ${JSON.stringify(bad)}`);
}
