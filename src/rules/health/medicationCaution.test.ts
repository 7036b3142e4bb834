import { expect, test } from 'vitest';
import { medsHarmingUnborn, medsToAskAbout, medsWhenIll } from '#/rules/health/medicationInDoubt';
import { readJournalEntry } from '#/rules/mood/record';
import { sleepsByDayAt, worksAt } from '#/rules/today/nightShifts';
import { asLived } from '#/rules/travel/away';
import { readMedication } from './medication';
import { bleedsTogether, painkillersTold } from './medicationBleeding';
import {
  bleedsAfterBlow,
  cautionWithoutFood,
  isNeeded,
  isPausedWhenIll,
  isTimedByOperation,
  makesSleepy,
  notAfterDrink,
} from './medicationCaution';
import { feedsCancer } from './medicationHormones';
import { isPausedWhenDry, losesWater, lowersWhenDizzy } from './medicationPressure';
import type { Medication } from './record';

const DAY = '2026-05-12';
const medicines = (names: readonly string[]) =>
  names.map((name) => readMedication({ id: name, name, times: ['08:00'] })!);
const namesOf = (meds: readonly { name: string }[]) => meds.map(({ name }) => name);
const wrote = (note: string, dateISO = DAY) => readJournalEntry({ dateISO, note })!;

test.each<[names: string[], harming: string[], mayWait: string[]]>([
  [['Isotretinoína 20 mg', 'Levotiroxina'], ['Isotretinoína 20 mg'], ['Isotretinoína 20 mg']],
  [
    ['Roaccutane', 'Atorvastatin', 'Ozempic'],
    ['Roaccutane', 'Atorvastatin', 'Ozempic'],
    ['Roaccutane', 'Atorvastatin', 'Ozempic'],
  ],
  [
    ['Depakine 500', 'Sintrom', 'Enalapril', 'Valsartan'],
    ['Depakine 500', 'Sintrom', 'Enalapril', 'Valsartan'],
    [],
  ],
  [
    ['Losartán 50 mg', 'Fosinopril', 'Valcote', 'Topamac', 'Neo-Sintrom', 'Telma 40'],
    ['Losartán 50 mg', 'Fosinopril', 'Valcote', 'Topamac', 'Neo-Sintrom', 'Telma 40'],
    [],
  ],
  [
    ['Ibuprofeno 600', 'Enantyum', 'Lymecycline', 'Jardiance', 'Paracetamol'],
    ['Ibuprofeno 600', 'Enantyum', 'Lymecycline', 'Jardiance'],
    ['Ibuprofeno 600', 'Enantyum', 'Lymecycline'],
  ],
  [['Labetalol', 'Metildopa', 'Heparina', 'Aspirina', 'Insulina', 'Hierro', 'Tretinoína crema'], [], []],
  [['Sintrom de papá'], [], []],
])('in a pregnancy, of %j these are warned of: %j', (names, harming, mayWait) => {
  const meds = medicines(names);
  const state = { meds, journal: [], mood: [], limits: { isPregnant: true } };
  expect(namesOf(medsHarmingUnborn(state, DAY))).toEqual(harming);
  // Nobody leaves out the others before their doctor has said so.
  expect(namesOf(medsToAskAbout(state, DAY))).toEqual(mayWait);
  expect(namesOf(asLived(state, DAY).meds)).toEqual(names.filter((name) => !mayWait.includes(name)));
  expect(harming.filter((name) => !isNeeded(name))).toEqual(mayWait);
  expect(medsHarmingUnborn({ ...state, limits: {} }, DAY)).toEqual([]);
  const known = meds.map((med) => ({ ...med, goesOnCarrying: DAY }));
  expect(medsHarmingUnborn({ ...state, meds: known }, DAY)).toEqual([]);
});

