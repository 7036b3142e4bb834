/*
 * Follows a habit through both steps of the rule: examsAt gathers the exams that are over or ahead
 * from agenda and journal at a given moment, and isForExamOver then judges the habit by them.
 */
import { expect, test } from 'vitest';
import { normalizeEvent } from '#/rules/agenda/record';
import { readJournalEntry } from '#/rules/mood/record';
import { examsAt, isForExamOver } from './examOver';

/**
 * Notes are written on DAY, so a row at NEXT shows what still counts a day later: "Examen hecho!!"
 * no longer does, "All my exams are done!" does.
 */
const [DAY, NEXT] = ['2026-05-12', '2026-05-13'];
const booked = (title: string, date = `${DAY}T09:00`) => normalizeEvent({ title, date })!;
const MATHS = booked('Examen de mates');
const TEST = booked('Driving test');

// An exam at 09:00 is over at 20:00 but still ahead at 08:00. "Estudiar" names no subject and so
// fits any exam: one in history on the 20th keeps it going. "Revise stats" ends all the same,
// since "stat" and "econ" differ. "PASSED!!!" on the day of a driving test says nothing about
// "Study".
test.each<[habit: string, when: string, agenda: object[], note: string, isOver: boolean]>([
  ['Repasar mates', `${DAY}T20:00`, [MATHS], '', true],
  ['Repasar mates', `${DAY}T08:00`, [MATHS], '', false],
  ['Repasar mates', `${DAY}T20:00`, [], 'Examen hecho!! Creo que me ha salido bien', true],
  ['Repasar mates', `${NEXT}T20:00`, [MATHS], 'Examen hecho!!', false],
  ['Repasar historia', `${DAY}T20:00`, [MATHS], '', false],
  ['Estudiar', `${DAY}T20:00`, [MATHS], '', true],
  ['Estudiar', `${DAY}T20:00`, [MATHS, booked('Examen de historia', '2026-05-20T10:00')], '', false],
  [
    'Revise stats',
    `${DAY}T20:00`,
    [booked('Stats final'), booked('Econometrics final', '2026-05-20T10:00')],
    '',
    true,
  ],
  ['Leer', `${DAY}T20:00`, [MATHS], '', false],
  ['Estudiar', `${DAY}T20:00`, [booked('Examen de sangre')], '', false],
  ['Study', `${DAY}T20:00`, [booked('Cup final')], '', false],
  ['Revise', `${NEXT}T10:00`, [], 'All my exams are done!', true],
  ['Repasar mates', `${NEXT}T10:00`, [], 'He terminado los exámenes. Esta noche salimos.', true],
  ['Revise', `${NEXT}T10:00`, [booked('Biology exam', '2026-05-20T10:00')], 'Finished my exams', false],
  ['Study for finals', `${NEXT}T18:00`, [], 'Took my last final today', true],
  ['Study', `${NEXT}T18:00`, [], 'My sister took her last final today', false],
  ['Estudiar', `${NEXT}T18:00`, [], 'Hoy hice el último final!!', true],
  ['Revise', `${NEXT}T10:00`, [], 'Can’t wait until my exams are over', false],
  ['Practise driving', `${NEXT}T20:00`, [TEST], 'PASSED!!! three minors', true],
  ['Practise driving', `${NEXT}T20:00`, [TEST], 'Failed my driving test', false],
  ['Practise driving', `${NEXT}T20:00`, [], 'I passed my driving test', true],
  ['Study', `${DAY}T20:00`, [TEST], 'PASSED!!!', false],
  ['Repasar apuntes', `${DAY}T17:00`, [booked('Final de Anatomía')], '', true],
  ['Repasar apuntes', `${NEXT}T17:00`, [], 'Aprobé Anatomía!!! Un 9', true],
  ['Repasar historia', `${DAY}T17:00`, [], 'He aprobado anatomía', false],
  ['Repasar apuntes', `${DAY}T17:00`, [], 'Me han aprobado la hipoteca', false],
  ['Repasar apuntes', `${DAY}T17:00`, [booked('Final de la Champions')], '', false],
])('«%s» at %s with %j and «%s» is for an exam that is over: %s', (habit, when, agenda, note, isOver) => {
  // A row without a note has an empty journal, not an entry with an empty text.
  const journal = note ? [readJournalEntry({ dateISO: DAY, note })!] : [];
  expect(isForExamOver(habit, examsAt({ agenda, journal }, new Date(when)))).toBe(isOver);
});
