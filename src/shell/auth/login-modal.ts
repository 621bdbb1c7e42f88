import type { ImperativeRouter } from 'expo-router';
import { Keyboard } from 'react-native';

import { generateTraceId } from '@/services/http/trace-id';
import { putLayersAside } from '@/ui/layers';
import { toast, useToastStore } from '@/ui/toast';

export const LOGIN_ROUTE = '/(modals)/login';

/** How long an opened modal may take to appear before another may be asked for. */
const MOUNT_CONFIRM_MS = 1500;

let open = false;
let mounted = false;
let mountTimer: ReturnType<typeof setTimeout> | undefined;
let loginFlowId: string | null = null;

function setOpen(next: boolean) {
  open = next;
  putLayersAside(next);
}

/** The spinner of a running task takes all taps, and the login screen opens beneath it. */
function hideLoadingToast() {
  if (useToastStore.getState().type === 'loading') toast.hide();
}

/** Opens the login modal, unless one is open; tells whether it did. */
export function openLoginModal(router: Pick<ImperativeRouter, 'push'>): boolean {
  if (open) return false;
  // A field that the reader was writing in would go on taking what they type.
  Keyboard.dismiss();
  hideLoadingToast();
  setOpen(true);
  try {
    router.push(LOGIN_ROUTE);
  } catch {
    setOpen(false);
    return false;
  }
  clearTimeout(mountTimer);
  mountTimer = setTimeout(() => {
    if (!mounted) setOpen(false);
  }, MOUNT_CONFIRM_MS);
  return true;
}

export function isLoginModalOpen(): boolean {
  return open;
}

/** Ties together the reports of one login attempt; null while no modal is on screen. */
export function getLoginFlowId(): string | null {
  return loginFlowId;
}

/** For the modal's screen, when it appears. */
export function markLoginModalOpen(): void {
  clearTimeout(mountTimer);
  mounted = true;
  setOpen(true);
  loginFlowId ??= generateTraceId();
}

/** For the modal's screen, when it is gone. */
export function markLoginModalClosed(): void {
  clearTimeout(mountTimer);
  mounted = false;
  setOpen(false);
  loginFlowId = null;
}