test.each([
  ['Recaí, tomé alcohol hoy', ['Antabuse', 'Metronidazol']],
  ['Had three beers with Tom', ['Antabuse', 'Metronidazol']],
  ['Una cerveza sin alcohol con Marta', []],
  ['Mi hermano se bebió seis cervezas', []],
  ['Ni una gota. Día 40', []],
])('after «%s» these wait until the alcohol is gone: %j', (note, waiting) => {
  const meds = medicines(['Antabuse', 'Metronidazol', 'Metronidazol gel', 'Sertralina']);
  const on = (day: string, some = meds) =>
    namesOf(notAfterDrink({ meds: some, day, journal: [wrote(note)] }));
  expect(on(DAY)).toEqual(waiting);
  expect(on('2026-05-13')).toEqual(waiting);
  expect(on('2026-05-14')).toEqual([]);
  expect(
    on(
      DAY,
      meds.map((med) => ({ ...med, goesOnSince: DAY })),
    ),
  ).toEqual([]);
});

test.each<[names: string[], note: string, asked: string[]]>([
  [
    ['Combiflam', 'Telma 40'],
    'He has started me on warfarin from today because of my heartbeat',
    ['Combiflam'],
  ],
  [['Enantyum'], 'El cardiólogo me ha puesto Sintrom', ['Enantyum']],
  [['Naproxen'], 'I’m on blood thinners now', ['Naproxen']],
  [['Naproxen'], 'Ya no tomo Sintrom, me lo ha quitado el médico', []],
  [['Naproxen'], 'They took me off warfarin today', []],
  [['Naproxen'], 'Mi madre toma Sintrom desde hoy', []],
  [['Naproxen'], 'He might put me on warfarin', []],
  [['Warfarin', 'Ibuprofen 400'], '', ['Ibuprofen 400']],
  [['Clopidogrel', 'Diclofenaco', 'Adiro 100'], '', ['Diclofenaco']],
  [['Eliquis', 'Adiro 100', 'Paracetamol', 'Voltaren Emulgel'], '', ['Adiro 100']],
  [['Sintrom de papá', 'Ibuprofeno'], '', []],
])('with %j and «%s» these can make somebody bleed: %j', (names, note, asked) => {
  const meds = medicines(names);
  expect(namesOf(bleedsTogether({ meds, day: DAY, journal: [wrote(note)] }))).toEqual(asked);
});

test.each<[names: string[], notes: string, asked: string[]]>([
  [['Sintrom'], 'Me duele la rodilla, llevo dos días con ibuprofeno', ['ibuprofeno']],
  [['Apixaban'], 'Took two aspirin for my back', ['aspirin']],
  [['Clopidogrel'], 'Took an aspirin for my head, then Naproxen', ['naproxen']],
  [[], 'El cardiólogo me ha puesto Sintrom. Me tomé un ibuprofeno', ['ibuprofeno']],
  [['Sintrom'], 'No puedo tomar ibuprofeno', []],
  [['Sintrom'], 'Le he dado ibuprofeno a mi hija', []],
  [['Sintrom'], 'Gave Leo some ibuprofen', []],
  [['Sintrom'], 'Un paracetamol y a la cama', []],
  [['Enalapril'], 'Took an ibuprofen', []],
  [['Sintrom', 'Ibuprofeno 600'], 'Me tomé un ibuprofeno', []],
])('with %j on the list, after «%s» these painkillers are warned of: %j', (names, note, asked) => {
  const on = (day: string) => painkillersTold({ meds: medicines(names), day, journal: [wrote(note)] });
  expect([on(DAY), on('2026-05-14')]).toEqual([asked, []]);
});

test.each<[names: string[], note: string, asked: string[]]>([
  [['Yasminelle', 'Vitamina D'], 'Tengo cáncer de mama. Me lo han dicho hoy', ['Yasminelle']],
  [['Evorel 50', 'Tamoxifen'], 'It’s breast cancer. Grade 2', ['Evorel 50']],
  [['Yasminelle'], 'Mi hermana tiene cáncer de mama', []],
  [['Yasminelle'], 'Cáncer de mamá: hoy la operan', []],
  [['Yasminelle'], 'No es cáncer de mama, solo un quiste', []],
  [['Yasminelle'], 'Ran for breast cancer research', []],
  [['Yasminelle'], 'Tengo cáncer de piel', []],
])('with %j and «%s» these may feed a cancer: %j', (names, note, asked) => {
  const meds = medicines(names);
  expect(namesOf(feedsCancer({ meds, day: DAY, journal: [wrote(note)] }))).toEqual(asked);
  const known = meds.map((med): Medication => ({ ...med, goesOnSince: DAY }));
  expect(feedsCancer({ meds: known, day: DAY, journal: [wrote(note)] })).toEqual([]);
});

