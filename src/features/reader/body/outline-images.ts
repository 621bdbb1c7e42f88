import type { CitedPassages, MountImage } from '@/services/api/types/ai-content';

import type { BodyImage } from './protocol';

/** An image of an outline node, as the full-screen viewer needs it. */
export interface ImageItem {
  url: string;
  img_url: string;
  caption: string;
  entry_id?: string;
  position_id: number;
  theme_color: string;
  cropped_url: string;
  crop_reason: number;
  position?: CitedPassages;
}

const DEFAULT_THEME_COLOR = 'rgba(0, 0, 0, 0.6)';

/** Converts a node's images. `entryId` and `position` are defaults for images without their own. */
export function convertMountImagesToImageItems(
  images: (string | MountImage)[] | null | undefined,
  entryId: string | undefined,
  position?: CitedPassages,
): ImageItem[] {
  if (!Array.isArray(images) || images.length === 0) {
    console.warn('[outline] no pictures to convert');
    return [];
  }
  return images.flatMap((entry) => {
    const image = typeof entry === 'string' ? { url: entry } : entry;
    if (typeof image !== 'object' || image === null) {
      console.warn('[outline] a picture that is none', entry);
      return [];
    }
    const url = image.img_url || image.url || '';
    return {
      url,
      img_url: url,
      caption: image.caption || '',
      entry_id: image.entry_id || entryId,
      position_id: image.position_id || 0,
      theme_color: image.theme_color || DEFAULT_THEME_COLOR,
      cropped_url: image.cropped_url || url,
      crop_reason: image.crop_reason || 0,
      position: image.position ?? position,
    };
  });
}

/** Builds the page's image list, and the viewer's images by node id. */
export function buildImagePayload(groups: Map<string, ImageItem[]>) {
  const images: BodyImage[] = [];
  const registry = new Map<string, ImageItem[]>();
  for (const [groupId, items] of groups) {
    const shown = items.filter(({ img_url, url }) => img_url || url);
    if (shown.length === 0) continue;
    registry.set(groupId, shown);
    shown.forEach((item, index) =>
      images.push({
        groupId,
        index,
        url: item.img_url || item.url,
        croppedUrl: item.cropped_url,
        caption: item.caption,
        cropReason: item.crop_reason,
      }),
    );
  }
  return { images, registry };
}
