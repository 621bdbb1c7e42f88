import { renderRichText } from './markdown';
import { closeOpenMarkup } from './open-markup';

jest.mock('markdown-it-cjk-friendly', () => () => {});

const formulasIn = (text: string) =>
  [...renderRichText(text).matchAll(/aria-label="(.*?)"/g)].map(([, tex]) => tex);

test.each([
  ['每台只要$5万，能量由$E=mc^2$给出', ['E=mc^2']],
  ['买入$AAPL、$TSLA两只股票', []],
  ['买入$AAPL,$TSLA和$NVDA(英伟达)', []],
  ['从$5涨到$6，$5 and $6', []],
  ['**$TSLA**、**$NVDA**领涨，$BTC→$ETH，$BTC-$ETH，$A股:$B股', []],
  [
    '$n-$dimensional，$\\ell_1-$norm，$k-$NN与$(n - 1)-$sphere',
    ['n-', '\\ell_1-', 'k-', '(n - 1)-'],
  ],
  ['$btc-$eth，$F-$GM，从$5-$6涨到$10 to the mid-$teens', []],
  ['花费$5M，其中$(a+b)^2$和$Na^+$Cl', ['(a+b)^2', 'Na^+']],
  ['$5\\text{万人}$(含)，$x轴$', ['5\\text{万人}', 'x轴']],
  ['由$\\alpha$和$x_1$得$5万，约$a+b$倍', ['\\alpha', 'x_1', 'a+b']],
  [
    '$\\text{准确率}=\\frac{对}{全部}$，$v_水$，沿$x轴$移动',
    ['\\text{准确率}=\\frac{对}{全部}', 'v_水', 'x轴'],
  ],
  ['$收入$-$成本$(元)=$a$,$b$', ['收入', '成本', 'a', 'b']],
  ['$x=1，y=2$时\\(a\\)与$$b$$', ['x=1，y=2', 'a', 'b']],
])('the formulas of %j are %j', (text, formulas) => {
  expect(formulasIn(text)).toEqual(formulas);
});

const text =
  '一台只要$5万，也有人买$AAPL，能量由$E=mc^2$给出，而$\\text{动量 p}=mv$。**$TSLA**、**$NVDA**领涨，$BTC→$ETH，花费$5M，其中$(a+b)^2$。'.repeat(
    10,
  );

test('a streamed text shows no incomplete formula', () => {
  for (let length = 400; length < text.length; length++) {
    const shown = renderRichText(closeOpenMarkup(text.slice(0, length))).replace(/<[^>]*>/g, '');
    expect(/.{0,9}[\\^]/.exec(shown)).toBeNull();
  }
});
