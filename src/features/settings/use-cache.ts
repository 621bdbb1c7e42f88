import { useEffect, useState } from 'react';

import { getCacheFolderSize } from '@/platform/files/files';
import { clearPictureCache } from '@/platform/picture-cache';
import { clearServerState } from '@/services/query/query-client';

const UNITS = ['B', 'KB', 'MB', 'GB'];

/** Returns a text such as "1.5 KB" or "10 MB". */
export function formatCacheSize(bytes: number | null): string {
  if (!bytes) return '0 B';
  const index = Math.min(Math.floor(Math.log(bytes) / Math.log(1024)), UNITS.length - 1);
  return `${Math.round((bytes / 1024 ** index) * 10) / 10} ${UNITS[index]}`;
}

/** In bytes; 0 if the size is unknown, as in a browser. */
export async function getCacheSize(): Promise<number> {
  try {
    return (await getCacheFolderSize()) ?? 0;
  } catch {
    return 0;
  }
}

export async function clearImageCache(): Promise<boolean> {
  try {
    return await clearPictureCache();
  } catch {
    return false;
  }
}

type ClearResult = { success: true } | { success: false; error: string };

/** The size of the cache folder, and a function that clears cached images and API responses. */
export function useCache() {
  const [cacheSize, setCacheSize] = useState(0);
  const [isLoading, setLoading] = useState(true);
  const [isClearing, setClearing] = useState(false);

  const refreshCacheSize = async () => {
    setLoading(true);
    setCacheSize(await getCacheSize());
    setLoading(false);
  };
  useEffect(() => {
    void getCacheSize().then((size) => {
      setCacheSize(size);
      setLoading(false);
    });
  }, []);

  const clearCache = async (): Promise<ClearResult> => {
    setClearing(true);
    try {
      clearServerState();
      if (!(await clearImageCache())) return { success: false, error: '清除图片缓存失败' };
      // Other files may remain in the cache folder. They are counted when the screen opens again.
      setCacheSize(0);
      return { success: true };
    } catch (error) {
      const message = error instanceof Error && error.message;
      return { success: false, error: message || '清除缓存失败' };
    } finally {
      setClearing(false);
    }
  };

  return {
    cacheSize,
    cacheSizeFormatted: isLoading ? '计算中...' : formatCacheSize(cacheSize),
    isLoading,
    isClearing,
    clearCache,
    refreshCacheSize,
  };
}
