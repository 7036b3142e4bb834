import 'fake-indexeddb/auto';
import { expect, test, vi } from 'vitest';
import { dayKey } from '#/core/days';
import { readHabit } from '#/rules/habits/habit';
import { withAnswer } from '#/rules/mood/answers';
import { remindedOf } from '#/rules/today/remindedOf';
import { hardAt } from '#/state/dayAt';
import { newApp } from '#/state/newApp.fixture';
import { reminders } from './reminders';

const NAMES = [
  'Crossfit',
  'Leer',
  'Tocar guitarra',
  'No tomar',
  'Revisar correo del trabajo',
  'Quran',
  'Llamar a mamá',
  'Study for finals',
];

test.each([
  ['Estoy embarazada!!!', ['Crossfit']],
  ['Me quebré la muñeca jugando a la pelota', ['Crossfit', 'Tocar guitarra']],
  ['Recaí. Anoche me tomé diez chelas', ['No tomar']],
  ['Me han despedido del trabajo', ['Revisar correo del trabajo']],
  ['La médica me ha dado la baja por ansiedad', ['Revisar correo del trabajo']],
  ['Mi madre ha muerto', ['Llamar a mamá']],
  ['I am DONE with college!!!', ['Study for finals']],
])(
  'all that “%s” makes silent stands on the list, and rings again once it is switched on',
  async (note, least) => {
    vi.useFakeTimers({ now: new Date(2026, 4, 12, 8), toFake: ['Date'] });
    const app = newApp();
    await app.store.load();
    const { state } = app;
    state.setHabits(
      NAMES.map(
        (name) => readHabit({ id: name, name, remindOn: true, remindAt: '20:00', createdAt: '2026-04-01' })!,
      ),
    );
    // What the one before has answered
    state.setToldNews(() => ({}));
    state.setJournal([{ dateISO: '2026-05-12', good: [], note }]);
    const isTonight = (when: Date | { weekday?: number }) =>
      when instanceof Date
        ? dayKey(when) === dayKey()
        : [undefined, new Date().getDay()].includes(when.weekday);
    const ringing = async () => {
      const wishes = await reminders.sources(app).habits!.wishes(new Date());
      return new Set((wishes ?? []).flatMap(({ when, request }) => (isTonight(when) ? request.title : [])));
    };
    const called = await ringing();
    const silent = NAMES.filter((name) => !called.has(name));
    const listed = remindedOf(state, dayKey(), hardAt(app)).flatMap(({ title, isSilent }) =>
      isSilent ? title : [],
    );
    expect(silent).toEqual(expect.arrayContaining(least));
    expect([...listed].sort()).toEqual([...silent].sort());
    for (const name of silent) state.setToldNews(() => withAnswer(state, name, true, dayKey()));
    const again = await ringing();
    expect(silent.filter((name) => !again.has(name))).toEqual([]);
  },
);
