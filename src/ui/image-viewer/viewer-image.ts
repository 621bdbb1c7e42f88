export type ViewerImage = {
  img_url?: string | null;
  url?: string | null;
  caption?: string | null;
  /** Position in the original article. Without it, the image has no button to locate it there. */
  position?: unknown;
  entry_id?: unknown;
};

export type LocateImage = (
  image: { url: string } & Pick<ViewerImage, 'entry_id' | 'position'>,
) => void;

export function getImageUrl(image: ViewerImage | undefined): string {
  return image?.img_url || image?.url || '';
}
