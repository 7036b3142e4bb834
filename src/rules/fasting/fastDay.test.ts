/*
 * Pins down when a note or an agenda title counts as a fast, which kind it is, and on which days
 * and at which hours it holds. Small helpers build agenda events and diary entries around one
 * fixed day, and the tables pass them to `fastAt`, mostly at 13:00, an hour well before any sunset
 * the rules assume. Rows that expect null or 0 matter as much as the others, since they hold
 * phrases that share words with a fast. Where the wording alone may not decide, `newsInNotes` gets
 * a stubbed listener, so that a guess can be set against what the words say.
 */
import { expect, test } from 'vitest';
import { addDays } from '#/core/days';
import { normalizeEvent } from '#/rules/agenda/record';
import { readJournalEntry } from '#/rules/mood/record';
import { type Heard, newsInNotes } from '#/rules/mood/toldNews';
import { fastAt, isFastDay } from './fastDay';

/**
 * A Tuesday. The rows that end on a named weekday count from it: until Friday is three days,
 * "hasta el jueves" is two.
 */
const TODAY = '2026-05-12';
/**
 * Without an offset the string is read as local time, so the hour is the same wherever the tests
 * run.
 */
const at = (time: string, day = TODAY) => new Date(`${day}T${time}`);
/**
 * Gives a list, so that notes of several days can be spread into one journal.
 */
const wrote = (note: string, dateISO = TODAY) => [readJournalEntry({ dateISO, note })!];
/**
 * `more` is spread last and can replace the date, as the Yom Kippur cases do to begin at 19:00.
 */
const booked = (title: string, more: object = {}) => [
  normalizeEvent({ title, date: `${TODAY}T09:00`, ...more })!,
];

// Karva Chauth is a fast by its name alone, while Viernes Santo needs the word "ayuno" beside it.
// A length such as 24h makes a fast one by choice.
test.each([
  ['Karva Chauth', 'strict'],
  ['Viernes Santo, ayuno', 'strict'],
  ['Tisha b’Av', 'strict'],
  ['Ayuno intermitente 24h', 'byChoice'],
  ['Viernes Santo', null],
  ['Desayuno con Ana', null],
  ['Fast food con Leo', null],
  ['Fin del ayuno', null],
  ['Empezar el ayuno', null],
  ['Charla sobre ayuno intermitente', null],
  ['Ayuno de mi hermana', null],
])('the agenda has «%s»: %s', (title, fast) => {
  expect(fastAt({ agenda: booked(title) }, at('13:00'))).toBe(fast);
});

// A fast must be the writer's own and of this day: "mañana ayuno" is null because only today is
// asked for, and a Ramadan wish counts only with a fast told beside it.
test.each([
  ['ramadan, hoy no como nada hasta la noche', 'strict'],
  ['fasting today, nothing till sunset', 'strict'],
  ['good morning!\nim fasting today\nlunch with friends is off', 'strict'],
  ['24h fast today, only water', 'byChoice'],
  ['ramadan mubarak, fasting with the family', 'strict'],
  ['ramadan mubarak to all my friends!', null],
  ['roza rakha hai', 'strict'],
  ['me roza el zapato', null],
  ['ni agua hasta el magreb, se lleva', 'strict'],
  ['hoy no como carne', null],
  ['mañana ayuno', null],
  ['i broke my fast at noon', null],
  ['ayuno de yom kippur terminado, qué bien sabe el pan', null],
  ['Fatima is fasting today, I ate alone', null],
  ['mis alumnos están en ramadán', null],
  ['no he comido nada desde el desayuno, qué día', null],
])('the diary says «%s»: %s', (note, fast) => {
  expect(fastAt({ journal: wrote(note) }, at('13:00'))).toBe(fast);
});

test('a fast lasts until sunset, or as long as the agenda says', () => {
  // Sunset is taken as 20:00, or 22:00 in summer time. 22:30 lies past both, so the result doesn't
  // hang on the time zone.
  expect(fastAt({ agenda: booked('Ayuno') }, at('22:30'))).toBeNull();
  // From 19:00, 25 hours run to 20:00 of the next day. The end lies past midnight, so sunset
  // doesn't cut it on the first evening, and 20:30 on the second day is already free.
  const kippur = { agenda: booked('Yom Kippur', { date: `${TODAY}T19:00`, durationMin: 25 * 60 }) };
  const hours = [at('13:00'), at('23:00'), at('13:00', '2026-05-13'), at('20:30', '2026-05-13')];
  expect(hours.map((hour) => fastAt(kippur, hour))).toEqual([null, 'strict', 'strict', null]);
});

