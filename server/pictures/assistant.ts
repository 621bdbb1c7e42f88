import { drawCode, svg } from './draw';

const GREEN = '#07a35a';
const FONT = `font-family="'Noto Sans CJK SC','PingFang SC',sans-serif"`;

const line = (x: number, y: number, width: number, color = '#dfe3e8') =>
  `<rect x="${x}" y="${y}" width="${width}" height="8" rx="4" fill="${color}"/>`;

const STEPS = [
  {
    title: '打开想读的文章，点右上角「…」',
    scene:
      line(90, 44, 120, '#b8c0ca') +
      line(90, 62, 150) +
      line(90, 78, 132) +
      `<g fill="${GREEN}"><circle cx="222" cy="24" r="3"/><circle cx="232" cy="24" r="3"/><circle cx="242" cy="24" r="3"/></g>` +
      `<rect x="90" y="96" width="155" height="46" rx="8" fill="#e8edf2"/>`,
  },
  {
    title: '转发给「潮芯阅读小助手」',
    scene:
      `<rect x="90" y="24" width="155" height="34" rx="8" fill="#e3f4ea"/><circle cx="108" cy="41" r="10" fill="${GREEN}"/>` +
      line(126, 37, 90, '#7fc9a2') +
      [76, 112]
        .map((y) => `<circle cx="108" cy="${y + 8}" r="10" fill="#dfe3e8"/>${line(126, y + 4, 76)}`)
        .join(''),
  },
  {
    title: '几秒后收到要点，点开就能读',
    scene:
      `<rect x="130" y="20" width="115" height="30" rx="8" fill="#a9e2bf"/>${line(142, 31, 84, '#5cb582')}` +
      `<rect x="90" y="62" width="130" height="78" rx="8" fill="#eef1f4"/>` +
      [76, 94, 112].map((y) => `<circle cx="103" cy="${y + 4}" r="3" fill="${GREEN}"/>`).join('') +
      line(112, 76, 92, '#b8c0ca') +
      line(112, 94, 78, '#b8c0ca') +
      line(112, 112, 86, '#b8c0ca'),
  },
];

/** An image that shows step by step how to forward an article to the reading assistant. */
export function drawAssistantGuide(): string {
  const steps = STEPS.map(
    ({ title, scene }, index) =>
      `<g transform="translate(0 ${24 + index * 226})">` +
      `<circle cx="32" cy="14" r="12" fill="${GREEN}"/><text x="32" y="19" text-anchor="middle" fill="#fff" ${FONT} font-size="14" font-weight="700">${index + 1}</text>` +
      `<text x="54" y="20" fill="#23303c" ${FONT} font-size="16" font-weight="600">${title}</text>` +
      `<g transform="translate(0 42)"><rect x="70" y="0" width="195" height="156" rx="16" fill="#fff" stroke="#d5dbe2"/>${scene}</g></g>`,
  );
  const content = `<rect width="335" height="704" fill="#f2f5f7"/>${steps.join('')}`;
  return svg(670, 1408, `<g transform="scale(2)">${content}</g>`);
}

/** An unreadable QR code with a lock on it. */
export function drawLockedCode(): string {
  return svg(
    400,
    400,
    `<rect width="400" height="400" fill="#fff"/><g opacity="0.14">${drawCode('locked')}</g>` +
      `<circle cx="200" cy="200" r="62" fill="${GREEN}"/><g fill="none" stroke="#fff" stroke-width="10"><path d="M180 192v-16a20 20 0 0 1 40 0v16"/></g>` +
      `<rect x="168" y="190" width="64" height="46" rx="9" fill="#fff"/>`,
  );
}
