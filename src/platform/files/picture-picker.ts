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

/** A square cut out by the reader; a browser gives the picture as it is. */
const SQUARE: ImagePickerOptions = {
  mediaTypes: ['images'],
  allowsEditing: true,
  aspect: [1, 1],
  quality: 0.8,
  base64: true,
};

/** Whether a photo can be taken without asking the reader for anything. */
export async function hasCameraAccess(): Promise<boolean> {
  const [camera, album] = await Promise.all([
    getCameraPermissionsAsync(),
    getMediaLibraryPermissionsAsync(),
  ]);
  return camera.granted && album.granted;
}

export async function requestCameraAccess(): Promise<boolean> {
  // One after the other: the system shows one question at a time.
  const camera = await requestCameraPermissionsAsync();
  const album = await requestMediaLibraryPermissionsAsync();
  return camera.granted && album.granted;
}

export async function requestAlbumAccess(): Promise<boolean> {
  return (await requestMediaLibraryPermissionsAsync()).granted;
}

/** The picture as Base64 text; null when the reader took none. */
export const takeSquarePhoto = async () => toText(await launchCameraAsync(SQUARE));
export const pickSquarePicture = async () => toText(await launchImageLibraryAsync(SQUARE));

/** The address of a picture as it is; null when the reader took none. */
export async function pickPicture(): Promise<string | null> {
  const { canceled, assets } = await launchImageLibraryAsync({
    mediaTypes: ['images'],
    quality: 0.8,
  });
  return (!canceled && assets[0]?.uri) || null;
}

function toText({ canceled, assets }: ImagePickerResult): string | null {
  const picture = canceled ? undefined : assets[0];
  if (picture && !picture.base64) throw new Error('The picture cannot be read');
  return picture?.base64 ?? null;
}
