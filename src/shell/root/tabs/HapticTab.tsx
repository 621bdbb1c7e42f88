import type { BottomTabBarButtonProps } from 'expo-router/js-tabs';
import { PlatformPressable } from 'expo-router/react-navigation';
import { View } from 'react-native';

import { useGuideTarget } from '@/shell/guides/FeatureGuideProvider';

/** A tab's button. With a `guideId`, feature guides can point at it. */
export function HapticTab({ guideId, ...props }: BottomTabBarButtonProps & { guideId?: string }) {
  const view = useGuideTarget(guideId);
  return (
    <View ref={view} style={{ flex: 1 }} collapsable={false}>
      <PlatformPressable {...props} />
    </View>
  );
}
