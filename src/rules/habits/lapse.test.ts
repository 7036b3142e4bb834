import { expect, test } from 'vitest';
import type { DayKey } from '#/core/days';
import { lastDays } from '#/core/days';
import type { JournalEntry } from '#/rules/mood/record';
import { normalizeHabit } from './habit';
import { begunAnew, lapsesOf } from './lapse';
import { streakInfo } from './streak';

const TODAY = '2026-05-12';
const page = (note: string, dateISO: DayKey = TODAY): JournalEntry => ({ dateISO, good: [], note });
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
  ['No gambling', 'I bet she forgot', false],
  ['Stay clean', 'Got high again', true],
  ['Sin azúcar', 'Me he comido media tarta de queso', true],
  ['Stop biting my nails', 'Bit my nails during the exam', true],
  ['Drink less', 'Had a beer', false],
  ['Leer', 'Anoche bebí', false],
])('"%s": whether "%s" tells of a lapse: %s', (name, note, expected) => {
  expect(Object.keys(lapsesOf({ habits: [habit(name)], journal: [page(note)] }, TODAY)).length > 0).toBe(
    expected,
  );
});

test('what is named concerns nothing else that is given up', () => {
  const habits = [habit('Sin fumar'), habit('Sin alcohol')];
  const lapses = lapsesOf({ habits, journal: [page('Anoche recaí y bebí')] }, TODAY);
  expect(lapses).toEqual({ 'sin alcohol': TODAY });
});

test('after a lapse the run begins with the next tick, and nobody speaks of it until then', () => {
  const sober = habit('No alcohol', 200);
  const journal = [page('I drank last night')];
  const lapses = lapsesOf({ habits: [sober], journal }, TODAY);
  const again = { ...sober, ...begunAnew(sober, lapses, TODAY) };
  expect([streakInfo(sober, TODAY).current, streakInfo(again, TODAY)]).toEqual([
    200,
    { current: 1, best: 199 },
  ]);
  const goals = [{ id: 'g', title: 'One year sober', progress: 10, done: false }];
  expect(lapsesOf({ habits: [again], goals, journal }, TODAY)).toEqual({});
  // Of a day on which they drank, a tick says nothing.
  const today = lapsesOf({ habits: [sober], journal: [page('I drank')] }, TODAY);
  expect(begunAnew(sober, today, TODAY)).toBeNull();
});
