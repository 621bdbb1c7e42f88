import { ImageViewer } from './ImageViewer';
import type { LocateImage, ViewerImage } from './viewer-image';

type ImageViewerOverlayProps = {
  /** The images, and the index of the tapped one; null while the viewer is closed. */
  state: { images: ViewerImage[]; index: number } | null;
  onClose: () => void;
  /** Adds a button that shows an image with a `position` at that place in the original article. */
  handleLocateImage?: LocateImage;
};

export function ImageViewerOverlay({ state, onClose, handleLocateImage }: ImageViewerOverlayProps) {
  if (!state) return null;
  return (
    <ImageViewer
      images={state.images}
      initialIndex={state.index}
      initialVisible
      handleLocateImage={handleLocateImage}
      onCloseExternal={onClose}
    />
  );
}