test('who has asked their doctor about both is only asked again beside another thinner', () => {
  const known = medicines(['Sintrom', 'Ibuprofeno']).map(
    (med): Medication => ({ ...med, goesOnThinned: DAY }),
  );
  const later = { ...medicines(['Xarelto'])[0]!, notedAt: '2026-05-19T10:00' };
  const on = (meds: typeof known) => namesOf(bleedsTogether({ meds, day: '2026-05-20' }));
  expect([on(known), on([...known, later])]).toEqual([[], ['Ibuprofeno']]);
});

test.each([
  ['I fell and hit my head on the sink. Big bump but fine.', true],
  ['Me he dado en la cabeza con el lavabo, no voy a ir al médico', true],
  ['Tengo un chichón como un huevo', true],
  ['Hit my head on the shelf, A&E did a scan, all fine', false],
  ['Mi hija se ha dado un golpe en la cabeza', false],
  ['Casi me doy en la cabeza con la puerta', false],
  ['I hit the nail on the head', false],
])('after «%s» a doctor looks at who takes a blood thinner: %s', (note, isAsked) => {
  const meds = medicines(['Sintrom', 'Clopidogrel', 'Enalapril']);
  const on = (day: string) => namesOf(bleedsAfterBlow({ meds, day, journal: [wrote(note)] }));
  const asked = isAsked ? ['Sintrom', 'Clopidogrel'] : [];
  expect([on(DAY), on('2026-05-13'), on('2026-05-14')]).toEqual([asked, asked, []]);
});

test.each([
  ['Me tocó noche toda la semana', '2026-05-14T23:00', true],
  ['Me tocó noche toda la semana', '2026-05-15T03:00', true],
  ['On nights all week, send coffee', '2026-05-12T23:00', true],
  ['Me tocó noche toda la semana', '2026-05-14T15:00', false],
  ['Me tocó noche toda la semana', '2026-05-19T23:00', false],
  ['La semana que viene, noches toda la semana', '2026-05-14T23:00', false],
  ['La semana que viene, noches toda la semana', '2026-05-19T23:00', true],
  ['Slept badly, awake at nights all week', '2026-05-14T23:00', false],
  [
    'I’m on night shifts from tonight, 7p to 7a for the next three weeks. Money’s better',
    '2026-06-01T22:45',
    true,
  ],
  [
    'I’m on night shifts from tonight, 7p to 7a for the next three weeks. Money’s better',
    '2026-06-02T22:45',
    false,
  ],
  ['Starting nights at the plant tonight, 10pm to 6am for the next month', '2026-06-09T23:00', true],
  ['I start night shifts tonight, all this month', '2026-05-28T23:00', true],
  ['Hoy empiezo a trabajar de noche', '2026-05-14T23:00', true],
  ['Night shift tonight, starts at 10', '2026-05-13T23:00', false],
  ['Working nights till Friday', '2026-05-15T23:00', true],
  ['Working nights till Friday', '2026-05-16T23:00', false],
  ['Night shift tonight', '2026-05-13T02:00', true],
  ['Night shift tonight', '2026-05-13T23:00', false],
  ['Empiezo turno de noche el jueves, dos semanas', '2026-05-13T23:00', false],
  ['Empiezo turno de noche el jueves, dos semanas', '2026-05-20T23:00', true],
  ['Me han puesto de noches todo el mes', '2026-05-30T23:00', true],
  ['Mi marido trabaja de noche esta semana', '2026-05-12T23:00', false],
  ['Hoy me toca noche', '2026-05-13T23:00', false],
  ['Me toca noche toda la semana', '2026-05-13T23:00', true],
  ['My husband’s on nights and I’m on days', '2026-05-12T23:00', false],
  ['Mi tata pasó la noche en casa', '2026-05-12T23:00', false],
  ['Great night out, on nights like this I love the city', '2026-05-12T23:00', false],
])('by «%s» somebody works at %s: %s', (note, when, works) => {
  expect(worksAt({ journal: [wrote(note)] }, new Date(when))).toBe(works);
});

