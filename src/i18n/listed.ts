import { isEN } from './language';

/** "y" turns into "e" before a word that begins with its sound: "pan e higos", but "agua y hielo". */
const SOUNDS_LIKE_Y = /^(i|hi(?!e))/i;

/** Several things in one sentence: "Leer, Estirar y Pasear". */
export function listed(things: readonly string[]): string {
  const last = things.at(-1) ?? '';
  if (things.length < 2) return last;
  const and = isEN() ? 'and' : SOUNDS_LIKE_Y.test(last) ? 'e' : 'y';
  return `${things.slice(0, -1).join(', ')} ${and} ${last}`;
}
