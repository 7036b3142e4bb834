import { addDays, dayKey } from '#/core/days';
import { t } from '#/i18n/t';
import { isOfficeClosed } from '#/rules/agenda/officeClosed';
import type { AgendaEvent, Reminder } from '#/rules/agenda/record';
import { isRecurring } from '#/rules/agenda/recurrence';
import { comesAgain } from '#/rules/agenda/reminder';
import { isShift } from '#/rules/agenda/titles';
import { waitsForVisitAt, waitsToEatAt } from '#/rules/fasting/noFood';
import {
  adviceFor,
  isHarmful,
  isUnfitEvent,
  isUnfitTask,
  needsClearHead,
  needsDriver,
  type Unfitting,
  unfitNow,
} from '#/rules/habits/unfit';
import { limitsFor } from '#/rules/habits/wantedAnyway';
import { medsStopped } from '#/rules/health/medicationInDoubt';
import { namesMedicine } from '#/rules/health/medicationStopped';
import { DAYS_OF_LOSS } from '#/rules/mood/toldNews';
import { isDazedOn } from '#/rules/profile/driving';
import { ordersOf } from '#/rules/profile/orders';
import { isBirthdayOfGone, isEventOfGone, isOffOn, isReminderOfGone } from '#/rules/today/aboutGone';
import { isMourning, restsOn } from '#/rules/today/dayNow';
import { isOwnBirthday } from '#/rules/today/feast';
import { isLost } from '#/rules/today/lost';
import { isOfTwo } from '#/rules/today/lostLove';
import { isOfWork } from '#/rules/today/lostPlace';
import { isWorkOff } from '#/rules/travel/away';
import type { Owner } from '#/services/reminders/owners';
import { type BirthdayTone, events, ownReminders } from '#/services/reminders/time';
import { hardAt } from '#/state/dayAt';
import { LIMITING, OF_THE_DAY, type Reminding, remindOfEach } from '#/state/reminding';
import type { RunningApp } from '#/state/running';

const birthdayTone =
  (app: RunningApp) =>
  (name: string, when: Date): BirthdayTone => {
    const isHard = hardAt(app)(when);
    const day = dayKey(when);
    if (isBirthdayOfGone({ title: name }, app.state, day)) return 'none';
    const isPlain = isHard || isLost(name, app.state, day, DAYS_OF_LOSS) || isMourning(app.state, day);
    if (isOwnBirthday(name, app.state.user)) return isPlain ? 'none' : 'own';
    return isPlain ? 'plain' : 'glad';
  };

/** Whether somebody else has to drive there on that day, as far as it is known now: after tomorrow's colonoscopy, but not next week. */
const needsDriverOn = ({ state }: RunningApp, title: string, when: Date): boolean =>
  needsDriver(title, { mustNotDrive: true }) &&
  (state.limits.hadSeizure || ordersOf(state, dayKey(when)).has('drive'));

const isDazedAt = ({ state }: RunningApp, title: string, when: Date): boolean =>
  needsClearHead(title) && isDazedOn(state, dayKey(when));

const RESTS: Unfitting = { restsToday: true };

/** Nobody is reminded of lunch in a fast, nor before a blood test, and after an anaesthetic of no run. */
const waitsAt = ({ state }: RunningApp, title: string, when: Date, isOften: boolean): boolean =>
  isUnfitTask(title, unfitNow({}, state, { now: when }), isOften) ||
  (isUnfitTask(title, RESTS, isOften) && restsOn(state, dayKey(when)));

const DAYS_ILL = 2;

const ownEvents = (app: RunningApp): Owner<AgendaEvent> => {
  const { state } = app;
  const owner = events(
    () => state.children,
    (event, when) => {
      const day = dayKey(when);
      const isOften = isRecurring(event) && (isShift(event) || isOfWork(event.title));
      return isWorkOff(event, state, day) || (isOften && isOfficeClosed(state, day));
    },
    (event, when) => {
      const limits = {
        ...state.limits,
        mustNotDrive: needsDriverOn(app, event.title, when),
        isDazed: isDazedAt(app, event.title, when),
        // Next week they may be well again.
        isIll: state.limits.isIll && dayKey(when) <= addDays(dayKey(), DAYS_ILL),
        waitsToEat: waitsForVisitAt(state, when),
        keepsFast: waitsToEatAt(state, when),
      };
      const isForStopped = namesMedicine(event.title, medsStopped(state, dayKey()));
      return adviceFor(event, limits, state) || (isForStopped ? t('agenda.ifStill') : '');
    },
  );
  return {
    ...owner,
    // Nor is anybody called to walk it, or to have lunch with a friend who has died, or to ring them. An appointment of their
    // own is for them to call off, but a habit that was given an hour is no appointment. Nor is anybody called to what a body
    // can't do these weeks.
    wants: (event, now) =>
      (event.source &&
        (isUnfitTask(event.title, limitsFor(event.title, state.limits, state, dayKey(now)), true) ||
          isHarmful(event.title, { mustNotDrive: state.limits.mustNotDrive }))) ||
      isUnfitEvent(event, limitsFor(event.title, state.limits, state, dayKey(now)), state)
        ? []
        : owner
            .wants(event, now)
            .filter(
              ({ when }) =>
                !(
                  when instanceof Date &&
                  (isEventOfGone(event, state, dayKey(when)) ||
                    (isUnfitEvent(event, RESTS, state) && restsOn(state, dayKey(when))) ||
                    (event.source && waitsAt(app, event.title, when, true)))
                ),
            ),
  };
};

const remindersOf = (app: RunningApp): Owner<Reminder> => {
  const owner = ownReminders(
    birthdayTone(app),
    (title, when) =>
      (needsDriverOn(app, title, when) && t('agenda.driver')) ||
      (isDazedAt(app, title, when) && t('agenda.signLater')),
    (reminder, when) =>
      reminder.kind !== 'birthday' &&
      (waitsAt(app, reminder.title, when, comesAgain(reminder)) ||
        isOffOn(reminder, app.state, dayKey(when))),
  );
  return {
    ...owner,
    // Nor is anybody reminded of its pill, to ring a grandmother who has died, or to run after an operation. Of a birthday its own
    // tone decides, but not of a wedding anniversary.
    wants: (reminder, now) =>
      ((reminder.kind !== 'birthday' || isOfTwo(reminder.title)) &&
        isReminderOfGone(reminder, app.state, dayKey(now))) ||
      (reminder.kind !== 'birthday' &&
        isUnfitTask(
          reminder.title,
          limitsFor(reminder.title, app.state.limits, app.state, dayKey(now)),
          comesAgain(reminder),
        ))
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
