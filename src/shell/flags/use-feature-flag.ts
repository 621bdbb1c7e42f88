import { exposeFeatureFlag } from './feature-flags';
import { resolveVariant } from './flag-rules';
import { useFeatureFlagStore } from './flag-store';

/** Reads one flag. Call `expose` when its variant takes effect. */
export function useFeatureFlag(key: string) {
  const variant = useFeatureFlagStore((state) => resolveVariant(state.flags, key));
  const enrolled = useFeatureFlagStore((state) => state.flags[key] !== undefined);
  const hydrated = useFeatureFlagStore((state) => state.hydrated);
  const expose = () => {
    if (enrolled) exposeFeatureFlag(key);
  };
  return { variant, hydrated, enrolled, expose };
}
