import { useIsFocused, useRouter } from 'expo-router';
import { type ReactNode, useEffect, useEffectEvent } from 'react';
import { StyleSheet } from 'react-native';

import { LoadState } from '@/components/loading/LoadState';
import type { UserInfo } from '@/services/api/types/account';
import { isLoginModalOpen } from '@/shell/auth/login-modal';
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
  const isFocused = useIsFocused();
  const { user, isLoggedIn, isLoading, refreshUser } = useAuth();
  const { busy, run } = useScreenTask();
  const isGuest = !isLoading && !isLoggedIn;

  const leave = useEffectEvent(() => {
    if (isGuest && isFocused) router.dismissTo('/');
  });
  // A login that ends by itself asks for a new one over this screen, which may bring the account back.
  useEffect(() => {
    if (!isLoginModalOpen()) leave();
  }, [isGuest]);
  useEffect(() => leave(), [isFocused]);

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
