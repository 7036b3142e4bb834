import { expect, test } from 'vitest';
import { djb2 } from '#/core/ids';
import { normalizeEvent } from '#/rules/agenda/record';
import { readMoodEntry } from '#/rules/mood/record';
import { type Heard, newsInNotes, withTalk } from '#/rules/mood/toldNews';
import { type DayNow, type DayRecords, dayNow, isGentleDay } from './dayNow';

const [YESTERDAY, TODAY] = ['2026-05-11', '2026-05-12'];

const on = (records: Partial<DayRecords>, time = '10:00') =>
  dayNow(
    { mood: [], agenda: [], sleep: [], healthDaily: {}, healthLive: null, profile: null, ...records },
    new Date(`${TODAY}T${time}`),
  );
const event = (title: string, date = `${TODAY}T12:00`, more: object = {}) =>
  normalizeEvent({ id: title, title, date, ...more })!;
const ill = (title: string, whenISO = TODAY) => [
  { id: title, type: 'condition' as const, title, whenISO, doctor: '', notes: '', result: '' },
];
const tested = (title: string, result: string) =>
  ill(title).map((one) => ({ ...one, type: 'lab' as const, result }));
const wrote = (note: string, dateISO = TODAY) => [{ dateISO, good: [], note }];
const hinted = (note: string, day: string, what: Heard = 'days') => {
  const notes = { journal: wrote(note, day), mood: [] };
  const ears = { tells: () => false, hearsBody: () => what };
  return { ...notes, toldNews: newsInNotes({ ...notes, toldNews: {} }, ears, TODAY) };
};
const felt = (score: number, date = TODAY) => [readMoodEntry({ date, score })!];
/** Told hours after somebody has noted how they feel. */
const heardLater = (note: string, day = TODAY) => {
  const notes = { journal: wrote(note, day), mood: felt(4) };
  const ears = { tells: () => true, hearsBody: () => null };
  return { ...notes, toldNews: newsInNotes({ ...notes, toldNews: {} }, ears, TODAY, true) };
};

const pets = [{ name: 'Luna' }];

