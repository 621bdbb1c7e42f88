import { type Href, useIsFocused, useRouter } from 'expo-router';
import { type ReactNode, useEffect, useEffectEvent, useRef } from 'react';
import { View } from 'react-native';

import { openLoginModal } from '@/shell/auth/login-modal';
import { useAuth } from '@/shell/auth/use-auth';
import { SplashScreenView } from '@/shell/SplashScreenView';

interface RequireAuthProps {
  children: ReactNode;
  /** Where a login that was asked for here leads. */
  returnRoute?: Href;
  /** When the reader closes the login without one; else they are led home. */
  onClose?: () => void;
}

/** Draws a screen for those who are logged in, and asks the others for a login. */
export function RequireAuth({ children, returnRoute, onClose }: RequireAuthProps) {
  const router = useRouter();
  const { isLoggedIn, isLoading, setPendingAction, setPendingLoginClose } = useAuth();
  // The screen has its focus back before a closed login leads away from it.
  const hasAsked = useRef(false);

  const leave = useEffectEvent(() => {
    hasAsked.current = false;
    if (onClose) onClose();
    else router.replace('/');
  });
  const ask = useEffectEvent(() => {
    if (isLoading || isLoggedIn || hasAsked.current || !openLoginModal(router)) return;
    hasAsked.current = true;
    if (returnRoute) setPendingAction(() => router.navigate(returnRoute));
    setPendingLoginClose(() => leave());
  });

  useEffect(() => {
    if (isLoggedIn) hasAsked.current = false;
  }, [isLoggedIn]);
  const isFocused = useIsFocused();
  useEffect(() => {
    if (isFocused) ask();
  }, [isFocused, isLoading]);

  if (isLoading) return <SplashScreenView />;
  return isLoggedIn ? children : <View style={{ flex: 1 }} />;
}
