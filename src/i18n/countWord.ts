import { figure } from './figure';
import { pick } from './pick';

const ES = ['cero', 'una', 'dos', 'tres', 'cuatro', 'cinco', 'seis', 'siete', 'ocho', 'nueve', 'diez'];
const EN = ['zero', 'one', 'two', 'three', 'four', 'five', 'six', 'seven', 'eight', 'nine', 'ten'];

/** "tres": a small number within a sentence is a word. "un" before what is masculine in Spanish. */
export function countWord(count: number, gender: 'm' | 'f' = 'f'): string {
  if (count === 1) return pick(gender === 'm' ? 'un' : 'una', 'one');
  return pick(ES, EN)[count] ?? figure(count, 0);
}
