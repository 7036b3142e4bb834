import type { DayKey } from '#/core/days';
import { anyWord, plain, wordsOf } from '#/core/text';
import { isFeastEve } from '#/rules/agenda/holidays';
import type { Reminder } from '#/rules/agenda/record';
import { isReminderOn } from '#/rules/agenda/reminder';

type User = { name?: string | null } | null;

/** How people note their own birthday. */
const OWN = anyWord(
  '^(?:me+|myself|mine|my (?:own )?(?:birthday|bday)|yo|mio|el mio|mi (?:cumple(?:anos)?|santo))$',
);

/** Whether a birthday is the user's own: nobody is told to congratulate themselves. */
export const isOwnBirthday = (name: string, user?: User): boolean =>
  OWN.test(
    plain(name)
      .replace(/[^\p{L} ]/gu, '')
      .trim(),
  ) ||
  (wordsOf(name).length > 0 && wordsOf(name).join(' ') === wordsOf(user?.name).join(' '));

type Known = { reminders?: readonly Reminder[]; user?: User };

/** Whether it is their own birthday. */
const hasBirthday = ({ reminders = [], user }: Known, day: DayKey): boolean =>
  reminders.some(
    (one) =>
      one.kind === 'birthday' && isOwnBirthday(one.title || one.note || '', user) && isReminderOn(one, day),
  );

/** Whether a day is a feast for somebody. In its evening nobody counts what they have left undone. */
export const isFeast = (known: Known, day: DayKey): boolean => isFeastEve(day) || hasBirthday(known, day);
