/** The browser caches images itself, so there is nothing to clear. */
export async function clearPictureCache(): Promise<boolean> {
  return true;
}
