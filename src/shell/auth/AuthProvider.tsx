import { type ReactNode, useEffect, useState } from 'react';
import { useStore } from 'zustand';

import { createAuthSession } from './auth-session';
import { createPendingActions } from './pending-actions';
import { AuthContext } from './use-auth';

export function AuthProvider({ children }: { children: ReactNode }) {
  const [session] = useState(createAuthSession);
  const [pendingActions] = useState(createPendingActions);
  const { user, hasTokens, isLoading } = useStore(session.store);

  useEffect(() => session.start(), [session]);
  useEffect(() => session.handleUserChange(user), [session, user]);

  const value = {
    user,
    isLoggedIn: hasTokens || user !== null,
    isLoading,
    ...session.operations,
    ...pendingActions,
  };
  return <AuthContext value={value}>{children}</AuthContext>;
}
