import { useFocusEffect, useRouter } from 'expo-router';
import { type ReactNode, useCallback } from 'react';
import { StyleSheet } from 'react-native';

import { LoadState } from '@/components/LoadState';
import type { UserInfo } from '@/services/api/types/account';
import { useAuth } from '@/shell/auth/use-auth';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { ThemedView } from '@/ui/ThemedView';
import { useScreenTask } from '@/ui/use-screen-task';

interface AccountGateProps {
  title: string;
  children: (user: UserInfo) => ReactNode;
}

/** Draws a screen of the account once its record is known. Without a login it leads home. */
export function AccountGate({ title, children }: AccountGateProps) {
  const router = useRouter();
  const { user, isLoggedIn, isLoading, refreshUser } = useAuth();
  const { busy, run } = useScreenTask();
  const isGuest = !isLoading && !isLoggedIn;

  // Not while the login stands over the screen: it may bring the account back.
  useFocusEffect(
    useCallback(() => {
      if (isGuest) router.dismissTo('/');
    }, [isGuest, router]),
  );

  if (user) return children(user);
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