test('who has told that they keep Ramadan keeps it until it is over', () => {
  const journal = wrote('primer día de ramadán, cuesta el café', '2026-02-18');
  // Counted from 17 February, 15 March is day 27 and still within the 31 days allowed, while 25
  // March is day 37. On the 17th nothing has been written yet.
  const days = ['2026-02-17', '2026-02-21', '2026-03-15', '2026-03-25'];
  const keeps = (notes: typeof journal) => days.map((day) => fastAt({ journal: notes }, at('13:00', day)));
  expect(keeps(journal)).toEqual([null, 'strict', 'strict', null]);
  // The latest word on Ramadan wins: the Eid note of 10 March frees 15 March but leaves 21
  // February as it was.
  expect(keeps([...journal, ...wrote('Eid mubarak!!', '2026-03-10')])).toEqual([null, 'strict', null, null]);
});

// A fast begun in the app turns an unexplained "fasting today" into one by choice. Words such as
// "till sunset" outweigh it and stay strict.
test.each([
  ['Hoy ayuno hasta las 12, como siempre', undefined, 'byChoice'],
  ['fasting today, going well', undefined, 'strict'],
  ['fasting today, going well', `${TODAY}T08:00`, 'byChoice'],
  ['fasting today, nothing till sunset', `${TODAY}T08:00`, 'strict'],
])('«%s», with a fast of the app since %s: %s', (note, startedAt, fast) => {
  expect(fastAt({ journal: wrote(note), fasting: { startedAt } as never }, at('11:00'))).toBe(fast);
});

test.each([
  ['me ha bajado la regla, estos días no ayuno', [null, null, 'strict']],
  ['estoy con la regla, así que hoy no ayuno y lo recupero luego', [null, null, 'strict']],
  ['fiebre toda la noche, hoy no ayuno', [null, 'strict', 'strict']],
  ['not fasting today, doctor’s orders', [null, 'strict', 'strict']],
  ['mi hermana hoy no ayuna', ['strict', 'strict', 'strict']],
])('in Ramadan «%s» counts on its own day, and for some days with a period', (note, fasts) => {
  // The first note keeps Ramadan going, so strict is the normal answer. A period pauses five days,
  // which covers the 26th but not 4 March; fever pauses only its own day.
  const journal = [...wrote('primer día de ramadán', '2026-02-18'), ...wrote(note, '2026-02-25')];
  const days = ['2026-02-25', '2026-02-26', '2026-03-04'];
  expect(days.map((day) => fastAt({ journal }, at('13:00', day)))).toEqual(fasts);
});

// The length is what is left from the day of writing: 72h is three days, and on day 2 of them two
// remain. "Been fasting for three days" looks back, so it counts as one.
test.each([
  ['Fasting all nine days of Navratri, only fruit and milk', 9],
  ['I am fasting for Navratri from tomorrow, all nine days.', 9],
  ['Mañana empiezo el ayuno de Navratri, nueve días', 9],
  ['Fasting today. My mother stays with us, three days', 1],
  ['fasting for the next three days', 3],
  ['First of Dhul Hijjah, fasting today and hopefully all nine inshallah', 9],
  ['Fasting the first nine days of Dhul Hijjah', 9],
  ['Hoy empiezo a ayunar los nueve días de Dhul Hijja', 9],
  ['Fasting today, cooking for all nine of us tonight', 1],
  ['Ayuno los próximos tres días', 3],
  ['fasting today', 1],
  ['been fasting for three days', 1],
  ['Starting a three day water fast today', 3],
  ['Day 2 of my 72h fast. Water only', 2],
  ['Empiezo hoy un ayuno de agua de tres días', 3],
  ['Voy a estar tres días sin comer, solo agua', 3],
  ['Nothing but water and black coffee till Friday', 3],
  ['No como nada hasta el jueves', 2],
  ['No como carne hasta el jueves', 0],
  ['Three days of nothing but water, starting this morning', 3],
  ['4 días a agua', 4],
  ['Solo agua hasta el viernes', 3],
  ['A week on water', 7],
  ['Solo agua hasta el viernes, nada de cerveza', 0],
  ['4 días de agua y barro en el camping', 0],
  ['Thinking about a three day water fast', 0],
  ['My sister started a 5 day water fast', 0],
  ['I was going to do a three day fast, gave up at noon', 0],
  ['Couldn’t finish the 72h fast, ate at midnight', 0],
])('«%s» is a fast of %i days', (note, days) => {
  const journal = wrote(note);
  // Twelve days reach beyond the longest series, which is capped at ten, even when it starts
  // tomorrow. A fast that ran on too long would show in the count.
  const fasts = Array.from({ length: 12 }, (_, on) => fastAt({ journal }, at('13:00', addDays(TODAY, on))));
  expect(fasts.filter(Boolean)).toHaveLength(days);
  // Breaking it on the second day must clear the third, however many days were announced.
  const stopped = [...journal, ...wrote('broke my fast, felt awful', addDays(TODAY, 1))];
  expect(fastAt({ journal: stopped }, at('13:00', addDays(TODAY, 2)))).toBeNull();
});

