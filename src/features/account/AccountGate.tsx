import { useRouter } from 'expo-router';
import { Fragment, type ReactNode, useState } from 'react';
import { StyleSheet } from 'react-native';

import { LoadState } from '@/components/loading/LoadState';
import { useWhenOnTop } from '@/platform/navigation/use-when-on-top';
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
 * Draws a screen of the account once its record is known. Without a login it leads home. While a
 * login that has ended by itself is asked for again, the screen stays with all that was typed there.
 */
export function AccountGate({ title, children }: AccountGateProps) {
  const router = useRouter();
  const { user, isLoggedIn, isLoading, refreshUser } = useAuth();
  const { busy, run } = useScreenTask();
  const isGuest = !isLoading && !isLoggedIn;
  const [lastUser, setLastUser] = useState(user);
  if (user && user !== lastUser) setLastUser(user);

  useWhenOnTop(isGuest, () => router.dismissTo('/'));

  const shown = user ?? (isGuest ? lastUser : null);
  // What was begun for one account is nothing for the next.
  if (shown) return <Fragment key={shown.uid}>{children(shown)}</Fragment>;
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
