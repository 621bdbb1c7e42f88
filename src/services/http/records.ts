type Json = Record<string, unknown>;

const isRecord = (value: unknown): value is Json =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/**
 * Servers send a null in a list now and then, or something else between its records. Nobody who
 * draws a list has to expect that: what is no record is dropped here, however deep the list lies.
 */
export function dropNonRecords<T>(data: T): T {
  if (Array.isArray(data)) {
    const fits = data.some(isRecord) ? isRecord : (item: unknown) => (item ?? null) !== null;
    return data.filter(fits).map(dropNonRecords) as T;
  }
  if (!isRecord(data)) return data;
  return Object.fromEntries(
    Object.entries(data).map(([name, value]) => [name, dropNonRecords(value)]),
  ) as T;
}