test('who worked all night sleeps by day, until they are back on days', () => {
  const journal = [wrote('On nights for two weeks'), wrote('Back on days, finally', '2026-05-15')];
  const sleeps = (when: string) => sleepsByDayAt({ journal }, new Date(when));
  expect(['12T12:30', '13T12:30', '13T16:00', '16T12:30'].map((when) => sleeps(`2026-05-${when}`))).toEqual([
    ...[false, true, false, false],
  ]);
});

test.each([
  ['Ramadan Mubarak! First roza tomorrow, fasting the full month', '2026-02-18'],
  ['Mañana empiezo Ramadán, ayuno todo el mes', '2026-02-17'],
])('after «%s» a doctor says when what lowers the sugar is taken', (note, dateISO) => {
  const journal = [wrote(note, dateISO)];
  const cautions = (name: string, withFood = false) =>
    ['20T13:30', '20T20:30'].map((when) =>
      cautionWithoutFood({ name, withFood }, { journal }, new Date(`2026-02-${when}`)),
    );
  expect(['Metformin', 'Gliclazida', 'Humalog'].map((name) => cautions(name))).toEqual(
    Array(3).fill(['fasting', null]),
  );
  expect([cautions('Ibuprofeno', true), cautions('Atorvastatina')]).toEqual([
    ['noFood', null],
    [null, null],
  ]);
});

test('what an illness or an operation changes', () => {
  const names = [
    'Forxiga',
    'Metformin',
    'Januvia',
    'Sintrom',
    'Adiro 100',
    'Aspirin',
    'Clopidogrel',
    'Enalapril',
  ];
  expect(names.filter(isPausedWhenIll)).toEqual(['Forxiga', 'Metformin']);
  expect(names.filter(isTimedByOperation)).toEqual(names.slice(3, 7));
  expect(['Ramipril', 'Hidroclorotiazida', 'Seguril', 'Plenur', 'Amlodipino'].map(isPausedWhenDry)).toEqual([
    ...[true, true, true, true, false],
  ]);
  const drained = [
    'Throwing up since 3, can’t keep water down',
    'Gastroenteritis, qué noche',
    'Gripe, 39 de fiebre',
  ];
  expect(drained.map((note) => losesWater({ journal: [wrote(note)] }, DAY))).toEqual([true, true, false]);
  const meds = medicines(['Ramipril', 'Metformin', 'Metformin de papá']);
  const asked = (note: string, isIll = true) =>
    namesOf(medsWhenIll({ meds, journal: [wrote(note)], limits: { isIll } }, DAY));
  expect(drained.map((note) => asked(note))).toEqual([
    ['Ramipril', 'Metformin'],
    ['Ramipril', 'Metformin'],
    ['Metformin'],
  ]);
  expect(asked(drained[0]!, false), 'well again').toEqual([]);
});

test.each([
  ['Me he mareado esta tarde al volver con el perro. Demasiado calor', true],
  ['Got dizzy in the heat', true],
  ['Mi madre se ha mareado', false],
  ['Mareada de tanto papeleo', false],
])('after «%s» who takes pills for their blood pressure asks about them: %s', (note, isAsked) => {
  const meds = medicines(['Enalapril', 'Hidroclorotiazida', 'Omeprazol']);
  const on = (day: string) => namesOf(lowersWhenDizzy({ meds, day, journal: [wrote(note)] }));
  const asked = isAsked ? ['Enalapril', 'Hidroclorotiazida'] : [];
  expect([on(DAY), on('2026-05-13'), on('2026-05-14')]).toEqual([asked, asked, []]);
});

test('what makes sleepy', () => {
  const names = ['Clonazepam', 'Orfidal', 'Pastilla para dormir', 'Levotiroxina', 'Omeprazol', 'Letrozol'];
  expect(names.filter(makesSleepy)).toEqual(names.slice(0, 3));
});
