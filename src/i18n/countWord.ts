import { figure } from './figure';
import { pick } from './pick';

const ES = ['cero', 'una', 'dos', 'tres', 'cuatro', 'cinco', 'seis', 'siete', 'ocho', 'nueve', 'diez'];
const EN = ['zero', 'one', 'two', 'three', 'four', 'five', 'six', 'seven', 'eight', 'nine', 'ten'];

/** A number up to ten as a word, for sentences: "tres". In Spanish one is "un" or "una", by the gender of the noun. */
export function countWord(count: number, gender: 'm' | 'f' = 'f'): string {
  if (count === 1) return pick(gender === 'm' ? 'un' : 'una', 'one');
  return pick(ES, EN)[count] ?? figure(count, 0);
}
