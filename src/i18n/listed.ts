import { pick } from './pick';

/** Joins several things for use in a sentence: "pan, leche e higos". */
export function listed(things: readonly string[]): string {
  const last = things.at(-1) ?? '';
  if (things.length < 2) return last;
  const and = pick(/^h?[ií](?!e)/i.test(last) ? 'e' : 'y', 'and');
  return `${things.slice(0, -1).join(', ')} ${and} ${last}`;
}
