import { asFlag, storedValue } from '@/platform/storage/stored-value';

/** Whether the user has ever opened the WeChat reading assistant. */
const visited = storedValue('tidewick_helper_visited', asFlag, false);

export const hasVisitedHelper = () => visited.get();

export async function setHelperVisited(): Promise<void> {
  await visited.set(true);
}
