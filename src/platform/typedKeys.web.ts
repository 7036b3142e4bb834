const inTheMiddle = ({ left, top, width, height }: DOMRect) =>
  document.elementFromPoint(left + width / 2, top + height / 2);

/** Whether nothing lies over it, no sheet and no other screen. */
function isInFront(keys: unknown): boolean {
  if (!(keys instanceof HTMLElement)) return false;
  if (keys.contains(inTheMiddle(keys.getBoundingClientRect()))) return true;
  // In a low window the keys of a sheet may be further down.
  const sheet = keys.closest('[aria-modal="true"]');
  return Boolean(sheet?.contains(inTheMiddle(document.documentElement.getBoundingClientRect())));
}

/**
 * Follows what is typed outside of text fields, while the keys on the screen can be seen. `onKey` answers whether a key
 * meant something to it.
 */
export function followKeys(keys: () => unknown, onKey: (key: string) => boolean): () => void {
  const listen = (event: KeyboardEvent) => {
    const at = event.target instanceof HTMLElement ? event.target : null;
    if (event.ctrlKey || event.metaKey || event.altKey || at?.closest('input, textarea')) return;
    // A sheet that has just opened has the focus itself, and keeps it.
    const isControl = at !== null && at.tabIndex >= 0;
    // Enter presses the button that has the focus.
    if (event.key === 'Enter' && isControl) return;
    if (!isInFront(keys()) || !onKey(event.key)) return;
    event.preventDefault();
    if (isControl) at.blur();
  };
  document.addEventListener('keydown', listen);
  return () => document.removeEventListener('keydown', listen);
}
