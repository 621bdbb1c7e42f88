import { ApiError } from '@/services/http/errors';
import { toast } from '@/ui/toast';

import { markLoginModalClosed, openLoginModal } from './auth/login-modal';
import { toastFailure } from './toast-failure';

test('an authentication error shows a toast unless the login screen is open', () => {
  const showToast = jest.spyOn(toast, 'text').mockImplementation();
  const refused = new ApiError(998, '');
  toastFailure(refused, '提交失败');
  expect(showToast).toHaveBeenCalledTimes(1);

  openLoginModal({ push: () => {} });
  toastFailure(refused, '提交失败');
  expect(showToast).toHaveBeenCalledTimes(1);
  toastFailure(new ApiError(500, ''), '提交失败');
  expect(showToast).toHaveBeenCalledTimes(2);
  markLoginModalClosed();
});
