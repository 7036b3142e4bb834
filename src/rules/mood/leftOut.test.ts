import { expect, test } from 'vitest';
import { hadNoTimeToEat, isAshamedOfFood, makesUpForFood } from './leftOut';

test.each<[note: string, expected: 'ashamed' | 'makes up' | 'eats']>([
  ['Me he puesto hasta arriba de tarta. Mañana no como nada para compensar', 'makes up'],
  ['Mañana ayuno total por todo lo que he tragado hoy', 'makes up'],
  ["Pigged out at Ella's party. Not eating tomorrow to make up for it", 'makes up'],
  ['Ate way too much cake, skipping all meals tomorrow', 'makes up'],
  ['He comido como una cerda, mañana solo agua', 'ashamed'],
  ['Hoy toca ayuno, ayer nos pasamos', 'makes up'],
  ['Comí demasiado, mañana toca ensalada', 'eats'],
  ['Me he pasado el día leyendo, hoy ayuno', 'eats'],
  ['Ayuno mañana por el análisis, hoy he cenado un montón', 'eats'],
  ['Ate loads at suhoor, fasting tomorrow again', 'eats'],
  ['Not eating out tomorrow, ate too much takeaway this week', 'eats'],
  ['Mi hermana dice que no come nada para compensar', 'eats'],
])('"%s": %s', (note, expected) => {
  const written = { dateISO: '2026-05-12', note, good: [] };
  const told = isAshamedOfFood(written) ? 'ashamed' : makesUpForFood(written) ? 'makes up' : 'eats';
  expect(told).toBe(expected);
});

test('who was busy has eaten little for no other reason', () => {
  expect(hadNoTimeToEat('He comido solo fruta hasta las dos, no me ha dado tiempo a más')).toBe(true);
  expect(hadNoTimeToEat('Solo fruta, no he tenido tiempo, y aun así me veo gorda')).toBe(false);
});
