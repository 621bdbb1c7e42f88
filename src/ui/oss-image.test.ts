import { OSS_DOMAIN } from '@/settings';

import { getOssImageUrl } from './oss-image';

const RESIZE = 'x-oss-process=image/resize,w_48,h_48,m_fill';

test.each([
  [`https://${OSS_DOMAIN}/a.png`, `https://${OSS_DOMAIN}/a.png?${RESIZE}`],
  [`https://${OSS_DOMAIN}/a.png?v=2`, `https://${OSS_DOMAIN}/a.png?v=2&${RESIZE}`],
  [`https://${OSS_DOMAIN}/icon.ICO`, `https://${OSS_DOMAIN}/icon.ICO?${RESIZE}/format,png`],
  ['https://elsewhere.test/a.png', 'https://elsewhere.test/a.png'],
  ['', undefined],
])('getOssImageUrl(%j)', (url, expected) => {
  expect(getOssImageUrl(url, 48, 48)).toBe(expected);
});
