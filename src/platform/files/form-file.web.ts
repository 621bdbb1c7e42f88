export async function toFormFile(uri: string, type: string, name: string): Promise<Blob> {
  const response = await fetch(uri);
  return new File([await response.blob()], name, { type });
}
