/** Requires an article's title or text to contain a keyword, or not to contain it. */
export interface FilterCondition {
  id: string;
  field: 'title' | 'content';
  operator: 'include' | 'exclude';
  value: string;
}

/** An article matches a group if all conditions match, and a filter if any group matches. */
export interface FilterGroup {
  id: string;
  conditions: FilterCondition[];
}

type Stored = Record<string, unknown>;

const isRecord = (value: unknown): value is Stored => typeof value === 'object' && value !== null;
const objectsIn = (value: unknown): Stored[] =>
  Array.isArray(value) ? value.filter(isRecord) : [];
const textOf = (value: unknown) => (typeof value === 'string' ? value : '');

/** Old filters have groups without ids, and numbers instead of the field and operator names. */
const isOldFormat = ([first]: unknown[]) => !isRecord(first) || !('id' in first);

function toCondition(condition: Stored, isOld: boolean, id = textOf(condition.id)) {
  const value = textOf(condition.value);
  if (!isOld) return { ...condition, id, value } as FilterCondition;
  const field = condition.field === 1 ? 'title' : 'content';
  const operator = condition.operator === 1 ? 'include' : 'exclude';
  return { id, field, operator, value } satisfies FilterCondition;
}

/** Parses a channel's stored filter for display. Returns an empty list if it is invalid. */
export function parseFilterGroups(stored?: string | null): FilterGroup[] {
  let list: unknown;
  try {
    list = JSON.parse(stored || '[]');
  } catch {
    return [];
  }
  if (!Array.isArray(list)) return [];
  const isOld = isOldFormat(list);
  return list
    .map((group: unknown, index) => {
      const { id, conditions } = isRecord(group) ? group : {};
      return {
        id: String(id || `group_${index}`),
        conditions: objectsIn(conditions)
          .map((condition) => toCondition(condition, isOld))
          .filter(({ value }) => value.trim()),
      };
    })
    .filter(({ conditions }) => conditions.length > 0);
}

export const countConditions = (groups: readonly FilterGroup[]) =>
  groups.reduce((count, { conditions }) => count + conditions.length, 0);

/** Up to seven random lowercase letters and digits. */
export const generateId = () => Math.random().toString(36).slice(2, 9);

export const createDefaultCondition = (): FilterCondition => ({
  id: generateId(),
  field: 'title',
  operator: 'include',
  value: '',
});

export const createDefaultGroup = (): FilterGroup => ({
  id: generateId(),
  conditions: [createDefaultCondition()],
});

/**
 * Returns a function that returns an id (or `fallback`, if there is none) unchanged the first time,
 * and a random id instead if it is already used.
 */
function createIdDeduplicator() {
  const usedIds = new Set<string>();
  return (id: unknown, fallback: string): string => {
    let uniqueId = textOf(id) || fallback;
    while (usedIds.has(uniqueId)) uniqueId = generateId();
    usedIds.add(uniqueId);
    return uniqueId;
  };
}

/**
 * Parses a channel's stored filter, old or new, for editing. Every group and condition gets a
 * unique id. Returns undefined if the filter is invalid.
 */
export function convertLegacyFilterGroups(stored: string): FilterGroup[] | undefined {
  try {
    const list: unknown = JSON.parse(stored);
    if (!Array.isArray(list)) throw new Error('The filter is no list');
    const isOld = isOldFormat(list);
    const uniqueGroupId = createIdDeduplicator();
    const uniqueConditionId = createIdDeduplicator();
    return objectsIn(list)
      .map((group, i) => ({
        // Keep fields that newer app versions have stored, so that saving doesn't delete them.
        ...(!isOld && group),
        id: uniqueGroupId(group.id, `group-${i}`),
        conditions: objectsIn(group.conditions).map((condition, j) =>
          toCondition(condition, isOld, uniqueConditionId(condition.id, `cond-${i}-${j}`)),
        ),
      }))
      .filter(({ conditions }) => conditions.length > 0);
  } catch (error) {
    console.warn('Failed to parse condition_groups:', error);
    return undefined;
  }
}
