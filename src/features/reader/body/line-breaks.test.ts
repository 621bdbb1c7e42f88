import { createLineBreakDecoder } from './line-breaks';

test.each([
  ['一\\n\\n二', '一\n\n二'],
  ['\\nabla outside', '\nabla outside'],
  ['若 $a \\neq b$，则\\n\\nu', '若 $a \\neq b$，则\n\nu'],
  ['$$\\nabla \\cdot E = \\rho \\\\ \\nu$$\\n完', '$$\\nabla \\cdot E = \\rho \\\\ \\nu$$\n完'],
  ['\\(x \\notin A\\)\\n\\[\\nu\\]', '\\(x \\notin A\\)\n\\[\\nu\\]'],
  ['售价 $100\\n下一行\\nu', '售价 $100\n下一行\nu'],
  ['售价 $100\n下一行\\nu', '售价 $100\n下一行\nu'],
  ['只要$5万，由$\\nabla E$给出\\nu', '只要$5万，由$\\nabla E$给出\nu'],
  ['末尾 \\', '末尾 \\'],
])('%j becomes %j, wherever it is split into chunks', (text, expected) => {
  for (let first = 0; first <= text.length; first++) {
    for (let second = first; second <= text.length; second++) {
      const decoder = createLineBreakDecoder();
      const start =
        decoder.decode(text.slice(0, first), false) +
        decoder.decode(text.slice(first, second), false);
      // Only the next character shows whether a dollar closes a formula.
      expect(start).not.toMatch(/[^$]\$$/);
      expect(start + decoder.decode(text.slice(second), true)).toBe(expected);
    }
  }
});
