import type { View } from 'react-native';

export function holdModalScreen(screen: View | null, onEscape: () => void): () => void {
  const covered: HTMLElement[] = [];
  let node = screen as unknown as HTMLElement | null;
  for (; node?.parentElement && node !== document.body; node = node.parentElement) {
    for (const sibling of node.parentElement.children) {
      if (sibling === node || !(sibling instanceof HTMLElement) || sibling.inert) continue;
      sibling.inert = true;
      covered.push(sibling);
    }
  }

  const onKeyDown = ({ key, isComposing }: KeyboardEvent) => {
    // A dialog above the screen closes first.
    const hasDialog = document.querySelector('[aria-modal="true"], dialog[open]');
    if (key === 'Escape' && !isComposing && !hasDialog) onEscape();
  };
  document.addEventListener('keydown', onKeyDown);

  return () => {
    document.removeEventListener('keydown', onKeyDown);
    for (const element of covered) element.inert = false;
  };
}
