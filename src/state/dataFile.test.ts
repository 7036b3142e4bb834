import 'fake-indexeddb/auto';
import { beforeEach, expect, test, vi } from 'vitest';
import { changeLang } from '#/i18n/language';
import { keyValue } from '#/platform/keyValue';
import { readFoodEntry } from '#/rules/food/entry';
import { normalizeHabit } from '#/rules/habits/habit';
import { storage } from '#/storage/storage';
import { followLanguage } from './actions/language';
import { fillRoutine } from './actions/selfCare';
import { applyImport, exportAllData, parseImport } from './dataFile';
import { running } from './running';

const written = vi.hoisted(() => new Map<string, string>());
vi.mock('#/platform/textFile', () => ({
  writeTextFile: async (name: string, text: string) => {
    written.set(name, text);
    return name;
  },
}));

const habit = (id: string) => normalizeHabit({ id, name: id, createdAt: '2026-05-12' });

beforeEach(async () => {
  await running.store.keeper.rewrite(() => keyValue.write({ clear: [''] }));
  await running.store.load();
});

test('what is exported comes back whole, and the running app shows it at once', async () => {
  const { state } = running;
  const day = Array.from({ length: 20 }, (_, at) => readFoodEntry({ id: `f${at}`, name: 'x'.repeat(100) })!);
  const foodLog = Object.fromEntries(Array.from({ length: 200 }, (_, at) => [`day ${at}`, day]));
  state.setFoodLog(foodLog);
  state.setHabits([habit('a')]);
  state.setNotes([]);
  // An empty list says that something was there and is gone: it travels too.
  await storage.set('documents', []);
  const others = { 'gavro.homeWidgets.v1': '{"order":["water"]}', 'gavro.tour.fan': '1' };
  const secret = {
    '@gavro:recoveryCode': 'open sesame',
    '@gavro:cleaning:sentPlan': '{"token":"sesame"}',
    'gavro.langPref': 'es',
  };
  await keyValue.write({ set: Object.entries({ ...others, ...secret }) });
  const { uri, missing } = await exportAllData();
  expect(missing).toEqual([]);
  expect(written.get(uri)).not.toContain('sesame');
  await keyValue.write({ remove: Object.keys(others) });

  state.setFoodLog({});
  state.setHabits((habits) => [...habits, habit('b')]);
  const check = parseImport(`\uFEFF${written.get(uri)}`);
  if (!check.ok) throw new Error(check.error);
  expect(Object.keys(check.envelope.data)).toEqual(['habits', 'notes_module', 'documents', 'food_log']);
  expect(await applyImport(check.envelope)).toBe(4);
  expect([state.foodLog, state.habits]).toEqual([foodLog, [habit('a')]]);
  expect(await keyValue.getMany(Object.keys(others))).toEqual(Object.values(others));
  // The copy in the cloud may hold what the file has replaced: no automatic one takes its place.
  expect(await keyValue.get('@gavro:backup:marks')).toBe('[]');
  // The next change builds on what was imported.
  state.setHabits((habits) => [...habits, habit('c')]);
  await running.store.keeper.flush();
  expect(await storage.get('habits')).toEqual([habit('a'), habit('c')]);
});

test('old files use their own names, and what fits nowhere changes nothing', async () => {
  running.state.setHabits([habit('kept')]);
  const data = {
    agenda: [{ id: 'e', title: 'Cita', date: '2026-05-12T10:00' }],
    meals: {},
    habits: 7,
    other: 1,
  };
  expect(await applyImport({ version: 2, data })).toBe(0);
  expect(await applyImport({ version: 1, data })).toBe(2);
  expect([running.state.agenda[0]?.title, running.state.habits]).toEqual(['Cita', [habit('kept')]]);
});

test.each<[unknown, string]>([
  [' \n', 'El archivo está vacío.'],
  ['{"app":', 'El archivo está dañado o incompleto y no se puede leer.'],
  ['null', 'El archivo no tiene el formato de una copia de tus datos.'],
  ['[]', 'Este archivo no es una copia de TOLVEX.'],
  ['{"app":"TOLVEX","version":"2"}', 'El archivo no dice con qué versión se creó.'],
  [
    '{"app":"Gavro","version":3}',
    'El archivo viene de una versión más nueva. Actualiza la app e inténtalo de nuevo.',
  ],
  ['{"app":"Gavro","version":1,"data":{}}', 'El archivo no contiene datos que se puedan recuperar.'],
])('%s is refused with its reason', (text, error) => {
  expect(parseImport(text)).toEqual({ ok: false, error });
});

test('what the app has named on a phone in Spanish is English on one in English', async () => {
  const { state } = running;
  await followLanguage(running);
  fillRoutine(state, 'face_morning');
  const { uri } = await exportAllData();

  changeLang('en');
  state.setSelfcare([]);
  await followLanguage(running);
  const check = parseImport(written.get(uri));
  if (check.ok) await applyImport(check.envelope);
  await followLanguage(running);
  expect(state.selfcare[0]?.name).toBe('Wash your face with lukewarm water');
});
