const MOST = 24;
let isStyled = false;

/** One rule for each width: an invisible frame around the control that takes touches for it. */
function addRules(): void {
  isStyled = true;
  const sheet = document.createElement('style');
  sheet.textContent = Array.from(
    { length: MOST },
    (_, at) => `[data-slop="${at + 1}"]::before{content:"";position:absolute;inset:-${at + 1}px}`,
  ).join('');
  document.head.append(sheet);
}

/** `hitSlop` for the browser, which has none: the properties that let a small control take touches beside it. */
export function touchRoom(slop: unknown): object | undefined {
  if (typeof slop !== 'number' || slop < 1) return undefined;
  if (!isStyled) addRules();
  return { dataSet: { slop: Math.min(MOST, Math.round(slop)) } };
}
