import { expect, test, vi } from 'vitest';
import { freeDayPlanFallback } from '#/rules/freeday/fallback';
import { newApp } from '../newApp.fixture';
import { deleteEvent } from './agenda';
import { doneOf, reserveForFreeDay, scheduleFreeDay, tellDaysOff } from './freeday';

test('the days off of another week leave those of this one', () => {
  vi.setSystemTime('2026-05-12T10:00');
  const app = newApp().state;
  tellDaysOff(app, 'varies', [1], false);
  tellDaysOff(app, 'varies', [5], false, '2026-05-20');
  expect(app.freeTime.weekOverrides).toEqual({ '2026-05-11': [1], '2026-05-18': [5] });
});

test('a planned day goes into the agenda once, however often its plan is opened', () => {
  const app = newApp().state;
  const idea = 'Picnic en el parque';
  const planned = { plan: freeDayPlanFallback({ idea }), idea, day: '2026-05-16' };
  for (const _ of ['opened', 'opened again']) {
    scheduleFreeDay(app, planned, '');
    reserveForFreeDay(app, planned);
  }
  expect(app.agenda.map(({ date }) => date)).toEqual(['2026-05-16T09:00']);
  expect(app.financeGoals).toHaveLength(1);
  expect(doneOf(app, idea, '2026-05-23')).toEqual({ isScheduled: false, isReserved: false });
  expect(app.agenda[0]!.durationMin).toBe(510);
  // Taken out of the agenda, it can go there again, and its money is free until then.
  const takeBack = app.undoable(() => deleteEvent(app, app.agenda[0]!));
  expect(doneOf(app, idea, '2026-05-16')).toEqual({ isScheduled: false, isReserved: false });
  takeBack();
  expect(doneOf(app, idea, '2026-05-16')).toEqual({ isScheduled: true, isReserved: true });
});
