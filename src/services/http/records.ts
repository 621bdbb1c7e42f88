type Json = Record<string, unknown>;

const isRecord = (value: unknown): value is Json =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** Names of fields that hold a map of which the app reads only the keys. Its values may be null. */
const KEY_MAPS = new Set(['channel_2_subscribe_id', 'unsafe_word']);

/**
 * Removes null fields and null list items at every depth. If a list contains objects, all its other
 * items are removed, too. The server sometimes sends such values, and components shouldn't have to
 * check for them. The maps in `KEY_MAPS` stay unchanged.
 */
export function dropNulls<T>(data: T): T {
  if (Array.isArray(data)) {
    const isValid = data.some(isRecord) ? isRecord : (item: unknown) => (item ?? null) !== null;
    return data.filter(isValid).map(dropNulls) as T;
  }
  if (!isRecord(data)) return data;
  // A plain loop: large responses made the shorter `Object.fromEntries` slow.
  const record: Json = {};
  for (const name in data) {
    const value = data[name];
    if (value !== null) record[name] = KEY_MAPS.has(name) ? value : dropNulls(value);
  }
  return record as T;
}
