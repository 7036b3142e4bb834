/*
 * Feeds short Spanish and English notes to isLost and checks whether a birthday title counts as
 * that of somebody who has died or left. One table holds losses that silence the birthday for a
 * limited time, the next holds notes where it must go on, and the last lets a second note confirm
 * or take back a death.
 */
import { expect, test } from 'vitest';
import { isLost } from './lost';

const DAY = '2026-05-12';
/**
 * Leaving out `days` passes undefined, so isLost falls back to its own default, MOURNING.
 */
const after = (note: string, name: string, day = DAY, days?: number) =>
  isLost(name, { journal: [{ dateISO: DAY, good: [], note }] }, day, days);

test.each([
  ['Me llamó mi hermana a las 6, se murió mi papá', 'Papá'],
  ['Mi padre murió anoche.', 'Cumple de papá'],
  ['My brother was on his bike. He died', 'My brother Danny'],
  ['Dan broke up with me last night, 6 years', 'Dan’s birthday'],
  ['My brother killed himself. Dan. The police came to mums this morning', 'Dan'],
  ['Mi hermano murió anoche. Dani tenía 29 años.', 'Dani'],
])('after "%s" nobody hears of this birthday: %s', (note, name) => {
  expect(after(note, name)).toBe(true);
  expect(after(note, name, '2026-05-13')).toBe(true);
  // 39 days after the note the default window is over, so MOURNING may not exceed 39.
  expect(after(note, name, '2026-06-20')).toBe(false);
  // 354 days later the loss still counts, because the caller widens the window to 366.
  expect(after(note, name, '2027-05-01', 366)).toBe(true);
});

test.each([
  ['Me han echado del trabajo. No sé cómo decírselo a Marta', 'Marta'],
  ['Papá está en urgencias', 'Papá'],
  ['Se murió mi abuela', 'Papá'],
  ['Murió mi tía Rosa', 'Cumple de mi tía Carmen'],
  ['Ha muerto la abuela, mamá está destrozada', 'Mamá'],
  ['Murió mi tío y papá se lo ha tomado fatal', 'Papá'],
  ['En el tanatorio con mamá. Se nos fue la abuela', 'Mamá'],
  ['Mum’s gone to hospital, they say it is a stroke', 'Mum'],
  ['Ha muerto el padre de Ana', 'Papá'],
  ['Dan’s mum died last night', 'Mum'],
  ['Dan left his keys here', 'Dan'],
  ['My brother died. Ring Dan about the funeral', 'Dan'],
  ['My dad died. Dan was only 12', 'Dan'],
  ['Mum left for her cruise this morning, crying', 'Mum'],
  ['Se fue Mateo a la universidad, la casa quedó vacía', 'Mateo'],
])('after "%s" this one goes on: %s', (note, name) => {
  expect(after(note, name)).toBe(false);
});

test.each([
  ['Papá no ha muerto, se equivocaron', false],
  ['Dad is alive!', false],
  ['Papá no murió solo', true],
  ['Papá sigue vivo en mi corazón', true],
])('after "Papá ha muerto" and "%s" he is gone: %s', (note, isGone) => {
  // Order matters: a denial discards only what was told up to its own day.
  const journal = [
    { dateISO: DAY, good: [], note: 'Papá ha muerto' },
    { dateISO: '2026-05-13', good: [], note },
  ];
  expect(isLost('Papá', { journal }, '2026-05-14')).toBe(isGone);
});
