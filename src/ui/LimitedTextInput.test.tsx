import { fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { Button } from 'react-native';

import { limitEdit, splitCharacters } from './characters';
import { LimitedTextInput } from './LimitedTextInput';

test('counts characters as a user does', () => {
  expect(splitCharacters('a👨‍👩‍👧👍🏽🇨🇳1️⃣é\n中')).toEqual(['a', '👨‍👩‍👧', '👍🏽', '🇨🇳', '1️⃣', 'é', '\n', '中']);
});

test.each([
  ['潮汐', '潮汐表', '潮汐表'],
  ['潮汐表', '潮汐表格', '潮汐表'],
  ['潮汐表', '潮水汐表', '潮汐表'],
  ['潮汐', '潮一二汐', '潮一汐'],
  ['潮汐', '潮汐👍🏽👍🏽', '潮汐👍🏽'],
  ['aaa', 'aaaa', 'aaa'],
  ['早就太长了', '早就太长', '早就太'],
])('%s edited to %s becomes %s', (before, after, expected) => {
  expect(limitEdit(before, after, 3)).toBe(expected);
});

test.each([
  ['', '潮汐👍🏽', '潮汐'],
  ['潮水汐表', '潮水👍汐表', '潮水汐表'],
  ['', '👩‍💻', '👩‍💻'],
])(
  'counted in units, %s edited to %s becomes %s, without half an emoji',
  (before, after, expected) => {
    expect(limitEdit(before, after, 5, 'units')).toBe(expected);
  },
);

test('pinyin may exceed the limit until it is converted or the field loses focus', () => {
  const onChangeText = jest.fn();
  function Field() {
    const [name, setName] = useState('潮汐');
    const handleChange = (text: string) => {
      onChangeText(text);
      setName(text);
    };
    return (
      <>
        <LimitedTextInput testID="name" maxLength={3} value={name} onChangeText={handleChange} />
        <Button title="清空" onPress={() => setName('')} />
      </>
    );
  }
  render(<Field />);
  const type = (text: string) =>
    fireEvent(screen.getByTestId('name'), 'change', { nativeEvent: { text } });
  const shown = () => screen.getByTestId('name').props.value;

  type('潮汐biao');
  expect(shown()).toBe('潮汐biao');
  expect(onChangeText).not.toHaveBeenCalled();
  type('潮汐表格');
  expect(shown()).toBe('潮汐表');
  expect(onChangeText.mock.calls).toEqual([['潮汐表']]);

  type('潮汐表ge');
  expect(shown()).toBe('潮汐表ge');
  fireEvent(screen.getByTestId('name'), 'blur');
  expect(shown()).toBe('潮汐表');
  expect(onChangeText).toHaveBeenCalledTimes(1);

  type('潮汐表ge');
  fireEvent.press(screen.getByText('清空'));
  expect(shown()).toBe('');
});
