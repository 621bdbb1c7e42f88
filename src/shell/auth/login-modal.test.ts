import { toast, useToastStore } from '@/ui/toast';

import {
  getLoginFlowId,
  isLoginModalOpen,
  markLoginModalClosed,
  markLoginModalOpen,
  openLoginModal,
} from './login-modal';

const router = { push: jest.fn() };

beforeEach(() => jest.useFakeTimers());
afterEach(() => {
  markLoginModalClosed();
  jest.useRealTimers();
});

test('only one login modal can be open at a time', () => {
  expect(openLoginModal(router)).toBe(true);
  expect(openLoginModal(router)).toBe(false);
  markLoginModalOpen();
  const flow = getLoginFlowId();
  expect(flow).toHaveLength(21);
  jest.advanceTimersByTime(5000);
  expect(openLoginModal(router)).toBe(false);
  expect(getLoginFlowId()).toBe(flow);
  expect(router.push).toHaveBeenCalledTimes(1);

  markLoginModalClosed();
  expect(getLoginFlowId()).toBeNull();
  expect(openLoginModal(router)).toBe(true);
});

test('opening the login hides a loading toast', () => {
  toast.loading('开启中');
  openLoginModal(router);
  expect(useToastStore.getState().visible).toBe(false);
});

test('a modal that never mounts blocks others for 1500 ms', () => {
  openLoginModal(router);
  jest.advanceTimersByTime(1499);
  expect(openLoginModal(router)).toBe(false);
  jest.advanceTimersByTime(1);
  expect(openLoginModal(router)).toBe(true);
});

test('a failed push opens nothing', () => {
  const failing = {
    push() {
      throw new Error('no navigator');
    },
  };
  expect(openLoginModal(failing)).toBe(false);
  expect(isLoginModalOpen()).toBe(false);
});
