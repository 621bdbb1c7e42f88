/** Adds an id to a choice, or takes it out. */
export const toggled = (chosen: string[], id: string): string[] =>
  chosen.includes(id) ? chosen.filter((other) => other !== id) : [...chosen, id];

export const hasAll = (chosen: string[], ids: string[]): boolean =>
  ids.length > 0 && ids.every((id) => chosen.includes(id));

/** Chooses all of the given ids, or none of them; others stay as they are. */
export const allToggled = (chosen: string[], ids: string[]): string[] =>
  hasAll(chosen, ids)
    ? chosen.filter((id) => !ids.includes(id))
    : [...chosen, ...ids.filter((id) => !chosen.includes(id))];

/** The records whose name holds the text, whatever its letter case. */
export function matching<Item extends { name?: string }>(items: Item[], text: string): Item[] {
  const wanted = text.trim().toLowerCase();
  return wanted ? items.filter(({ name }) => name?.toLowerCase().includes(wanted)) : items;
}
