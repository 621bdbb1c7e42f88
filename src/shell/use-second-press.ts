import { useNavigation } from 'expo-router';
import { useEffect, useEffectEvent } from 'react';

/** Calls back when the reader presses the button of the tab that is shown already. */
export function useSecondPress(onPress: () => void): void {
  const navigation = useNavigation();
  const press = useEffectEvent(onPress);
  useEffect(
    () =>
      navigation.addListener('tabPress' as never, (event: { preventDefault?: () => void }) => {
        if (!navigation.isFocused()) return;
        event.preventDefault?.();
        press();
      }),
    [navigation],
  );
}
