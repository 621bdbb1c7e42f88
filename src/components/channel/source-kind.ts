import type { InfoSource } from '@/services/api/types/channels';

const KINDS: Record<number, string> = { 1: '网站', 2: '公众号', 3: '播客', 4: 'RSS' };

/** Returns an empty string for types that this app version doesn't know. */
export const getInfoSourceTypeName = (kind: number | undefined) => KINDS[kind ?? 0] ?? '';

/**
 * The type to show for a source. `inner_source_type` is the kind of source that the server actually
 * reads, which may differ from `info_source_type`. 0 means no type.
 */
export const getDisplayedSourceType = ({ info_source_statics, info_source_type }: InfoSource) =>
  info_source_statics?.inner_source_type ?? info_source_type ?? 0;

export const isWeChatAccount = ({ info_source_type }: InfoSource) => info_source_type === 2;