test.each([
  ['Day 2. Headache, but going strong', 'onWater'],
  ['No he comido nada y me siento genial', 'onWater'],
  ['Gave up at noon, so hungry', null],
  ['Lunch with Ana, so good to eat again', null],
])('after «%s» a fast of three days is: %s', (note, fast) => {
  // The last note says nothing of food, so on the third day only the middle one can have ended the
  // fast.
  const journal = [
    ...wrote('Starting a three day water fast today'),
    ...wrote(note, addDays(TODAY, 1)),
    ...wrote('Read all evening', addDays(TODAY, 2)),
  ];
  // Such a fast goes on in the evening, too.
  expect(fastAt({ journal }, at('22:30'))).toBe('onWater');
  // On its last day such a fast ends at sunset again, hence the earlier hour.
  expect(fastAt({ journal }, at('13:00', addDays(TODAY, 2)))).toBe(fast);
});

test.each([
  ['Fasting tomorrow for Arafah inshallah. Suhoor at 2:45', [null, 'strict']],
  ['Mañana ayuno de Arafat, el suhur a las 4 y media', [null, 'strict']],
  ['Alarm set for suhoor. Tomorrow we fast', [null, 'strict']],
  ['Big exam tomorrow. I’m fasting and can’t focus', ['strict', null]],
  ['Mañana viaje. Hoy ayuno', ['strict', null]],
  ['Not fasting tomorrow, I’m travelling', [null, null]],
  // To make up for a meal is no fast that anybody should hear of.
  ['Mañana solo agua, por todo lo que he tragado hoy', [null, null]],
  ['Mañana ayuno para quemar lo del finde', [null, null]],
])('«%s» is of today or of tomorrow, whatever it sounds like', (note, fasts) => {
  const journal = wrote(note);
  // The listener claims a fast for the next day whatever it is given. Each row passes only if
  // clear words overrule that guess.
  const ears = { tells: () => false, hearsBody: () => 'fastsNext' as const };
  const toldNews = newsInNotes({ journal, mood: [], toldNews: {} }, ears, TODAY);
  const days = [TODAY, addDays(TODAY, 1)];
  expect(days.map((day) => fastAt({ journal, toldNews }, at('13:00', day)))).toEqual(fasts);
});

test.each([
  'Kids ate fast food three days running',
  'No food deliveries until Monday',
  'Not eating out until Friday',
  'Solo agua fría hasta el viernes, caldera rota',
])('«%s» is no fast, whatever it sounds like', (note) => {
  const journal = wrote(note);
  // Here the guess is a fast today. It is dropped because fast food, deliveries, eating out or a
  // broken boiler already explain the words.
  const ears = { tells: () => false, hearsBody: () => 'fasts' as const };
  const toldNews = newsInNotes({ journal, mood: [], toldNews: {} }, ears, TODAY);
  expect(fastAt({ journal, toldNews }, at('13:00'))).toBeNull();
});

test('who has broken a fast of the agenda keeps it no longer', () => {
  const kippur = booked('Yom Kippur');
  // The note ends the fast for `fastAt`, yet `isFastDay` also counts broken ones and stays true.
  const broken = { agenda: kippur, journal: wrote('Fast over. Bagels…') };
  // Nobody is called to begin the next one that evening.
  expect([fastAt(broken, at('19:30')), isFastDay(broken, TODAY)]).toEqual([null, true]);
  const eve = booked('Yom Kippur', { date: `${TODAY}T19:00`, durationMin: 25 * 60 });
  // Dinner before a fast that runs past midnight doesn't cancel it, though the note counts as an
  // ending.
  expect(fastAt({ agenda: eve, journal: wrote('Ate dinner early') }, at('21:00'))).toBe('strict');
});

test('a day of fasting that only sounds like one counts as well, and so does its eve for the next day', () => {
  // "Nothing till tomorrow night" matches no list of words, so here the listener's answer decides.
  const journal = wrote('kol nidre at 7, then nothing till tomorrow night');
  const keeps = (what: Heard) => {
    const ears = { tells: () => false, hearsBody: () => what };
    const toldNews = newsInNotes({ journal, mood: [], toldNews: {} }, ears, TODAY);
    return [TODAY, '2026-05-13', '2026-05-14'].map((day) => fastAt({ journal, toldNews }, at('13:00', day)));
  };
  // Either answer stands for one day only: `fasts` for the day of the note, `fastsNext` for the
  // day after. The third day shows that neither carries on.
  expect(keeps('fasts')).toEqual(['strict', null, null]);
  expect(keeps('fastsNext')).toEqual([null, 'strict', null]);
});
