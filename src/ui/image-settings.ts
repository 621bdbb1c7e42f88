/** Shown, softly blurred, until a remote picture has come. */
export const DEFAULT_PLACEHOLDER = { blurhash: 'L6PZfSi_.AyE_3t7t7R**0o#ofWB' };

export const CACHE_POLICIES = {
  avatar: 'memory-disk',
  thumbnail: 'disk',
  cover: 'memory-disk',
} as const;

/** The fade-in of a freshly loaded picture, in milliseconds. */
export const DEFAULT_TRANSITION = 200;