test.each<[string, Partial<DayRecords>, string, boolean]>([
  ['“Muy mal”', { mood: felt(1) }, '20:00', true],
  ['a bad evening, the next morning', { mood: felt(2, YESTERDAY) }, '09:00', true],
  ['a funeral', { agenda: [event('Funeral de la abuela')] }, '08:00', true],
  ['a funeral that was ticked', { agenda: [event('Entierro', undefined, { done: true })] }, '20:00', true],
  ['the morning after it', { agenda: [event('Funeral', `${YESTERDAY}T12:00`)] }, '11:00', true],
  ['the afternoon after it', { agenda: [event('Funeral', `${YESTERDAY}T12:00`)] }, '13:00', false],
  ['the evening before it', { agenda: [event('Funeral', '2026-05-13T12:00')] }, '21:00', true],
  ['two days after an operation', { agenda: [event('Knee surgery', '2026-05-10T08:00')] }, '15:00', true],
  ['two days after a mother’s', { agenda: [event('Operación de mamá', '2026-05-10T08:00')] }, '15:00', false],
  ['a night of two hours', { sleep: [{ dateISO: TODAY, hours: 2, quality: 1 }] }, '10:00', true],
  ['a better mood since', { agenda: [event('Chemo', `${YESTERDAY}T12:00`)], mood: felt(4) }, '11:00', false],
  [
    'a funeral that was put off',
    { agenda: [event('Funeral', undefined, { deferred: true })] },
    '8:00',
    false,
  ],
  ['dialysis', { agenda: [event('Dialysis')] }, '08:00', true],
  [
    'a shift there',
    { agenda: [event('Turno en diálisis', undefined, { durationMin: 480 })] },
    '08:00',
    false,
  ],
  ['a film', { agenda: [event('Cine: Cuatro bodas y un funeral')] }, '08:00', false],
  ['a lecture', { agenda: [event('Surgery lecture')] }, '08:00', false],
  ['the doctor’s surgery', { agenda: [event('Doctor’s surgery')] }, '08:00', false],
  ['a fever since yesterday', { healthEvents: ill('Fiebre', YESTERDAY) }, '08:00', true],
  ['one that is better', { healthEvents: ill('Flu', YESTERDAY), mood: felt(4) }, '08:00', false],
  ['a leg broken yesterday', { healthEvents: ill('Pierna rota', YESTERDAY) }, '10:00', true],
  ['a flu of last week', { healthEvents: ill('Flu', '2026-05-06') }, '08:00', false],
  ['a child’s fever', { healthEvents: ill('Fiebre de mi hijo') }, '08:00', false],
  ['that of Leo', { healthEvents: ill('Leo: fiebre'), children: [{ name: 'Leo' }] }, '08:00', false],
  ['a cancer found yesterday', { healthEvents: ill('Breast cancer', YESTERDAY) }, '16:00', true],
  ['a mother’s', { healthEvents: ill('Mamá: cáncer de colon') }, '16:00', true],
  ['a concussion', { healthEvents: ill('Mild concussion', YESTERDAY) }, '16:00', true],
  ['a pregnancy that is lost', { healthEvents: ill('Pérdida gestacional', YESTERDAY) }, '16:00', true],
  ['what a biopsy has shown', { healthEvents: tested('Biopsy', 'Malignant') }, '16:00', true],
  ['a biopsy that has shown nothing', { healthEvents: tested('Biopsy', 'No cancer') }, '16:00', false],
  ['one of years ago', { healthEvents: ill('Breast cancer', '2019-05-06') }, '16:00', false],
  ['a fever in yesterday’s diary', { journal: wrote('39 de fiebre y tiritando', YESTERDAY) }, '13:00', true],
  [
    'one after which somebody felt well',
    { journal: wrote('39 de fiebre', '2026-05-10'), mood: felt(4, YESTERDAY) },
    '13:00',
    false,
  ],
  ['an illness that is only hinted at', hinted('Bucket by the bed', '2026-05-10'), '13:00', true],
  ['one of three days ago', hinted('Bucket by the bed', '2026-05-09'), '13:00', false],
  ['one that is better', { ...hinted('Bucket by the bed', YESTERDAY), mood: felt(4) }, '13:00', false],
  [
    'who made themselves sick last night',
    hinted('Fingers again. Nobody knows', YESTERDAY, 'eats'),
    '09:00',
    true,
  ],
  ['yesterday’s low sugar', { journal: wrote('sugar 58, shaky', YESTERDAY) }, '08:00', false],
  ['the day after her C-section', { agenda: [event('Cesárea', `${YESTERDAY}T12:00`)] }, '15:00', true],
  ['the birth of his child', { agenda: [event('Cesárea Vale')], profile: { sex: 'm' } }, '13:00', false],
  ['a friend’s C-section', { agenda: [event('C-section Amy')], user: { name: 'Eva' } }, '13:00', false],
  ['a pain of today', { healthEvents: ill('Kidney pain') }, '16:00', true],
  ['yesterday’s migraine', { healthEvents: ill('Migraine', YESTERDAY) }, '08:00', false],
  ['a loss in the diary', { journal: wrote('We lost the baby this morning') }, '14:00', true],
  ['a panic attack', { journal: wrote('Me dio un ataque de pánico en el metro') }, '14:00', true],
  ['the next morning', { journal: wrote('Hoy me han despedido', YESTERDAY) }, '08:00', true],
  [
    'a job lost yesterday, in the evening',
    { journal: wrote('Hoy me han despedido', YESTERDAY) },
    '20:00',
    true,
  ],
  ['a death', { journal: wrote('Dad died this morning', YESTERDAY), mood: felt(3) }, '20:00', true],
  ['one told in a talk', { toldNews: withTalk({}, YESTERDAY, true) }, '20:00', true],
  ['a break-up of two days ago', { journal: wrote('Rompimos el martes', '2026-05-10') }, '20:00', true],
  ['one of three days ago', { journal: wrote('Rompimos el martes', '2026-05-09') }, '08:00', false],
  [
    'a death, after a good day',
    { journal: wrote('Murió mi tía', '2026-05-10'), mood: felt(4, YESTERDAY) },
    '08:00',
    false,
  ],
  [
    'a love that is over, and gladly',
    { journal: wrote('We broke up', YESTERDAY), mood: felt(4) },
    '13:00',
    false,
  ],
  ['yesterday’s exam', { journal: wrote('I failed my exam', YESTERDAY) }, '13:00', false],
  ['yesterday’s panic', { journal: wrote('Me dio un ataque de pánico', YESTERDAY) }, '13:00', false],
  ['yesterday’s bad mood', { mood: felt(1, YESTERDAY) }, '13:00', false],
  ['yesterday’s worry', { toldNews: withTalk({}, YESTERDAY) }, '13:00', false],
  [
    'hard words on a day that ended well, the next morning',
    { journal: wrote('Hoy me han despedido', YESTERDAY), mood: felt(5, YESTERDAY) },
    '08:00',
    false,
  ],
  [
    'a dog put to sleep after a good morning',
    { pets, journal: wrote('Dormimos a Luna'), mood: felt(5) },
    '20:00',
    true,
  ],
  [
    'the next evening',
    { pets, journal: wrote('Dormimos a Luna', YESTERDAY), mood: felt(5, YESTERDAY) },
    '20:00',
    true,
  ],
  ['a child put to bed', { pets, journal: wrote('Dormimos a Leo a las 8') }, '20:00', false],
  ['a death after a good morning', { journal: wrote('Mi hermano ha muerto'), mood: felt(4) }, '20:00', true],
  [
    'the next morning, too',
    { journal: wrote('Mi hermano ha muerto', YESTERDAY), mood: felt(4, YESTERDAY) },
    '09:00',
    true,
  ],
  ['news at noon after a good morning', heardLater('They emptied my account'), '20:00', true],
  ['yesterday’s, before a good morning', heardLater('Failed my exam', YESTERDAY), '20:00', false],
  ['a job that is lost, and gladly', { journal: wrote('Me han despedido'), mood: felt(5) }, '14:00', false],
])('%s: hard or not', (_, records, time, isHard) => {
  expect(on(records, time.padStart(5, '0')).isHard).toBe(isHard);
});

