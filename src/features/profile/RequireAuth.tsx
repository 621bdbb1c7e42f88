import { type Href, useIsFocused, useNavigation, useRouter } from 'expo-router';
import { type ReactNode, useEffect, useEffectEvent, useRef } from 'react';
import { View } from 'react-native';

import { isLoginModalOpen, openLoginModal } from '@/shell/auth/login-modal';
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
  const navigation = useNavigation();
  const isFocused = useIsFocused();
  const { isLoggedIn, isLoading, setPendingAction, setPendingLoginClose } = useAuth();
  // The screen has its focus back before a closed login leads away from it.
  const hasAsked = useRef(false);

  const leave = useEffectEvent(() => {
    hasAsked.current = false;
    // A link has closed the login, and shows another screen.
    if (!navigation.isFocused()) return;
    if (onClose) onClose();
    else router.replace('/');
  });
  const ask = useEffectEvent(() => {
    if (isLoading || isLoggedIn || hasAsked.current) return;
    // One that has just opened because the last login has ended does as well.
    if (!openLoginModal(router) && !isLoginModalOpen()) return;
    hasAsked.current = true;
    if (returnRoute) setPendingAction(() => router.navigate(returnRoute));
    setPendingLoginClose(() => leave());
  });

  useEffect(() => {
    if (isLoggedIn) hasAsked.current = false;
  }, [isLoggedIn]);
  // A tab is first drawn when it is chosen.
  const wasFocused = useRef(true);
  useEffect(() => {
    // The login that follows the end of another may have taken the focus already.
    if (isFocused || (wasFocused.current && isLoginModalOpen())) ask();
    wasFocused.current = isFocused;
  }, [isFocused, isLoading, isLoggedIn]);

  if (isLoading) return <SplashScreenView />;
  return isLoggedIn ? children : <View style={{ flex: 1 }} />;
}
