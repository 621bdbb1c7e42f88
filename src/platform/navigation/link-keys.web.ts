// Pressables with the role of a link leave the Enter key to the browser, which knows only real links.
document.addEventListener(
  'keydown',
  ({ key, repeat, target }) => {
    if (key !== 'Enter' || repeat || !(target instanceof HTMLElement)) return;
    if (target.getAttribute('role') === 'link' && target.tagName !== 'A') target.click();
  },
  { capture: true },
);
