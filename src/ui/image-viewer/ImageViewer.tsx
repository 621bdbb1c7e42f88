import { ImageViewerContainer } from './ImageViewerContainer';
import { ImageViewerProvider, type ImageViewerInitialState } from './ImageViewerProvider';

export function ImageViewer(initialState: ImageViewerInitialState) {
  return (
    <ImageViewerProvider initialState={initialState}>
      <ImageViewerContainer />
    </ImageViewerProvider>
  );
}
