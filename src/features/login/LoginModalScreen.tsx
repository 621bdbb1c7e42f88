import { useEffect, useEffectEvent, useRef } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';

import { trapFocus } from '@/platform/navigation/modal-screen';
import { ToastRoot } from '@/ui/ToastRoot';

import { BindPhoneScreen } from './BindPhoneScreen';
import { OtpLoginScreen } from './OtpLoginScreen';
import { PasswordLoginScreen } from './PasswordLoginScreen';
import { useLoginFlow } from './use-login-flow';

/**
 * The app's login, with the screens of all login methods. It opens on top of the screen that needs
 * an account.
 */
export function LoginModalScreen() {
  const flow = useLoginFlow();
  const { height } = useWindowDimensions();
  const offset = useSharedValue(height);
  const screen = useRef<View>(null);
  const close = useEffectEvent(flow.handleClose);
  const checking = flow.mode === 'checking';

  useEffect(() => trapFocus(screen.current, () => close()), []);

  useEffect(() => {
    if (!checking) offset.set(withTiming(0, { duration: 300 }));
  }, [checking, offset]);

  const slide = useAnimatedStyle(() => ({ transform: [{ translateY: offset.get() }] }));

  return (
    <View ref={screen} style={styles.fill}>
      {flow.mode === 'bindPhone' ? (
        <BindPhoneScreen
          openInfo={flow.openInfo}
          onBindSuccess={flow.handleBindSuccess}
          onBack={flow.switchToOtp}
        />
      ) : (
        <Animated.View style={[styles.fill, slide]}>
          {flow.mode === 'otp' && (
            <OtpLoginScreen
              showCloseButton
              onClose={flow.handleClose}
              onLoginSuccess={flow.handleLoginSuccess}
              onSwitchToPassword={flow.switchToPassword}
              onNeedBindPhone={flow.handleNeedBindPhone}
            />
          )}
          {flow.mode === 'password' && (
            <PasswordLoginScreen
              onLoginSuccess={flow.handleLoginSuccess}
              onClose={flow.handleClose}
              onSwitchToOtp={flow.switchToOtp}
            />
          )}
        </Animated.View>
      )}
      {!checking && <ToastRoot />}
    </View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
