/*
 * Checks which medicines perhapsStopped asks about, given sentences from a diary, entries in Salud
 * or allergies in the profile. The helpers build real records through the readers, so the whole
 * path from text to medicine is run. Large tables hold sentences that must count and close
 * neighbours that must not, in Spanish and English. The later tests cover what ends the question:
 * a dose taken, a wish to go on, a newer note, or a medicine that is finished.
 */
import { expect, test } from 'vitest';
import { addDays } from '#/core/days';
import { readJournalEntry } from '#/rules/mood/record';
import { readHealthEvent } from './event';
import { isFinished, readMedication, timesOn } from './medication';
import { changesOf, endedToday } from './medicationEdit';
import { namesMedicine, perhapsStopped } from './medicationStopped';

/**
 * The day of the notes and, unless a test passes a later one, the day on which they are read. It
 * is fixed, so the distances in days stay the same whenever the tests run.
 */
const DAY = '2026-05-12';
/**
 * The name is also the id, so keys in takenLog begin with it, as in
 * "Amoxicilina:2026-05-12:08:00". The early notedAt matters: a medicine noted after the day of the
 * note isn't asked about because of that note.
 */
const medicines = (...names: string[]) =>
  names.map((name) => readMedication({ id: name, name, times: ['08:00'], notedAt: '2026-01-01T08:00' })!);
const wrote = (note: string, dateISO = DAY) => readJournalEntry({ dateISO, note })!;
const children = [{ name: 'Leo' }];
/**
 * Leo is known as a child here, so "Leo: reacción a la metformina" can be told apart from what the
 * user says of themselves.
 */
const stopped = (meds: ReturnType<typeof medicines>, journal: ReturnType<typeof wrote>[], day = DAY) =>
  perhapsStopped({ meds, journal, children, user: { name: 'Ana' }, day }).map(({ name }) => name);

test.each([
  ['El doctor me quitó la metformina por los riñones, ya no la tomo desde hoy.', 'Metformina'],
  ['Ya no tengo que tomar metformina, me la suspendió el doctor', 'Metformina'],
  ['El médico me suspendió la metformina', 'Metformina'],
  ['Me han cambiado la metformina por otra', 'Metformina 850'],
  ['Dejo de tomar metformina, órdenes de la doctora', 'Metformina'],
  ['Resulta que soy alérgica a la amoxicilina. Llena de ronchas.', 'Amoxicilina'],
  ['Ronchas por todo el cuerpo con la amoxicilina. Me la han quitado en urgencias.', 'Amoxicilina'],
  ['Soy alérgica a la penicilina, me lo acaban de decir', 'Amoxicilina'],
  ['Me ha dicho el médico que deje el ibuprofeno, que tengo una úlcera.', 'Ibuprofeno'],
  ['Doctor took me off warfarin today', 'Warfarin'],
  ['Doctor took me off warfarin today', 'Warfarina'],
  ["And no more warfarin, my kidneys aren't up to it", 'Warfarin'],
  ['GP stopped my warfarin', 'Warfarin 5 mg'],
  ['Had to stop the warfarin, too many bruises', 'Warfarin'],
  ["Turns out I'm allergic to amoxicillin", 'Amoxicillin'],
  ['Bad reaction to the amoxicillin, in A&E all night', 'Amoxicillin'],
  ['The warfarin gave me bruises all over. They have stopped it.', 'Warfarin'],
  ['Me han quitado el ibuprofeno y el omeprazol', 'Omeprazol'],
  ['Me han dicho que no tome más ibuprofeno', 'Ibuprofeno'],
  ['Suspendida la metformina por los riñones', 'Metformina'],
  ['Switched from warfarin to apixaban', 'Warfarin'],
])('«%s»: %s may be stopped', (note, name) => {
  // Losartán is there to show that a note touches only the medicine it names.
  expect(stopped(medicines(name, 'Losartán'), [wrote(note)])).toEqual([name]);
});

// Each is close to a sentence that counts. "Me han quitado el ibuprofeno y me han puesto
// metformina" fails because "me han puesto" stands between the verb and the medicine, while "el
// ibuprofeno y el omeprazol" is one list. "Mi madre dejó" must keep its accent until it has been
// told apart from "dejo". In "Me dice que no deje la metformina" the clause begins after "que", so
// its "no" cancels the match.
test.each([
  'Me olvidé la metformina esta mañana',
  'Se me acabó la metformina',
  'Quiero dejar la metformina',
  'Mi madre ya no toma metformina',
  'Mi madre dejó la metformina',
  'A mi hermano le han quitado la metformina',
  'Leo: reacción a la metformina',
  'Me han quitado la escayola. Sigo con la metformina',
  'Me han quitado el ibuprofeno y me han puesto metformina',
  'Me ha quitado el dolor la metformina',
  'Dejé la metformina en el coche',
  'No dejo la metformina ni loca',
  'Si dejo la metformina me sube el azúcar',
  'Hace años me quitaron la metformina',
  'Me quitaron la muela y tomé metformina',
  'I forgot my metformin',
  'I ran out of metformin',
  'No more metformin left, must go to the pharmacy',
  'I want to come off metformin',
  "Can't stop metformin, says the doctor",
  "Don't stop taking metformin, she said",
  'My brother stopped taking metformin',
  'Alan stopped metformin',
  'Mum is allergic to metformin',
  'No reaction to the metformin so far',
  "I'm off to get my metformin",
  'Took my metformin late',
  'The metformin stopped working',
  'Stopped at the pharmacy for my metformin',
  'Se me quitó el dolor con la metformina',
  'Me dice que no deje la metformina',
  'Doctor took me off the drip. Metformin as always',
  'Me hacen una prueba de alergia a la metformina',
  'Alergia tremenda, metformina y a dormir',
  'Cambio metformina por la noche',
  'Retirar metformina de la farmacia',
  'Stop metformin 48 hours before the scan',
])('«%s» stops nothing', (note) => {
  expect(stopped(medicines('Metformina', 'Losartán'), [wrote(note)])).toEqual([]);
});

