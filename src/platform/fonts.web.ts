const addressOf = (font: unknown): string =>
  typeof font === 'string' ? font : ((font as { uri?: string } | null)?.uri ?? '');

const known = new Set<string>();

/**
 * The browser loads a typeface when text first uses it, and shows the system's until then. So nothing waits for fonts.
 */
export function useTypeface(families: Record<string, unknown>): boolean {
  const fresh = Object.entries(families).filter(([name]) => !known.has(name));
  if (fresh.length > 0) {
    for (const [name] of fresh) known.add(name);
    const sheet = document.createElement('style');
    // Text may show in another typeface for a moment. Icons may not: they would be empty boxes.
    const display = (name: string) => (name === 'ionicons' ? 'block' : 'swap');
    sheet.textContent = fresh
      .map(
        ([name, font]) =>
          `@font-face{font-family:${name};src:url("${addressOf(font)}");font-display:${display(name)}}`,
      )
      .join('');
    document.head.append(sheet);
  }
  return true;
}

/** Tells when texts have become wider or narrower, because their typeface came late. */
export function onTypefaceLoaded(look: () => void): () => void {
  document.fonts?.addEventListener('loadingdone', look);
  return () => document.fonts?.removeEventListener('loadingdone', look);
}
