import { asFlag, storedValue } from '@/platform/storage/stored-value';

/** Whether the user has ever opened the WeChat reading assistant. */
const storedVisited = storedValue('tidewick_helper_visited', asFlag, false);

export const hasVisitedHelper = () => storedVisited.get();

export async function setHelperVisited(): Promise<void> {
  await storedVisited.set(true);
}
