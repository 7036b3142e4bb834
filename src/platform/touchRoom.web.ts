const MOST = 24;
let isStyled = false;

/** One rule for each width: an unseen frame around the control, whose touches count as its own. */
function addRules(): void {
  isStyled = true;
  const sheet = document.createElement('style');
  sheet.textContent = Array.from(
    { length: MOST },
    (_, at) => `[data-slop="${at + 1}"]::before{content:"";position:absolute;inset:-${at + 1}px}`,
  ).join('');
  document.head.append(sheet);
}

/** A browser knows no `hitSlop`, and a finger misses a cross of 18 points there as well: the properties that add it. */
export function touchRoom(slop: unknown): object | undefined {
  if (typeof slop !== 'number' || slop < 1) return undefined;
  if (!isStyled) addRules();
  return { dataSet: { slop: Math.min(MOST, Math.round(slop)) } };
}
