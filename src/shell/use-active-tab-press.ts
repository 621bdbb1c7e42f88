import { useNavigation } from 'expo-router';
import { useEffect, useEffectEvent } from 'react';

/** Calls `onPress` when the user presses the button of the tab that is already visible. */
export function useActiveTabPress(onPress: () => void): void {
  const navigation = useNavigation();
  const press = useEffectEvent(onPress);
  useEffect(
    () =>
      navigation.addListener('tabPress' as never, () => {
        if (navigation.isFocused()) press();
      }),
    [navigation],
  );
}
