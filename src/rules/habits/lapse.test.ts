/*
 * Pins how lapsesOf reads notes when no toldNews is passed, so that the word lists have to find
 * the lapse. The tables first ask whether a note tells of a lapse at all, then from which day the
 * run counts anew. The rest covers several habits at once, runs already begun anew, and goals that
 * shouldn't be celebrated.
 */
import { expect, test } from 'vitest';
import type { DayKey } from '#/core/days';
import { lastDays } from '#/core/days';
import type { JournalEntry } from '#/rules/mood/record';
import { normalizeHabit } from './habit';
import { countsLapsed, hasJustLapsed, lapsesOf } from './lapse';
import { streakInfo } from './streak';

const TODAY = '2026-05-12';
const TOMORROW = '2026-05-13';
const page = (note: string, dateISO: DayKey = TODAY): JournalEntry => ({ dateISO, good: [], note });
/**
 * Ticks matter only to streakInfo; lapsesOf goes by the name and begunAnew, so most habits here
 * need none.
 */
const habit = (name: string, days = 0) => normalizeHabit({ id: name, name, dates: lastDays(TODAY, days) });

test.each<[string, string, boolean]>([
  ['No alcohol', 'Had a drink last night. Well, six.', true],
  ['No alcohol', 'I drank yesterday. After 212 days.', true],
  ['No alcohol', 'Six pints at Dave’s leaving do.', true],
  ['Sober', 'Fell off the wagon.', true],
  ['No alcohol', 'My brother had six beers and fell asleep on my sofa', false],
  ['No alcohol', 'I really wanted a drink but went for a walk', false],
  ['No alcohol', 'Dreamt I drank. Woke up so relieved.', false],
  ['No alcohol', 'Had an alcohol-free beer with Dave', false],
  ['No alcohol', 'Mum relapsed. The cancer is back.', false],
  ['Sin alcohol', 'No aguanté más y me bebí una botella de ron', true],
  ['Sin alcohol', 'He vuelto a beber.', true],
  ['Sin alcohol', 'No he bebido', false],
  ['Sin alcohol', 'He bebido dos litros de agua', false],
  ['Sin alcohol', 'Papá ha vuelto a beber', false],
  ['Sin fumar', 'Me fumé un cigarro en la puerta del hospital', true],
  ['Sin fumar', 'Anoche bebí dos copas de vino', false],
  ['No gambling', 'I lost £300 on the slots last night', true],
  ['No gambling', "Lost the rent. 1,400 on the horses since Friday and Sarah doesn't know.", true],
  ['Sin apostar', 'He perdido el alquiler, 600 euros a los caballos', true],
  ['No gambling', 'Dad lost 50 on the horses', false],
  ['No gambling', 'Two kids on the horses at the fair', false],
  ['No gambling', 'I bet she forgot', false],
  ['Stay clean', 'Got high again', true],
  ['Sin azúcar', 'Me he comido media tarta de queso', true],
  ['Stop biting my nails', 'Bit my nails during the exam', true],
  ['Drink less', 'Had a beer', false],
  ['Leer', 'Anoche bebí', false],
])('"%s": whether "%s" tells of a lapse: %s', (name, note, expected) => {
  // A key is there for an unsure lapse too, with null as its value, so keys are counted and values
  // left to the next table.
  expect(Object.keys(lapsesOf({ habits: [habit(name)], journal: [page(note)] }, TODAY)).length > 0).toBe(
    expected,
  );
});

// Only what the writer surely did themselves begins a run anew.
test.each<[string, string, DayKey | null | undefined]>([
  ['No alcohol', 'Had a drink last night. Well, six.', TODAY],
  ['No alcohol', 'My brother had a beer and I had a beer too', TOMORROW],
  ['No alcohol', 'I had six beers last night with my brother', TODAY],
  ['No alcohol', 'Hungover. Hate myself.', null],
  ['No alcohol', 'We drank two bottles of wine', null],
  ['No alcohol', 'Weird dream. I drank a whole bottle.', null],
  ['Sober', 'Poor Dan. Relapsed after two years.', null],
  ['No alcohol', 'My brother had six beers last night and I drove him home', undefined],
  ['Sober', 'Dan relapsed', undefined],
  ['No alcohol', 'We had drinks (mine was a Coke)', undefined],
  ['Stay clean', 'We went for drinks. I had a Coke.', undefined],
  ['No alcohol', 'Had a beer (0.0) at 20:00', undefined],
  ['No alcohol', 'Had two mocktails', undefined],
  ['No alcohol', 'I almost drank', undefined],
  ['Sin alcohol', 'Me tomé una cerveza sin y luego me bebí tres copas', TOMORROW],
  ['Sin alcohol', 'Anoche bebí, sin querer', TODAY],
  ['Sin alcohol', 'Me bebí una 0,0', undefined],
  ['Sin alcohol', 'He bebido una cerveza sin alcohol', undefined],
  ['Sin alcohol', 'Seis cervezas se bebió mi hermano', undefined],
  ['Sin alcohol', 'La recaída de Dani', undefined],
  ['Sin fumar', 'Casi fumo', undefined],
  ['No alcohol', 'I had a shot of insulin', undefined],
])('"%s": from which day "%s" has it begin anew: %s', (name, note, from) => {
  const lapses = lapsesOf({ habits: [habit(name)], journal: [page(note)] }, TODAY);
  expect(lapses[name.toLowerCase()]).toBe(from);
  // Null, TODAY and TOMORROW all count as just lapsed, so only a missing key may give false here.
  expect(hasJustLapsed(lapses, TODAY)).toBe(from !== undefined);
});

test('what is named concerns nothing else that is given up', () => {
  const habits = [habit('Sin fumar'), habit('Sin alcohol')];
  // "Bebí" names the drinking, so "recaí" is not held against smoking as well. "Anoche" stands in
  // another clause than "bebí", but the time is looked for in the whole sentence, which makes it
  // TODAY.
  const lapses = lapsesOf({ habits, journal: [page('Anoche recaí y bebí')] }, TODAY);
  expect(lapses).toEqual({ 'sin alcohol': TODAY });
});

test('a lapse is settled once the run has begun anew, and each one ends a run', () => {
  const journal = [page('I drank last night')];
  // The 200 ticked days run from 2025-10-25 to TODAY. The two new beginnings cut them into 169
  // days up to 2026-04-11, 30 days up to yesterday, and 1 for today.
  const sober = { ...habit('No alcohol', 200), begunAnew: { '2026-04-12': '2026-04-12', [TODAY]: TODAY } };
  const goals = [{ id: 'g', title: 'One year sober', progress: 10, done: false }];
  expect(streakInfo(sober, TODAY)).toEqual({ current: 1, best: 169 });
  // The note would begin the run on TODAY, which isn't later than the newest key of begunAnew, so
  // it is passed over. The goal has no begunAnew of its own and takes that day from the habit that
  // gives up the same thing.
  expect(lapsesOf({ habits: [sober], goals, journal }, TODAY)).toEqual({});
});

test.each([
  ['8 meses sin tomar 🎉', true],
  ['One year sober!', true],
  ['100 days without smoking', false],
  ['Junta AA', false],
  ['Boda de Karla', false],
])('after a lapse with alcohol nobody is reminded to celebrate: "%s", %s', (title, isQuiet) => {
  // Title and lapsed name are matched by what they give up, not by their wording, so smoking stays
  // apart from alcohol. The null shows that an unsure lapse is enough.
  expect(countsLapsed(title, { 'dia sin alcohol': null })).toBe(isQuiet);
  expect(countsLapsed(title, {})).toBe(false);
});
