import 'fake-indexeddb/auto';
import { expect, test, vi } from 'vitest';
import { normalizeEvent, normalizeReminder } from '#/rules/agenda/record';
import { newApp } from '#/state/newApp.fixture';
import { reminders } from './reminders';

test('after a seizure nobody is reminded to swim alone, and who has to be somewhere by car is told to let somebody else drive', async () => {
  vi.useFakeTimers({ now: new Date(2026, 4, 12, 8), toFake: ['Date'] });
  const app = newApp();
  await app.store.load();
  const titles = ['Drive Mary to church', 'Take the truck for an oil change', 'Call Mary'];
  app.state.setReminders(
    titles.map((title) => normalizeReminder({ id: title, title, dateISO: '2026-05-13T18:00' })!),
  );
  app.state.setAgenda([
    normalizeEvent({ id: 's', title: 'Swim', date: '2026-05-13T09:00', source: 'habit:s' })!,
    normalizeEvent({ id: 'c', title: 'Swimming with the club', date: '2026-05-13T10:00' })!,
  ]);
  const called = async () => {
    const sources = Object.values(reminders.sources(app));
    const wishes = await Promise.all(sources.map((source) => source.wishes(new Date())));
    return wishes.flatMap((wants) => wants ?? []).map(({ request }) => request.body);
  };
  expect(await called()).toHaveLength(5);
  app.state.setJournal([{ dateISO: '2026-05-11', good: [], note: 'Had a seizure in the kitchen' }]);
  expect(await called()).toEqual([
    expect.stringContaining('Swimming with the club'),
    'Drive Mary to church · que conduzca otra persona',
    'Take the truck for an oil change · que conduzca otra persona',
    'Call Mary',
  ]);
});

test('before a colonoscopy nobody is reminded of breakfast, on its day of no match or run, somebody else drives, and nothing is signed', async () => {
  vi.useFakeTimers({ now: new Date(2026, 4, 12, 20), toFake: ['Date'] });
  const app = newApp();
  await app.store.load();
  const at = (title: string, date: string) => normalizeEvent({ id: date, title, date })!;
  app.state.setAgenda([
    at('Colonoscopia', '2026-05-13T12:00'),
    at('Recoger a Ane con el coche', '2026-05-13T17:00'),
    at('Partido de pádel', '2026-05-13T19:00'),
    at('Firma de la hipoteca', '2026-05-13T18:00'),
    at('Drive to York', '2026-05-15T10:00'),
    at('Padel with Ana', '2026-05-15T19:00'),
  ]);
  app.state.setReminders(
    ['Desayunar', 'Salir a correr', 'Omeprazol'].map(
      (title) => normalizeReminder({ id: title, title, dateISO: '2026-05-13T07:30' })!,
    ),
  );
  const wishes = await Promise.all(
    Object.values(reminders.sources(app)).map((source) => source.wishes(new Date())),
  );
  expect(wishes.flatMap((wants) => wants ?? []).map(({ request }) => request.body)).toEqual([
    expect.stringContaining('Colonoscopia'),
    expect.stringMatching(/Ane.*que conduzca otra persona/),
    expect.stringMatching(/hipoteca.*mejor firmar otro día/),
    expect.not.stringContaining('conduzca'),
    expect.stringContaining('Padel with Ana'),
    'Omeprazol',
  ]);
});
