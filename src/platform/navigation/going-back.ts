/** Resolves when a step back that is asked for now has been taken. A phone takes it at once. */
export async function goneBack(): Promise<void> {}
