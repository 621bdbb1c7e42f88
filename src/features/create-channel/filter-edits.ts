import {
  createDefaultCondition,
  createDefaultGroup,
  type FilterCondition,
  type FilterGroup,
} from '@/components/channel/filter-groups';

export const MAX_CONDITIONS = 5;
export const MAX_GROUPS = 30;

const isFilled = ({ value }: FilterCondition) => value.trim() !== '';

export const hasKeyword = (groups: readonly FilterGroup[]) =>
  groups.some(({ conditions }) => conditions.some(isFilled));

/** Changes the conditions of one group. A group without conditions is removed. */
function changeGroup(
  groups: readonly FilterGroup[],
  groupId: string,
  change: (conditions: FilterCondition[]) => FilterCondition[],
): FilterGroup[] {
  return groups
    .map((group) =>
      group.id === groupId ? { ...group, conditions: change(group.conditions) } : group,
    )
    .filter(({ conditions }) => conditions.length > 0);
}

export const changeCondition = (
  groups: readonly FilterGroup[],
  groupId: string,
  conditionId: string,
  change: Partial<FilterCondition>,
) =>
  changeGroup(groups, groupId, (conditions) =>
    conditions.map((condition) =>
      condition.id === conditionId ? { ...condition, ...change } : condition,
    ),
  );

export const removeCondition = (
  groups: readonly FilterGroup[],
  groupId: string,
  conditionId: string,
) =>
  changeGroup(groups, groupId, (conditions) => conditions.filter(({ id }) => id !== conditionId));

export const addCondition = (groups: readonly FilterGroup[], groupId: string) =>
  changeGroup(groups, groupId, (conditions) =>
    conditions.length < MAX_CONDITIONS ? [...conditions, createDefaultCondition()] : conditions,
  );

export const addGroup = (groups: readonly FilterGroup[]): FilterGroup[] =>
  groups.length < MAX_GROUPS ? [...groups, createDefaultGroup()] : [...groups];

/** Removes conditions without a keyword, and groups without conditions. */
export const filledGroups = (groups: readonly FilterGroup[]): FilterGroup[] =>
  groups
    .map(({ id, conditions }) => ({
      id,
      conditions: conditions
        .filter(isFilled)
        .map(({ id, field, operator, value }) => ({ id, field, operator, value })),
    }))
    .filter(({ conditions }) => conditions.length > 0);