// An allergy counts however old it is: the one of 2010 lies outside the 180 days for notes and is
// found by allergicSince. "Alergia a la aspirina" reaches Ibuprofeno because ofKin reads it with
// that name put in. Cetirizina beside an allergy is what is taken against it. "Suspender
// ibuprofeno 5 días antes" is only a pause before an operation.
test.each([
  [{ type: 'condition', title: 'Alergia a la penicilina' }, ['Amoxicilina']],
  [{ type: 'condition', title: 'Penicillin allergy', whenISO: '2010-03-01' }, ['Amoxicilina']],
  [{ type: 'condition', title: 'Alergias', notes: 'Polen, penicilina' }, ['Amoxicilina']],
  [{ type: 'condition', title: 'Alergia a los AINE' }, ['Ibuprofeno']],
  [{ type: 'condition', title: 'Allergic to NSAIDs' }, ['Ibuprofeno']],
  [{ type: 'appt', title: 'Digestivo', result: 'Úlcera. Evitar antiinflamatorios' }, ['Ibuprofeno']],
  [{ type: 'appt', title: 'Médico de cabecera', notes: 'Me quita el ibuprofeno' }, ['Ibuprofeno']],
  [{ type: 'condition', title: 'Ibuprofeno prohibido' }, ['Ibuprofeno']],
  [{ type: 'condition', title: 'Alergia al polen', notes: 'Cetirizina' }, []],
  [{ type: 'condition', title: 'Alergias', notes: 'Cetirizina' }, []],
  [{ type: 'lab', title: 'Alergia a la amoxicilina', result: 'Negativa' }, []],
  [{ type: 'condition', title: 'Sin alergias conocidas', notes: 'Amoxicilina por la garganta' }, []],
  [{ type: 'condition', title: 'Alergia a la penicilina de Leo' }, []],
  [{ type: 'condition', title: 'Otitis', notes: 'Amoxicilina 7 días' }, []],
  [{ type: 'condition', title: 'Allergy - penicillin' }, ['Amoxicilina']],
  [{ type: 'condition', title: 'Alergia a la penicilina', notes: 'Ninguna otra' }, ['Amoxicilina']],
  [{ type: 'condition', title: 'Alergia a la penicilina', notes: 'Leo' }, []],
  [{ type: 'condition', title: 'Alergia a la aspirina' }, ['Ibuprofeno']],
  [{ type: 'condition', title: 'Sin alergia a penicilina' }, []],
  [{ type: 'condition', title: 'Luna: alergia a la amoxicilina' }, []],
  [{ type: 'appt', title: 'Prueba de alergia a la penicilina' }, []],
  [{ type: 'lab', title: 'Penicillin allergy test', result: 'Clear' }, []],
  [{ type: 'lab', title: 'Pruebas de alergia', result: 'Positivo a penicilina' }, ['Amoxicilina']],
  [{ type: 'appt', title: 'Alergólogo', result: 'Evitar penicilina' }, ['Amoxicilina']],
  [{ type: 'appt', title: 'Digestivo', result: 'Dejar ibuprofeno' }, ['Ibuprofeno']],
  [{ type: 'appt', title: 'Cirugía', result: 'Suspender ibuprofeno 5 días antes' }, []],
])('by %j in Salud these may be stopped: %j', (event, names) => {
  const meds = medicines('Amoxicilina', 'Ibuprofeno', 'Cetirizina');
  // The row is spread last, so its own whenISO replaces DAY.
  const healthEvents = [readHealthEvent({ id: 'e', whenISO: DAY, ...event })!];
  // Luna has to be known as a pet, or "Luna: alergia a la amoxicilina" couldn't be told from the
  // user's own.
  const found = perhapsStopped({ meds, healthEvents, children, pets: [{ name: 'Luna' }], day: DAY });
  expect(found.map(({ name }) => name)).toEqual(names);
});

