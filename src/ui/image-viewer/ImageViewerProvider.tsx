import { createContext, useContext, useState, type ReactNode } from 'react';

import { getImageUrl, type LocateImage, type ViewerImage } from './viewer-image';

type ImageViewerState = {
  images: ViewerImage[];
  currentIndex: number;
  sliderVisible: boolean;
  /** Whether the top bar and the thumbnails are shown. */
  toolsVisible: boolean;
  handleLocateImage?: LocateImage;
  setCurrentIndex: (index: number) => void;
  updateCurrentIndex: (index: number) => void;
  setSliderVisible: (visible: boolean) => void;
  setToolsVisible: (visible: boolean) => void;
  onClose: () => void;
};

export type ImageViewerInitialState = {
  images: ViewerImage[];
  initialIndex?: number;
  handleLocateImage?: LocateImage;
  initialVisible?: boolean;
  onCloseExternal?: () => void;
};

const ImageViewerContext = createContext<ImageViewerState | null>(null);

export function ImageViewerProvider({
  initialState,
  children,
}: {
  initialState: ImageViewerInitialState;
  children: ReactNode;
}) {
  const { initialIndex = 0, initialVisible = false } = initialState;
  const [images] = useState(() => initialState.images.filter(getImageUrl));
  const [currentIndex, setCurrentIndex] = useState(() => {
    // Images without a URL are left out, which changes the index of the tapped image.
    const before = initialState.images.slice(0, Math.max(0, initialIndex)).filter(getImageUrl);
    return Math.max(0, Math.min(before.length, images.length - 1));
  });
  const [sliderVisible, setSliderVisible] = useState(initialVisible);
  const [toolsVisible, setToolsVisible] = useState(true);

  const onClose = () => {
    setSliderVisible(false);
    initialState.onCloseExternal?.();
  };

  return (
    <ImageViewerContext.Provider
      value={{
        images,
        currentIndex,
        sliderVisible,
        toolsVisible,
        handleLocateImage: initialState.handleLocateImage,
        setCurrentIndex,
        updateCurrentIndex: setCurrentIndex,
        setSliderVisible,
        setToolsVisible,
        onClose,
      }}
    >
      {children}
    </ImageViewerContext.Provider>
  );
}

export function useImageViewer(): ImageViewerState {
  const viewer = useContext(ImageViewerContext);
  if (!viewer) throw new Error('useImageViewer must be used within ImageViewerProvider');
  return viewer;
}
