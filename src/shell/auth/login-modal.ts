import type { ImperativeRouter } from 'expo-router';
import { Keyboard } from 'react-native';

import { generateTraceId } from '@/services/http/trace-id';
import { setOverlaysHidden } from '@/ui/overlays';
import { toast, useToastStore } from '@/ui/toast';

export const LOGIN_ROUTE = '/(modals)/login';

/** How long the login screen may take to mount before it can be opened again, in milliseconds. */
const MOUNT_CONFIRM_MS = 1500;

let isOpen = false;
let isMounted = false;
let mountTimer: ReturnType<typeof setTimeout> | undefined;
let loginFlowId: string | null = null;

function setOpen(next: boolean) {
  isOpen = next;
  setOverlaysHidden(next);
}

/** The loading toast blocks all touches and would be on top of the login screen. */
function hideLoadingToast() {
  if (useToastStore.getState().type === 'loading') toast.hide();
}

/** Opens the login screen unless it is open. Returns whether it did. */
export function openLoginModal(router: Pick<ImperativeRouter, 'push'>): boolean {
  if (isOpen) return false;
  // A text field that keeps the focus would receive what the user types into the login.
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
    if (!isMounted) setOpen(false);
  }, MOUNT_CONFIRM_MS);
  return true;
}

export function isLoginModalOpen(): boolean {
  return isOpen;
}

/**
 * The id that connects the analytics events of one login attempt. Null while the login screen isn't
 * mounted.
 */
export function getLoginFlowId(): string | null {
  return loginFlowId;
}

/** Called by the login screen when it mounts. */
export function markLoginModalOpen(): void {
  clearTimeout(mountTimer);
  isMounted = true;
  setOpen(true);
  loginFlowId ??= generateTraceId();
}

/** Called by the login screen when it unmounts. */
export function markLoginModalClosed(): void {
  clearTimeout(mountTimer);
  isMounted = false;
  setOpen(false);
  loginFlowId = null;
}
