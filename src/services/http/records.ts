type Json = Record<string, unknown>;

const isRecord = (value: unknown): value is Json =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** Maps whose keys are the message: the server may leave their values empty. */
const KEY_MAPS = new Set(['channel_2_subscribe_id', 'unsafe_word']);

/**
 * Servers send a null in a list now and then, or something else between its records, and null for a
 * field that has no value. Nobody who draws an answer has to expect that: what is no record leaves
 * its list here, and an empty field its record, however deep they lie. `KEY_MAPS` stay as they are.
 */
export function dropNulls<T>(data: T): T {
  if (Array.isArray(data)) {
    const fits = data.some(isRecord) ? isRecord : (item: unknown) => (item ?? null) !== null;
    return data.filter(fits).map(dropNulls) as T;
  }
  if (!isRecord(data)) return data;
  return Object.fromEntries(
    Object.entries(data).flatMap(([name, value]) =>
      value === null ? [] : [[name, KEY_MAPS.has(name) ? value : dropNulls(value)]],
    ),
  ) as T;
}
