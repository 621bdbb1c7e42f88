import type { InfoSource } from '@/services/api/types/channels';

const KINDS: Record<number, string> = { 1: '网站', 2: '公众号', 3: '播客', 4: 'RSS' };

/** Empty for a kind that this version doesn't know. */
export const getInfoSourceTypeName = (kind: number | undefined) => KINDS[kind ?? 0] ?? '';

/** The kind through which a source is read, which may differ from its own; 0 for none. */
export const shownKind = ({ info_source_statics, info_source_type }: InfoSource) =>
  info_source_statics?.inner_source_type ?? info_source_type ?? 0;

export const isWeChatAccount = ({ info_source_type }: InfoSource) => info_source_type === 2;
