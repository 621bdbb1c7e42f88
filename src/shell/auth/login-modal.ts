import type { ImperativeRouter } from 'expo-router';

import { generateTraceId } from '@/services/http/trace-id';

export const LOGIN_ROUTE = '/(modals)/login';

/** How long an opened modal may take to appear before another may be asked for. */
const MOUNT_CONFIRM_MS = 1500;

let open = false;
let mounted = false;
let mountTimer: ReturnType<typeof setTimeout> | undefined;
let loginFlowId: string | null = null;

/** Opens the login modal, unless one is open; tells whether it did. */
export function openLoginModal(router: Pick<ImperativeRouter, 'push'>): boolean {
  if (open) return false;
  open = true;
  try {
    router.push(LOGIN_ROUTE);
  } catch {
    open = false;
    return false;
  }
  clearTimeout(mountTimer);
  mountTimer = setTimeout(() => {
    if (!mounted) open = false;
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
  open = true;
  loginFlowId ??= generateTraceId();
}

/** For the modal's screen, when it is gone. */
export function markLoginModalClosed(): void {
  clearTimeout(mountTimer);
  mounted = false;
  open = false;
  loginFlowId = null;
}
