/**
 * Rejects when the text can't be copied. expo-clipboard reports success even if the browser has
 * refused.
 */
export async function copyText(text: string): Promise<void> {
  try {
    await navigator.clipboard.writeText(text);
  } catch {
    // Without permission, or on a page without https.
    copyFromTextField(text);
  }
}

function copyFromTextField(text: string): void {
  const field = document.createElement('textarea');
  field.value = text;
  document.body.append(field);
  field.select();
  const isCopied = document.execCommand('copy');
  field.remove();
  if (!isCopied) throw new Error('The text could not be copied');
}
