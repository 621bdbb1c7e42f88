import { type Href, useIsFocused, useNavigation, useRouter } from 'expo-router';
import { type ReactNode, useEffect, useEffectEvent, useRef } from 'react';
import { View } from 'react-native';

import { isLoginModalOpen, openLoginModal } from '@/shell/auth/login-modal';
import { useAuth } from '@/shell/auth/use-auth';
import { SplashScreenView } from '@/shell/SplashScreenView';

interface RequireAuthProps {
  children: ReactNode;
  /** The route to open after the user has logged in at the request of this component. */
  returnRoute?: Href;
  /** Called when the user closes the login without logging in. By default, the home tab opens. */
  onClose?: () => void;
}

/** Renders its children for a logged-in user, and opens the login for a guest. */
export function RequireAuth({ children, returnRoute, onClose }: RequireAuthProps) {
  const router = useRouter();
  const navigation = useNavigation();
  const isFocused = useIsFocused();
  const { isLoggedIn, isLoading, setPendingAction, setPendingLoginClose } = useAuth();
  // When the user closes the login, this screen gets the focus before `leave` runs. The login must
  // not open again then.
  const hasOpenedLogin = useRef(false);

  const leave = useEffectEvent(() => {
    hasOpenedLogin.current = false;
    // If a deep link has closed the login and opened another screen, stay on that screen.
    if (!navigation.isFocused()) return;
    if (onClose) onClose();
    else router.replace('/');
  });
  const requestLogin = useEffectEvent(() => {
    if (isLoading || isLoggedIn || hasOpenedLogin.current) return;
    // The login may already be open, because the previous login has just ended.
    if (!openLoginModal(router) && !isLoginModalOpen()) return;
    hasOpenedLogin.current = true;
    if (returnRoute) setPendingAction(() => router.navigate(returnRoute));
    setPendingLoginClose(() => leave());
  });

  useEffect(() => {
    if (isLoggedIn) hasOpenedLogin.current = false;
  }, [isLoggedIn]);
  // A tab is mounted when the user first selects it, so it starts focused.
  const wasFocused = useRef(true);
  useEffect(() => {
    // If a login has just ended, the login modal may already have taken the focus.
    if (isFocused || (wasFocused.current && isLoginModalOpen())) requestLogin();
    wasFocused.current = isFocused;
  }, [isFocused, isLoading, isLoggedIn]);

  if (isLoading) return <SplashScreenView />;
  return isLoggedIn ? children : <View style={{ flex: 1 }} />;
}
