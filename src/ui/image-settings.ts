/** Shown until a remote image has loaded. */
export const DEFAULT_PLACEHOLDER = { blurhash: 'L6PZfSi_.AyE_3t7t7R**0o#ofWB' };

export const CACHE_POLICIES = {
  avatar: 'memory-disk',
  thumbnail: 'disk',
  cover: 'memory-disk',
} as const;

/** Duration of the fade-in after an image has loaded, in milliseconds. */
export const DEFAULT_TRANSITION = 200;
