import { useRouter } from 'expo-router';
import { Fragment, type ReactNode, useState } from 'react';
import { StyleSheet } from 'react-native';

import { LoadState } from '@/components/loading/LoadState';
import { useRedirectWhenFocused } from '@/platform/navigation/use-redirect-when-focused';
import type { UserInfo } from '@/services/api/types/account';
import { useAuth } from '@/shell/auth/use-auth';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { ThemedView } from '@/ui/ThemedView';
import { useScreenTask } from '@/ui/use-screen-task';

interface AccountGateProps {
  title: string;
  children: (user: UserInfo) => ReactNode;
}

/**
 * Renders an account screen once the user has loaded. Guests are sent to the home tab. If the login
 * expires, the screen stays mounted while the user logs in again, so that no typed text is lost.
 */
export function AccountGate({ title, children }: AccountGateProps) {
  const router = useRouter();
  const { user, isLoggedIn, isLoading, refreshUser } = useAuth();
  const { busy, run } = useScreenTask();
  const isGuest = !isLoading && !isLoggedIn;
  const [lastUser, setLastUser] = useState(user);
  if (user && user !== lastUser) setLastUser(user);

  useRedirectWhenFocused(isGuest, () => router.dismissTo('/'));

  const shownUser = user ?? (isGuest ? lastUser : null);
  // The key remounts the screen for another account, so that no typed text is carried over.
  if (shownUser) return <Fragment key={shownUser.uid}>{children(shownUser)}</Fragment>;
  return (
    <ThemedView style={styles.screen}>
      {!isGuest && (
        <>
          <ScreenHeader title={title} />
          <LoadState
            query={{ isFetching: isLoading || busy, refetch: () => run(() => refreshUser()) }}
          />
        </>
      )}
    </ThemedView>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1 } });
