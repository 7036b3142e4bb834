const addressOf = (font: unknown): string =>
  typeof font === 'string' ? font : ((font as { uri?: string } | null)?.uri ?? '');

let isKnown = false;

/**
 * The browser fetches a typeface when it first draws words in it, and puts them in as it arrives. So nothing waits
 * for the fonts; until then, and for one that doesn't come, the system's stands in.
 */
export function useTypeface(families: Record<string, unknown>): boolean {
  if (!isKnown) {
    isKnown = true;
    const sheet = document.createElement('style');
    // Words may stand in another typeface for a moment, icons can't: they would be empty boxes.
    const display = (name: string) => (name === 'ionicons' ? 'block' : 'swap');
    sheet.textContent = Object.entries(families)
      .map(
        ([name, font]) =>
          `@font-face{font-family:${name};src:url("${addressOf(font)}");font-display:${display(name)}}`,
      )
      .join('');
    document.head.append(sheet);
  }
  return true;
}
