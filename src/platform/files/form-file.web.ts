export async function toFormFile(uri: string, type: string, name: string): Promise<Blob> {
  const content = await fetch(uri);
  return new File([await content.blob()], name, { type });
}
