/** One test of an article: whether its title or its text has a keyword. */
export interface FilterCondition {
  id: string;
  field: 'title' | 'content';
  operator: 'include' | 'exclude';
  value: string;
}

/** An article passes a group when all its conditions hold, and a filter when one of its groups does. */
export interface FilterGroup {
  id: string;
  conditions: FilterCondition[];
}

type Stored = Record<string, unknown>;

const isRecord = (value: unknown): value is Stored => typeof value === 'object' && value !== null;
const records = (value: unknown): Stored[] => (Array.isArray(value) ? value.filter(isRecord) : []);
const textOf = (value: unknown) => (typeof value === 'string' ? value : '');

/** In filters saved long ago the groups have no ids, and numbers stand for the words. */
const isOldForm = ([first]: unknown[]) => !isRecord(first) || !('id' in first);

function toCondition(condition: Stored, isOld: boolean, id = textOf(condition.id)) {
  const value = textOf(condition.value);
  if (!isOld) return { ...condition, id, value } as FilterCondition;
  const field = condition.field === 1 ? 'title' : 'content';
  const operator = condition.operator === 1 ? 'include' : 'exclude';
  return { id, field, operator, value } satisfies FilterCondition;
}

/** Reads a channel's stored filter for display; what can't be read is no filter. */
export function parseFilterGroups(stored?: string | null): FilterGroup[] {
  let list: unknown;
  try {
    list = JSON.parse(stored || '[]');
  } catch {
    return [];
  }
  if (!Array.isArray(list)) return [];
  const isOld = isOldForm(list);
  return list
    .map((group: unknown, index) => {
      const { id, conditions } = isRecord(group) ? group : {};
      return {
        id: String(id || `group_${index}`),
        conditions: records(conditions)
          .map((condition) => toCondition(condition, isOld))
          .filter(({ value }) => value.trim()),
      };
    })
    .filter(({ conditions }) => conditions.length > 0);
}

export const countConditions = (groups: readonly FilterGroup[]) =>
  groups.reduce((count, { conditions }) => count + conditions.length, 0);

/** Seven random digits and small letters. */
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

/** Gives each record the id that it has, unless that is none or another's already. */
function idGiver() {
  const given = new Set<string>();
  return (id: unknown, otherwise: string): string => {
    let own = textOf(id) || otherwise;
    while (given.has(own)) own = generateId();
    given.add(own);
    return own;
  };
}

/**
 * Reads a channel's stored filter of either form for editing, so that each condition can be changed
 * alone; nothing when it can't be read.
 */
export function convertLegacyFilterGroups(stored: string): FilterGroup[] | undefined {
  try {
    const list: unknown = JSON.parse(stored);
    if (!Array.isArray(list)) throw new Error('The filter is no list');
    const isOld = isOldForm(list);
    const groupId = idGiver();
    const conditionId = idGiver();
    return records(list)
      .map((group, i) => ({
        // A save sends back what a newer version has stored in it.
        ...(!isOld && group),
        id: groupId(group.id, `group-${i}`),
        conditions: records(group.conditions).map((condition, j) =>
          toCondition(condition, isOld, conditionId(condition.id, `cond-${i}-${j}`)),
        ),
      }))
      .filter(({ conditions }) => conditions.length > 0);
  } catch (error) {
    console.warn('Failed to parse condition_groups:', error);
    return undefined;
  }
}
