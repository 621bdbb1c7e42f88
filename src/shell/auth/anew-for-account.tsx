import type { ComponentType } from 'react';

import { useAccountCount } from './use-account-count';

/** For a screen with a form: what one reader has typed there is nothing for the next. */
export function anewForAccount(Screen: ComponentType) {
  return function ScreenOfAccount() {
    return <Screen key={useAccountCount()} />;
  };
}
