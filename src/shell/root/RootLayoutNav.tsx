import { BottomSheetModalProvider } from '@gorhom/bottom-sheet';
import { DarkTheme, DefaultTheme, ThemeProvider, useRouter } from 'expo-router';
import { StatusBar } from 'expo-status-bar';
import { useEffect } from 'react';

import { useCreateChannelStore } from '@/components/channel/channel-draft';
import { FavoriteBannerProvider } from '@/components/favorite/FavoriteBannerProvider';
import { ShareProvider } from '@/components/share/ShareProvider';
import { DailyDigestPopupProvider } from '@/features/daily/DailyDigestPopupProvider';
import { DailyReportNotificationProvider } from '@/features/daily/DailyReportNotificationProvider';
import { DebugEntryBall } from '@/features/devtools/DebugEntryBall';
import { FloatingMiniPlayer } from '@/features/player/FloatingMiniPlayer';
import { onAccountLeft } from '@/shell/auth/last-account';
import { openLoginModal } from '@/shell/auth/login-modal';
import { useAuth } from '@/shell/auth/use-auth';
import { playerService } from '@/shell/player/player';
import { ModalQueueProvider } from '@/shell/popups/ModalQueueProvider';
import { UpdateModal } from '@/shell/update/UpdateModal';
import { useAppUpdateCheck } from '@/shell/update/use-app-update-check';
import { useWechat } from '@/shell/wechat/use-wechat';
import { useWidgetSync } from '@/shell/widgets/use-widget-sync';
import { CoveredBySheets } from '@/ui/CoveredBySheets';
import { Deferred } from '@/ui/Deferred';
import { PageDoubleTapGuard } from '@/ui/DoubleTapGuard';
import { closeOverlaysExceptLogin } from '@/ui/overlays';
import { useTheme } from '@/ui/theme';
import { ToastRoot } from '@/ui/ToastRoot';

import { prefetchScreens } from './lazy-screen';
import { RootStack } from './RootStack';
import { useNavigationTapGuard } from './use-navigation-tap-guard';

/**
 * The running app: its app-wide hooks, its stack of screens and everything that floats above them.
 */
export function RootLayoutNav() {
  const { colorScheme } = useTheme();
  const dark = colorScheme === 'dark';
  useLoginOnExpiry();
  useAccountCleanup();

  return (
    <ThemeProvider value={dark ? DarkTheme : DefaultTheme}>
      <BottomSheetModalProvider>
        <FavoriteBannerProvider>
          <ShareProvider>
            <ModalQueueProvider>
              <DailyReportNotificationProvider>
                <DailyDigestPopupProvider>
                  <CoveredBySheets>
                    <RootStack />
                  </CoveredBySheets>
                  <StatusBar style={dark ? 'light' : 'dark'} />
                  <Deferred>
                    <Services />
                    <FloatingMiniPlayer />
                    <DebugEntryBall />
                    <PageDoubleTapGuard />
                    <ToastRoot />
                    <UpdatePrompt />
                  </Deferred>
                </DailyDigestPopupProvider>
              </DailyReportNotificationProvider>
            </ModalQueueProvider>
          </ShareProvider>
        </FavoriteBannerProvider>
      </BottomSheetModalProvider>
    </ThemeProvider>
  );
}

/** App-wide services that can start after the first screen has rendered. */
function Services() {
  useWechat();
  useWidgetSync();
  useNavigationTapGuard();
  useEffect(prefetchScreens, []);
  useEffect(() => {
    void playerService.init();
    return () => playerService.destroy();
  }, []);
  return null;
}

function useLoginOnExpiry() {
  const router = useRouter();
  const { setNavigateToLogin } = useAuth();
  useEffect(() => {
    setNavigateToLogin(() => openLoginModal(router));
  }, [router, setNavigateToLogin]);
}

/**
 * When an account leaves the device, closes its open sheets and deletes its unsaved channel draft.
 */
function useAccountCleanup() {
  useEffect(() => onAccountLeft(closeOverlaysExceptLogin), []);
  useEffect(() => onAccountLeft(() => useCreateChannelStore.getState().clearAll()), []);
}

function UpdatePrompt() {
  const { updateInfo, visible, isForceUpdate, handleUpdate, handleSkip } = useAppUpdateCheck();
  if (!updateInfo) return null;
  return (
    <UpdateModal
      visible={visible}
      updateInfo={updateInfo}
      isForceUpdate={isForceUpdate}
      onUpdate={handleUpdate}
      onSkip={handleSkip}
    />
  );
}
