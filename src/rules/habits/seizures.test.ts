/*
 * Checks both epilepsy rules on the same titles, in Spanish and English: company lifts the warning
 * about swimming, and a "hard drive" is no journey.
 */
import { expect, test } from 'vitest';
import { isSafeAlone, needsDriver } from './seizures';

test.each([
  ['Nadar 30 min', { isSafe: false, needs: false }],
  ['Swim with Ana', { isSafe: true, needs: false }],
  ['Correr', { isSafe: true, needs: false }],
  ['Conducir a Toledo', { isSafe: true, needs: true }],
  ['Drive Mary to church', { isSafe: true, needs: true }],
  ['Back up the hard drive', { isSafe: true, needs: false }],
])('with epilepsy, of "%s": %o', (title, expected) => {
  const of = (hasSeizures: boolean) => ({
    isSafe: isSafeAlone(title, { hasSeizures }),
    needs: needsDriver(title, { hasSeizures }),
  });
  // Without seizures the title must not matter, so each row also expects the harmless answer.
  expect([of(true), of(false)]).toEqual([expected, { isSafe: true, needs: false }]);
});
