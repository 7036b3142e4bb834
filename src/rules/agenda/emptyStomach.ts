import { type DayKey, dayKey, minuteOfDay } from '#/core/days';
import { remember } from '#/core/remember';
import { anyWord, fold } from '#/core/text';
import { OPERATION } from '#/data/agenda/hardDays';
import { t } from '#/i18n/t';
import { fmtMinute } from '#/i18n/time';
import { type KnownByName, whoseIs } from '#/rules/profile/whose';
import { liveEventsOn, spanOf } from './day';
import type { AgendaEvent } from './record';

/** Hours of the day, in minutes, in which nothing is eaten before an appointment. */
export type EmptyStomach = {
  from: number;
  /** When the appointment begins … */
  at: number;
  /** … and ends. */
  until: number;
};

/** "Operación de rodilla, en ayunas", "Fasting blood test" */
const SAID = anyWord(
  'en ayunas|sin (haber )?(comer|comido|desayun\\w+)|empty stomach|nothing to eat|nil by mouth',
  "no breakfast|don'?t eat|(without|no) (food|eating)",
  'fasting (blood|glucose|sugar|test|labs?|cholesterol)|(blood|lab|glucose)\\w* .*\\bfasting',
);

/** Nobody eats before these either, though their titles don't say so. */
const UNSAID = new RegExp(
  `^((mi|my) )?(${OPERATION.source}|(operacion|operation)$|(cesarea|c-section|ca?esarean|gastroscop(ia|y))\\b)`,
);
/** "Operación de rodilla: revisión", "Gastroscopy results" */
const AFTERWARDS = /\b(revision|control|consulta|result|check|follow)/;

const isSober = (title: string, notes = ''): boolean =>
  SAID.test(fold(`${title} ${notes}`)) || (UNSAID.test(fold(title)) && !AFTERWARDS.test(fold(title)));

/** As long before an operation or a blood test nobody eats. */
const BEFORE = 8 * 60;

const emptyStomachOn = remember(
  (
    agenda: readonly AgendaEvent[],
    day: DayKey,
    children: KnownByName['children'],
    pets: KnownByName['pets'],
  ): EmptyStomach[] =>
    liveEventsOn(agenda, day).flatMap((event) => {
      const { title, notes, childId } = event;
      const span = spanOf(event);
      // A child's blood test takes away nobody else's breakfast.
      const isMine = !childId && whoseIs(title, { children, pets }) === 'mine';
      if (!span || !isMine || !isSober(title, notes)) return [];
      return { from: span[0] - BEFORE, at: span[0], until: span[1] };
    }),
);

/** The appointment of today for which somebody has to stay without food, until it is over. */
export const emptyStomachAt = (
  agenda: readonly AgendaEvent[],
  now: Date,
  { children, pets }: KnownByName = {},
): EmptyStomach | null =>
  emptyStomachOn(agenda, dayKey(now), children, pets).find(({ until }) => minuteOfDay(now) < until) ?? null;

/** "Ramadán", "Ayuno de Yom Kippur": by day neither food nor water. A "Cena de Ramadán" is no fast. */
const BY_FAITH =
  /^((ayuno de|ayuno por|fast for|fasting for) )?(ramadan|yom kippur|yom kipur|iom kipur)( fast)?$/;

/** Whether somebody keeps a fast of their faith on this day, by their agenda. No glass of water is offered then. */
export const fastsByFaith = (agenda: readonly AgendaEvent[] | undefined, day: DayKey): boolean =>
  liveEventsOn(agenda ?? [], day).some(({ title }) => BY_FAITH.test(fold(title)));

/** "En ayunas para tu cita de las 9:30" */
export const emptyStomachText = ({ at }: EmptyStomach): string =>
  t('timeline.emptyStomach', { time: fmtMinute(at) });

/** Whether something may be eaten at this hour of today. */
export const mayEatAt = (hour: number | undefined, empty: EmptyStomach | null | undefined): boolean =>
  !empty || hour === undefined || hour * 60 < empty.from || hour * 60 >= empty.until;
