import { render } from '@testing-library/react-native';
import { Text } from 'react-native';

import { parseHighlightText } from './parse-highlight-text';

test.each([
  ['潮<hl>汐</hl>表', ['汐'], '潮汐表'],
  ['<hl>潮</hl><hl>汐</hl>', ['潮', '汐'], '潮汐'],
  ['潮<hl>1<2</hl>', [], '潮<hl>1<2</hl>'],
  ['<hl>潮汐', [], '<hl>潮汐'],
  ['潮汐', [], '潮汐'],
])('%p highlights %j', (text, marked, whole) => {
  const view = render(<Text testID="whole">{parseHighlightText(text, 'red')}</Text>);
  expect(view.getByTestId('whole')).toHaveTextContent(whole, { exact: true });
  for (const run of marked) expect(view.getByText(run)).toHaveStyle({ color: 'red' });
  expect(view.UNSAFE_getAllByType(Text)).toHaveLength(1 + marked.length);
});
