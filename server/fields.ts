import { badField } from './errors';

/**
 * Reads the fields of a request. Throws if a field has the wrong type, or if a required one is
 * missing.
 */
export class Fields {
  private readonly record: Record<string, unknown>;

  constructor(value: unknown) {
    if (typeof value !== 'object' || value === null || Array.isArray(value)) {
      throw badField('请求内容应为对象');
    }
    this.record = value as Record<string, unknown>;
  }

  has(name: string) {
    return this.record[name] !== undefined && this.record[name] !== null;
  }

  /** A required string that must not be empty. */
  requiredText(name: string): string {
    const value = this.text(name);
    if (!value) throw badField(name);
    return value;
  }

  text(name: string, fallback = ''): string {
    return this.read(name, fallback, (value) => typeof value === 'string');
  }

  /** Also accepts numeric strings, as in queries and cursors. */
  number(name: string, fallback = 0): number {
    const value = this.record[name];
    if (value === '') return fallback;
    if (typeof value === 'string' && Number.isFinite(Number(value))) return Number(value);
    return this.read(name, fallback, Number.isFinite);
  }

  flag(name: string): boolean {
    return this.read(name, false, (value) => typeof value === 'boolean');
  }

  texts(name: string): string[] {
    return this.list(name, (item) => typeof item === 'string');
  }

  /** Some requests contain ids as strings, others as numbers. */
  ids(name: string): string[] {
    return this.list(name, (item) => ['string', 'number'].includes(typeof item)).map(String);
  }

  numbers(name: string): number[] {
    return this.list(name, Number.isFinite);
  }

  nested(name: string): Fields {
    return new Fields(this.record[name] ?? {});
  }

  records(name: string): Fields[] {
    return this.list<unknown>(name, () => true).map((item) => new Fields(item));
  }

  private read<T>(name: string, fallback: T, isValid: (value: unknown) => boolean): T {
    if (!this.has(name)) return fallback;
    if (!isValid(this.record[name])) throw badField(name);
    return this.record[name] as T;
  }

  private list<T = unknown>(name: string, isValid: (item: unknown) => boolean): T[] {
    return this.read<T[]>(name, [], (value) => Array.isArray(value) && value.every(isValid));
  }
}
