/** @jest-environment jsdom */
import { systemAlert } from './alert.web';

const shownTitles = () => [...document.querySelectorAll('dialog h2')].map((h) => h.textContent);
const press = (text: string) =>
  [...document.querySelectorAll('button')].find((button) => button.textContent === text)?.click();

beforeAll(() => {
  HTMLDialogElement.prototype.showModal = () => {};
  HTMLDialogElement.prototype.close = function () {
    this.dispatchEvent(new Event('close'));
  };
});

test('alerts wait for each other and the pressed button’s callback runs once', () => {
  const onDelete = jest.fn(() => systemAlert('三'));
  const onCancel = jest.fn();
  systemAlert('一', '<b>文字</b>', [
    { text: '取消', style: 'cancel', onPress: onCancel },
    { text: '删除', style: 'destructive', onPress: onDelete },
  ]);
  systemAlert('二');
  expect(shownTitles()).toEqual(['一']);
  expect(document.querySelector('dialog p')?.textContent).toBe('<b>文字</b>');

  press('删除');
  expect(onDelete).toHaveBeenCalledTimes(1);
  expect(onCancel).not.toHaveBeenCalled();
  expect(shownTitles()).toEqual(['二']);

  press('确定');
  expect(shownTitles()).toEqual(['三']);
  press('确定');
  expect(shownTitles()).toEqual([]);
});
