import { dayKey } from '#/core/days';
import type { AgendaEvent, Reminder } from '#/rules/agenda/record';
import { comesAgain } from '#/rules/agenda/reminder';
import { adviceFor, isUnfitEvent, isUnfitTask, needsDriver } from '#/rules/habits/unfit';
import { DAYS_OF_LOSS } from '#/rules/mood/toldNews';
import { isOfGonePet } from '#/rules/pets/gone';
import { isEventOfGone, isReminderOfGone } from '#/rules/today/aboutGone';
import { isMourning } from '#/rules/today/dayNow';
import { isLost } from '#/rules/today/lost';
import type { Owner } from '#/services/reminders/owners';
import { type BirthdayTone, events, ownReminders } from '#/services/reminders/time';
import { hardAt, LIMITING, OF_THE_DAY, type Reminding, remindOfEach } from '#/state/reminding';
import type { RunningApp } from '#/state/running';

const birthdayTone =
  (app: RunningApp) =>
  (name: string, when: Date): BirthdayTone => {
    // Nobody is told to celebrate a dog that has died.
    if (isOfGonePet(name, app.state)) return 'none';
    const isHard = hardAt(app)(when);
    const day = dayKey(when);
    if (isLost(name, app.state, day)) return 'none';
    return isHard || isLost(name, app.state, day, DAYS_OF_LOSS) || isMourning(app.state, day)
      ? 'plain'
      : 'glad';
  };

const ownEvents = ({ state }: RunningApp): Owner<AgendaEvent> => {
  const owner = events(
    () => state.children,
    () => state.trips,
    (event) => adviceFor(event, state.limits, state),
  );
  return {
    ...owner,
    // Nor is anybody called to walk it, or to have lunch with a friend who has died, or to ring them. An appointment of their
    // own is for them to call off, but a habit that was given an hour is no appointment. Nor is anybody called to what a body
    // can't do these weeks.
    wants: (event, now) =>
      (event.source &&
        (isUnfitTask(event.title, state.limits, true) || needsDriver(event.title, state.limits))) ||
      isUnfitEvent(event, state.limits, state)
        ? []
        : owner
            .wants(event, now)
            .filter(({ when }) => !(when instanceof Date && isEventOfGone(event, state, dayKey(when)))),
  };
};

const remindersOf = (app: RunningApp): Owner<Reminder> => {
  const owner = ownReminders(birthdayTone(app), (title) => needsDriver(title, app.state.limits));
  return {
    ...owner,
    // Nor is anybody reminded of its pill, to ring a grandmother who has died, or to run after an operation. Of a birthday its own
    // tone decides.
    wants: (reminder, now) =>
      reminder.kind !== 'birthday' &&
      (isReminderOfGone(reminder, app.state, dayKey(now)) ||
        isUnfitTask(reminder.title, app.state.limits, comesAgain(reminder)))
        ? []
        : owner.wants(reminder, now),
  };
};

export const reminders: Reminding = {
  reads: ['reminders', 'children', 'pets', ...OF_THE_DAY, ...LIMITING],
  sources: (app) => ({
    agenda: remindOfEach(app, 'agenda', ownEvents(app), {
      also: ['trips', ...LIMITING],
      category: 'agendaEvents',
    }),
    reminders: remindOfEach(app, 'reminders', remindersOf(app), {
      also: [...OF_THE_DAY, ...LIMITING],
    }),
  }),
};