test('what was read as an ordinary note weighs on no day, whatever words are in it', () => {
  const notes = { journal: wrote('The kids had a funeral for a banana', '2026-05-10'), mood: [] };
  expect(on(notes).isHard).toBe(true);
  const ears = { tells: () => false, hearsBody: () => null };
  let toldNews = {};
  for (const day of ['2026-05-10', YESTERDAY, TODAY])
    toldNews = newsInNotes({ ...notes, toldNews }, ears, day);
  expect(on({ ...notes, toldNews }).isHard).toBe(false);
});

const BEFORE = '2026-05-08';
test.each<[string, Partial<DayRecords>, boolean]>([
  ['a death', { journal: wrote('Murió mi abuela', BEFORE) }, true],
  [
    'a death after a good morning',
    { journal: wrote('Murió mi abuela', BEFORE), mood: felt(5, BEFORE) },
    true,
  ],
  ['a break-up that is got over', { journal: wrote('Rompimos el martes', BEFORE), mood: felt(4) }, false],
  [
    'a father who was missing, and was found',
    {
      journal: [
        ...wrote('Dad has been missing since lunch', BEFORE),
        ...wrote('Found him!! Sat in the bus depot', YESTERDAY),
      ],
      toldNews: { [djb2('Dad has been missing since lunch')]: 'lasts' },
    },
    false,
  ],
  [
    'a death, though the keys were found',
    { journal: [...wrote('Murió mi abuela', BEFORE), ...wrote('¡Aparecieron! ¡Las encontré!', YESTERDAY)] },
    true,
  ],
  ['a failed exam', { journal: wrote('I failed my exam', BEFORE) }, false],
  ['a death of last month', { journal: wrote('Murió mi abuela', '2026-04-12') }, false],
])('after %s nobody hears how good the week was, or they do', (_, records, isHardWeek) => {
  const { isHard, ...day } = on(records, '09:00');
  expect([isHard, day.isHardWeek]).toEqual([false, isHardWeek]);
});

