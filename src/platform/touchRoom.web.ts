const MOST = 24;
const known = new Set<string>();
let sheet: HTMLStyleElement | null = null;

type Sides = { top?: number; right?: number; bottom?: number; left?: number };
const within = (side = 0) => Math.min(MOST, Math.max(0, Math.round(side)));

/** One rule for each size: an invisible frame around the control that takes touches for it. */
function ruleFor(sides: readonly number[]): string {
  const name = sides.join('-');
  if (known.has(name)) return name;
  known.add(name);
  sheet ??= document.head.appendChild(document.createElement('style'));
  const inset = sides.map((side) => `${-side}px`).join(' ');
  sheet.append(`[data-slop="${name}"]::before{content:"";position:absolute;inset:${inset}}`);
  return name;
}

/** `hitSlop` for the browser, which has none: the properties that let a small control take touches beside it. */
export function touchRoom(slop: unknown): object | undefined {
  const { top, right, bottom, left } = (
    typeof slop === 'number' ? { top: slop, right: slop, bottom: slop, left: slop } : (slop ?? {})
  ) as Sides;
  const sides = [top, right, bottom, left].map(within);
  return sides.some(Boolean) ? { dataSet: { slop: ruleFor(sides) } } : undefined;
}
