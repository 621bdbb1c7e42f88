import { ImageViewer } from './ImageViewer';
import type { LocateImage, ViewerImage } from './viewer-image';

type ImageViewerOverlayProps = {
  /** The pictures and the tapped one's place among them; null while the viewer is closed. */
  state: { images: ViewerImage[]; index: number } | null;
  onClose: () => void;
  /** Offers to show a picture where it stands in the original text. */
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
