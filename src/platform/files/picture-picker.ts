import {
  getCameraPermissionsAsync,
  getMediaLibraryPermissionsAsync,
  type ImagePickerOptions,
  type ImagePickerResult,
  launchCameraAsync,
  launchImageLibraryAsync,
  requestCameraPermissionsAsync,
  requestMediaLibraryPermissionsAsync,
} from 'expo-image-picker';

/** The user crops the image to a square. Browsers return it uncropped. */
const SQUARE_PICTURE_OPTIONS: ImagePickerOptions = {
  mediaTypes: ['images'],
  allowsEditing: true,
  aspect: [1, 1],
  quality: 0.8,
  base64: true,
};

/**
 * Whether a photo can be taken without a permission dialog. The app asks for access to the camera
 * and the album together.
 */
export async function hasCameraAccess(): Promise<boolean> {
  const [camera, album] = await Promise.all([
    getCameraPermissionsAsync(),
    getMediaLibraryPermissionsAsync(),
  ]);
  return camera.granted && album.granted;
}

export async function requestCameraAccess(): Promise<boolean> {
  // One after another: the system shows only one permission dialog at a time.
  const camera = await requestCameraPermissionsAsync();
  const album = await requestMediaLibraryPermissionsAsync();
  return camera.granted && album.granted;
}

export async function requestMediaLibraryAccess(): Promise<boolean> {
  return (await requestMediaLibraryPermissionsAsync()).granted;
}

/** The image as Base64, or null if the user has cancelled. */
export const takeSquarePhoto = async () =>
  toBase64(await launchCameraAsync(SQUARE_PICTURE_OPTIONS));
export const pickSquarePicture = async () =>
  toBase64(await launchImageLibraryAsync(SQUARE_PICTURE_OPTIONS));

/** The URI of an uncropped image, or null if the user has cancelled. */
export async function pickPicture(): Promise<string | null> {
  const { canceled, assets } = await launchImageLibraryAsync({
    mediaTypes: ['images'],
    quality: 0.8,
  });
  return (!canceled && assets[0]?.uri) || null;
}

function toBase64({ canceled, assets }: ImagePickerResult): string | null {
  const picture = canceled ? undefined : assets[0];
  if (picture && !picture.base64) throw new Error('The picture cannot be read');
  return picture?.base64 ?? null;
}
