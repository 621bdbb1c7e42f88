import { asFlag, storedValue } from '@/platform/storage/stored-value';

/** Whether the page of the WeChat reading assistant has been opened from the profile tab. */
const storedVisited = storedValue('tidewick_helper_visited', asFlag, false);

export const hasVisitedHelper = storedVisited.get;
export const setHelperVisited = () => storedVisited.set(true);