test('an allergy that is known asks about a medicine that is noted later, until it is wanted or taken', () => {
  // Noted 100 days after the allergy, so the way through stoppedOn refuses it and only
  // allergicSince can ask.
  const med = { ...medicines('Amoxicilina')[0]!, notedAt: `${DAY}T10:00` };
  const healthEvents = [
    readHealthEvent({ id: 'e', type: 'condition', title: 'Alergia a la penicilina', whenISO: '2026-02-01' })!,
  ];
  const asked = (one: typeof med, told: object) => perhapsStopped({ meds: [one], day: DAY, ...told }).length;
  expect(asked(med, { healthEvents })).toBe(1);
  // An allergy from the profile has no day, so allergicSince returns an empty text. That is still
  // an answer; only null means that there is no allergy.
  expect(asked(med, { allergies: 'kiwi, penicilina' })).toBe(1);
  // "De niña" would make other sentences too old to count, but an allergy from childhood may still
  // be there.
  expect(asked(med, { allergies: 'a la penicilina (de niña)' })).toBe(1);
  expect(asked(med, { allergies: 'kiwi' })).toBe(0);
  expect(asked({ ...med, goesOnSince: DAY }, { healthEvents })).toBe(0);
  // One dose logged after the day of the allergy is enough to end the question.
  expect(asked({ ...med, takenLog: { 'Amoxicilina:2026-05-12:08:00': true } }, { healthEvents })).toBe(0);
});

// Both share the stem "insulin". The note hits two stems of the fast one and one of the slow one,
// so the slow one gives way.
test('of two insulins only the one that is named', () => {
  const both = medicines('Insulina rápida', 'Insulina lenta');
  expect(stopped(both, [wrote('Me han quitado la insulina rápida')])).toEqual(['Insulina rápida']);
});

test('it holds until the medicine is taken, wanted or noted again', () => {
  const [med] = medicines('Metformina');
  const told = [wrote('Me han quitado la metformina')];
  // Eight days after the note, so the question has to last without being told again.
  const later = '2026-05-20';
  expect(stopped([med!], told, later)).toEqual(['Metformina']);
  // goesOnSince on the very day of the note is enough, as it has to be earlier than the note for
  // the question to stay.
  expect(stopped([{ ...med!, goesOnSince: DAY }], told, later)).toEqual([]);
  expect(stopped([{ ...med!, takenLog: { 'Metformina:2026-05-13:08:00': true } }], told, later)).toEqual([]);
  expect(stopped([{ ...med!, notedAt: '2026-05-14T10:00' }], told, later)).toEqual([]);
  // The latest day that says anything decides, so the note of 15 May outweighs the one of 12 May.
  expect(stopped([med!], [...told, wrote('Vuelvo a tomar la metformina', '2026-05-15')], later)).toEqual([]);
});

// The schedules differ in what is still due at 17:00. Noted at 09:00 today with doses at 08:00 and
// 23:00, no dose time has come yet; the weekly one falls due on DAY itself; and the 21 days from
// 21 April ended on 11 May.
test.each([
  ['daily for months', { times: ['08:00', '20:00'], startDate: '2026-01-01', notedAt: '2026-01-01T07:00' }],
  ['without a first day', { times: ['08:00'], takenLog: { 'm:2026-05-01:08:00': true } }],
  ['since last evening', { times: ['08:00', '23:00'], startDate: '2026-05-11', notedAt: '2026-05-11T18:00' }],
  [
    'since this morning',
    { times: ['08:00', '23:00'], startDate: DAY, notedAt: `${DAY}T09:00`, durationDays: 7 },
  ],
  ['weekly', { times: ['08:00'], everyHours: 168, startDate: '2026-05-05', notedAt: '2026-05-05T07:00' }],
  ['in packs', { name: 'Yasmin', times: ['22:00'], startDate: '2026-04-21', durationDays: 21 }],
])('what was taken %s is over once somebody says so', (_, fields) => {
  // Between the morning and evening doses, so one part of the day is over and the other still to
  // come.
  const now = new Date(`${DAY}T17:00`);
  const med = readMedication({ id: 'm', name: 'Metformina', ...fields })!;
  // The changes are laid over the old record, so whatever they don't name stays as it was.
  const ended = { ...med, ...changesOf(med, endedToday(med, now), now) };
  expect(isFinished(ended, DAY)).toBe(true);
  // A finished medicine is skipped before its notes are read, so the same sentence raises no
  // question.
  expect(stopped([ended], [wrote(`Me han quitado ${ended.name}`)])).toEqual([]);
  // The days after DAY matter as much as DAY: 7 days on is the next turn of the weekly one, and 28
  // days on would show a course that starts again.
  expect([0, 1, 7, 28].flatMap((days) => timesOn(ended, addDays(DAY, days)))).toEqual([]);
});

// "Sintrom 4 mg" is known by the stem "sintrom" alone, as number and unit are too short to count.
// A title that tells only what is measured names no medicine.
test.each([
  ['Control del Sintrom', true],
  ['Control de la tensión', false],
])('whether "%s" is for a medicine that may be stopped: %s', (title, isFor) => {
  expect(namesMedicine(title, medicines('Sintrom 4 mg'))).toBe(isFor);
});
