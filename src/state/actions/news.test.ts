import 'fake-indexeddb/auto';
import { expect, test } from 'vitest';
import { dayKey } from '#/core/days';
import { normalizeEvent, normalizeReminder } from '#/rules/agenda/record';
import { readHabit } from '#/rules/habits/habit';
import type { SavedPlan } from '#/rules/plan/record';
import { isEventOfGone, isHabitOfGone, isPlanOfGone, isReminderOfGone } from '#/rules/today/aboutGone';
import { newApp } from '../newApp.fixture';
import type { AppState } from '../running';
import { changeEvent } from './agenda';
import { saveHabit } from './habits';
import { answerAbout } from './news';
import { updateReminder } from './reminders';
import { updatePlan } from './savedPlans';

const DINNER = 'Cena con Marta';
const [date, later] = ['2030-05-12T20:00', '2030-05-13T20:00'];

test.each<[string, (app: AppState) => void, (app: AppState) => void, (app: AppState) => boolean]>([
  [
    'a reminder',
    (app) => app.setReminders([normalizeReminder({ id: 'r', title: DINNER, dateISO: date })!]),
    (app) => updateReminder(app, 'r', { dateISO: later }),
    (app) => isReminderOfGone(app.reminders[0]!, app, dayKey()),
  ],
  [
    'an event',
    (app) => app.setAgenda([normalizeEvent({ id: 'e', title: DINNER, date })!]),
    (app) => changeEvent(app, app.agenda[0]!, { date: later }),
    (app) => isEventOfGone(app.agenda[0]!, app, dayKey()),
  ],
  [
    'a habit',
    (app) => app.setHabits([readHabit({ id: 'h', name: DINNER })!]),
    (app) => saveHabit(app, 'h', { remindOn: true, remindAt: '20:00' }),
    (app) => isHabitOfGone(app.habits[0]!, app, dayKey()),
  ],
  [
    'a plan',
    (app) => app.setSavedPlans([{ id: 'p', title: DINNER } as SavedPlan]),
    (app) => updatePlan(app, 'p', { remindAt: '20:00' }),
    (app) => isPlanOfGone(app.savedPlans[0]!, app, dayKey()),
  ],
])('%s that was to be silent rings again once it is given another time', (_, add, change, isSilent) => {
  const app = newApp().state;
  add(app);
  answerAbout(app, DINNER, false);
  expect(isSilent(app)).toBe(true);
  change(app);
  expect(isSilent(app)).toBe(false);
});
