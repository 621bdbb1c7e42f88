// react-native-web leaves the Enter key on `role="link"` to the browser, which only handles `<a>`.
document.addEventListener(
  'keydown',
  ({ key, repeat, target }) => {
    if (key !== 'Enter' || repeat || !(target instanceof HTMLElement)) return;
    if (target.getAttribute('role') === 'link' && target.tagName !== 'A') target.click();
  },
  { capture: true },
);