test.each<[string, boolean]>([
  ['Misa por papá', true],
  ['Novenario de la abuela', true],
  ['Papá cumpliría 70', true],
  ['Visita a mamá en la UCI', true],
  ['Divorce hearing', true],
  ['Move dad into the care home', true],
  ['Mum’s heavenly birthday', true],
  ['Esparcir las cenizas de papá', true],
  ['Celebration of life for Joe', true],
  ['Grandma’s wake', true],
  ['Wake for Joe', true],
  ['Wake for school', false],
  ['Eutanasia de Toby', true],
  ['Put our dog to sleep', true],
  ['Put the kids to sleep', false],
  ['Put phone down', false],
  ['Put tent down', false],
  ['Misa por la paz', false],
  ['Misa por la tarde', false],
  ['Dad’s death anniversary', true],
  ['D&C at hospital', true],
  ['Put Mia down for a nap', false],
  ['Vet: say goodbye to Luna', true],
  ['Operación de mamá', true],
  ['Operación de apendicitis', true],
  ['Colecistectomía', true],
  ['Wisdom teeth out', true],
  ['Cataratas del Iguazú', false],
  ['Operación salida: maletas', false],
  ['Entierro de la sardina', false],
  ['Marcha por el aborto libre', false],
])('“%s” makes a day hard: %s', (title, isHard) => {
  expect(on({ agenda: [event(title)] }).isHard).toBe(isHard);
});

test.each<[string, string, boolean]>([
  ['Maratón de Madrid', YESTERDAY, true],
  ['10k race', TODAY, true],
  ['Half marathon', '2026-05-13', true],
  ['London Marathon', '2026-05-09', false],
  ['Netflix marathon', YESTERDAY, false],
  ['Lake District 10k', TODAY, true],
  ['Bristol Half 2026', TODAY, true],
  ['Parkrun', TODAY, true],
  ['Media maratón de Valencia', TODAY, true],
  ['San Silvestre Vallecana', TODAY, true],
  ['Easy 10k', TODAY, false],
  ['Pay Sam 10k', TODAY, false],
  ['Lunch with my other half', TODAY, false],
  ['Maratón de papá', YESTERDAY, false],
])('“%s” on %s lets the legs rest: %s', (title, day, isNear) => {
  const now = on({ agenda: [event(title, `${day}T09:00`)] });
  expect([now.isNearRace, isGentleDay(now), now.isHard]).toEqual([isNear, isNear, false]);
});

test.each<[string, Partial<DayRecords>, { restsToday: boolean; isHard: boolean }]>([
  [
    'blood given',
    { agenda: [event('Donar sangre', undefined, { done: true })] },
    { restsToday: true, isHard: false },
  ],
  [
    'the same in a proud note',
    { journal: wrote('gave blood, woozy'), mood: felt(5) },
    { restsToday: true, isHard: false },
  ],
  ['a pint of it', { journal: wrote('Gave a pint of blood today') }, { restsToday: true, isHard: false }],
  ['a blood test', { journal: wrote('Gave a blood sample') }, { restsToday: false, isHard: false }],
  ['blood to be given', { journal: wrote('Mañana dono sangre') }, { restsToday: false, isHard: false }],
  ['a sedation', { agenda: [event('Gastroscopia')] }, { restsToday: true, isHard: false }],
  [
    'tomorrow’s colonoscopy',
    { agenda: [event('Colonoscopia', '2026-05-13T10:00')], mood: felt(4) },
    { restsToday: true, isHard: true },
  ],
  [
    'a mother’s',
    { agenda: [event('Colonoscopia de mamá', '2026-05-13T10:00')] },
    { restsToday: false, isHard: false },
  ],
])('after %s nobody is sent to exercise, and who eats nothing has a hard day', (_, records, expected) => {
  expect(on(records, '15:00')).toMatchObject(expected);
});

