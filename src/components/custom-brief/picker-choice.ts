/** Adds the id to the selection, or removes it. */
export const toggled = (chosen: string[], id: string): string[] =>
  chosen.includes(id) ? chosen.filter((other) => other !== id) : [...chosen, id];

export const hasAll = (chosen: string[], ids: string[]): boolean =>
  ids.length > 0 && ids.every((id) => chosen.includes(id));

/** Selects all given ids, or deselects them if all are selected. Other ids stay unchanged. */
export const allToggled = (chosen: string[], ids: string[]): string[] =>
  hasAll(chosen, ids)
    ? chosen.filter((id) => !ids.includes(id))
    : [...chosen, ...ids.filter((id) => !chosen.includes(id))];

/** Items whose name contains the text, ignoring case. */
export function matching<Item extends { name?: string }>(items: Item[], text: string): Item[] {
  const wanted = text.trim().toLowerCase();
  return wanted ? items.filter(({ name }) => name?.toLowerCase().includes(wanted)) : items;
}
