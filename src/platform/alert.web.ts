import { CONFIRM_ONLY, type AlertButton } from './alert-button';
import { DOUBLE_TAP } from './double-tap';

interface PendingAlert {
  title: string;
  message: string;
  buttons: AlertButton[];
}

const STYLE = `
.system-alert {
  --line: 0.5px solid light-dark(hsl(0 0% 82%), hsl(0 0% 32%));
  box-sizing: border-box; width: 300px; max-width: calc(100vw - 48px); max-height: 80vh; padding: 0;
  overflow: auto; border: 0; border-radius: 14px; text-align: center; white-space: pre-line;
  overflow-wrap: anywhere; font: 15px/22px system-ui, sans-serif;
  color: light-dark(hsl(0 0% 10%), hsl(0 0% 91%));
  background: light-dark(hsl(0 0% 100%), hsl(0 0% 17%));
}
.system-alert::backdrop { background: hsl(0 0% 0% / 0.5); }
.system-alert h2 { margin: 20px 20px 0; font-size: 17px; line-height: 24px; font-weight: 600; }
.system-alert p { margin: 8px 20px 0; opacity: 0.75; }
.system-alert div { display: flex; margin-top: 20px; }
.system-alert button {
  flex: 1; padding: 12px 8px; border: 0; border-top: var(--line); font: inherit; font-size: 16px;
  font-weight: 600; cursor: pointer; background: none;
  color: light-dark(hsl(222 90% 58%), hsl(217 100% 64%));
}
.system-alert button + button { border-left: var(--line); }
.system-alert .stacked { flex-direction: column; }
.system-alert .stacked button + button { border-left: 0; }
.system-alert .cancel { font-weight: 400; }
.system-alert .destructive { color: light-dark(hsl(3 64% 50%), hsl(355 72% 65%)); }
.system-alert button:focus-visible { outline: 2px solid; outline-offset: -4px; border-radius: 12px; }
`;

/** Blocks touches for a moment, so that the second tap of a double tap has no effect. */
function blockSecondTap(container: HTMLElement) {
  const cover = createElement('div', '');
  cover.style.cssText = 'position: fixed; inset: 0; margin: 0; z-index: 10000';
  container.append(cover);
  setTimeout(() => cover.remove(), DOUBLE_TAP);
}

const pendingAlerts: PendingAlert[] = [];
let isShown = false;

export function systemAlert(
  title: string,
  message = '',
  buttons: AlertButton[] = CONFIRM_ONLY,
): void {
  pendingAlerts.push({ title, message, buttons });
  if (!isShown) showNext();
}

function showNext() {
  const next = pendingAlerts.shift();
  isShown = next !== undefined;
  if (next) show(next);
}

/**
 * Uses a modal `<dialog>`: the browser shows it above the rest of the page, keeps the focus inside,
 * and restores the focus when the dialog closes.
 */
function show({ title, message, buttons }: PendingAlert) {
  // Escape presses the cancel button or the only button. Without either, the alert stays open.
  const escapeButton =
    buttons.length === 1 ? buttons[0] : buttons.find(({ style }) => style === 'cancel');
  let pressed = escapeButton;

  const dialog = createElement('dialog', '');
  const buttonElements = buttons.map((button) => {
    const element = createElement('button', button.text);
    element.className = button.style ?? 'default';
    element.onclick = () => {
      pressed = button;
      dialog.close();
    };
    return element;
  });
  const row = createElement('div', '');
  row.classList.toggle('stacked', buttonElements.length > 2);
  row.append(...buttonElements);
  dialog.className = 'system-alert';
  dialog.role = 'alertdialog';
  dialog.ariaLabel = title;
  dialog.append(createElement('style', STYLE), createElement('h2', title));
  if (message) dialog.append(createElement('p', message));
  dialog.append(row);

  if (!escapeButton) dialog.setAttribute('closedby', 'none');
  dialog.onclose = () => {
    dialog.remove();
    blockSecondTap(document.body);
    showNext();
    pressed?.onPress?.();
  };

  document.body.append(dialog);
  blockSecondTap(dialog);
  dialog.showModal();
  buttonElements.findLast((element) => element.className !== 'destructive')?.focus();
}

function createElement<Tag extends keyof HTMLElementTagNameMap>(tag: Tag, text: string) {
  const element = document.createElement(tag);
  element.textContent = text;
  return element;
}
