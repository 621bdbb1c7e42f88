/** The pictures lie in the browser's own cache, so that there is nothing left to clear. */
export async function clearPictureCache(): Promise<boolean> {
  return true;
}