test.each([
  ['38.5 de fiebre', '2026-05-10', 4, true],
  ['38.5 de fiebre', '2026-05-08', 4, false],
  ['Mi hija con 39 de fiebre', '2026-05-11', 4, false],
])('after “%s” on %s a body is spared, however well it feels: %s, %s', (note, day, score, isSpared) => {
  const now = on({ journal: wrote(note, day), mood: felt(score) }, '15:00');
  expect([now.isAfterFever, isGentleDay(now)]).toEqual([isSpared, isSpared]);
});

test('a bedtime that comes every day is nobody’s death', () => {
  const bedtime = event('Put Leo to sleep', undefined, { recur: { freq: 'daily' } });
  expect(on({ agenda: [bedtime] }).isHard).toBe(false);
});

test.each<[number, number, Partial<DayNow>]>([
  [8, 4, { isNightBad: false, isNightDoubted: false }],
  // Who needs eight hours and sleeps seven trains all the same.
  [7, 4, { isNightBad: false, isNightDoubted: true }],
  [5, 4, { isNightBad: true, isNightDoubted: true }],
  [8, 1, { isNightBad: true, isNightDoubted: true }],
])('a night of %i hours with %i moons', (hours, quality, expected) => {
  expect(on({ sleep: [{ dateISO: TODAY, hours, quality }] })).toMatchObject(expected);
});

test.each([
  ['Just got in from nights. Going to bed.', true],
  ['Second night shift done. Off to bed, kids are at school.', true],
  ['Home from a night shift. Sleep now.', true],
  ['Acabo de llegar de guardia, me voy a dormir', true],
  ['Salgo del turno de noche. A la cama.', true],
  ['Trabajé toda la noche', true],
  ['Dan’s home from a night shift', false],
  ['Mi marido llega de guardia, le hago el desayuno', false],
  ['Home from a night out', false],
  ['Back from two nights in Lisbon', false],
  ['Night shift tonight', false],
  ['Vuelvo de la guardería', false],
])('whoever writes in the morning "%s" comes from work: %s', (note, wasUpAllNight) => {
  const journal = [{ dateISO: TODAY, note, good: [] }];
  expect(on({ journal }, '08:10')).toMatchObject({ wasUpAllNight, isNightBad: wasUpAllNight });
  expect(on({ journal }, '20:00')).toMatchObject({ wasUpAllNight: false, isNightBad: false });
});

test('a night shift, the day before and the morning after', () => {
  const shift = (date: string) => event('Turno de noche', `${date}T22:00`, { durationMin: 600 });
  expect(on({ agenda: [shift(TODAY)] }, '20:30')).toMatchObject({
    isUpTonight: true,
    isAtWork: false,
    busyUntil: 0,
  });
  expect(on({ agenda: [shift(YESTERDAY)] }, '07:30').isAtWork).toBe(true);
  expect(on({ agenda: [{ ...shift(YESTERDAY), done: true }] }, '09:00')).toMatchObject({
    isAtWork: false,
    wasUpAllNight: true,
    busyUntil: 480,
    isNightBad: true,
  });
});

test.each<[string, Partial<DayRecords>, string, Partial<DayNow>]>([
  ['a low sugar of today', { journal: wrote('low sugar 58, shaking') }, '13:00', { isSugarLow: true }],
  ['one noted in Salud', { healthEvents: ill('Hipoglucemia') }, '13:00', { isSugarLow: true }],
  ['a child’s', { healthEvents: ill('Hipoglucemia de mi hijo') }, '13:00', { isSugarLow: false }],
  [
    'one of last evening, after midnight',
    { journal: wrote('hypo, 48', YESTERDAY) },
    '01:00',
    { isSugarLow: true },
  ],
  ['Ramadan by day', { agenda: [event('Ramadán')] }, '14:05', { isFasting: true }],
  ['an evening in Ramadan', { agenda: [event('Ramadán')] }, '22:30', { isFasting: false }],
  ['a fasting blood test', { agenda: [event('Análisis en ayunas')] }, '11:00', { isFasting: true }],
])('what a dose of insulin has to heed: %s', (_, records, time, expected) => {
  expect(on(records, time)).toMatchObject(expected);
});
