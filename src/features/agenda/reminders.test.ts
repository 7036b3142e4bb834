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

test.each<[string, { agenda?: string; country?: string }, boolean]>([
  ['on a day off', { agenda: 'Day off' }, false],
  ['with a sick note', { agenda: 'Baja médica' }, false],
  ['on a public holiday', { country: 'US' }, false],
  ['on a public holiday with a shift', { country: 'US', agenda: 'Turno de mañana' }, true],
  ['abroad, where the same day is none', { country: 'España' }, true],
])('whether somebody is called to the team’s meeting %s', async (_, { country, agenda }, isCalled) => {
  vi.useFakeTimers({ now: new Date(2026, 4, 25, 7), toFake: ['Date'] });
  const app = newApp();
  await app.store.load();
  app.state.setProfile({ country } as never);
  const weekly = { freq: 'weekly', interval: 1, byweekday: [1, 2, 3, 4, 5], count: 1 };
  app.state.setAgenda([
    normalizeEvent({ id: 's', title: 'Team stand-up', date: '2026-05-25T09:30', recur: weekly })!,
    ...(agenda
      ? [normalizeEvent({ id: 'o', title: agenda, date: '2026-05-25T09:00', durationMin: 480 })!]
      : []),
  ]);
  const wants = (await reminders.sources(app).agenda!.wishes(new Date())) ?? [];
  expect(wants.some(({ request }) => request.body?.includes('stand-up'))).toBe(isCalled);
  expect(wants.some(({ request }) => /off|Baja/.test(request.body ?? ''))).toBe(false);
});

test.each([
  ['Me', '', 'Feliz cumpleaños'],
  ['Mi cumple', '', 'Feliz cumpleaños'],
  ['Aoife', 'Aoife', 'Feliz cumpleaños'],
  ['Ana', 'Aoife', 'Hoy es un cumpleaños'],
])('on the birthday of “%s” the phone of “%s” says “%s”', async (title, name, said) => {
  vi.useFakeTimers({ now: new Date(2026, 4, 6, 7), toFake: ['Date'] });
  const app = newApp();
  await app.store.load();
  app.state.setUser({ name } as never);
  app.state.setReminders([normalizeReminder({ id: 'b', kind: 'birthday', title, month: 5, day: 6 })!]);
  const wants = (await reminders.sources(app).reminders!.wishes(new Date())) ?? [];
  expect(wants[0]!.request.title).toBe(said);
});
