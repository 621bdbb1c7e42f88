/** Does nothing: a page can't clear the browser's image cache. */
export async function clearPictureCache(): Promise<boolean> {
  return true;
}
