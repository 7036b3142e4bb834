import { addDays, type DayKey, firstOn, lastDays, WEEKDAYS } from '#/core/days';
import { rememberDays, rememberFor } from '#/core/remember';
import { anyWord, plain } from '#/core/text';
import { GOES_TO_WORK } from '#/data/mood/whatIsGone';
import * as SAID from '#/data/profile/sickLeave';
import { textsOf, type Written } from '#/rules/mood/journal';
import { toldOn } from '#/rules/mood/talks';
import { daysSaid } from '#/rules/profile/orders';
import type { Notes } from './notesAbout';

// Whom a doctor has signed off isn't called to the office, until they go there again or the time that they named is over.

/** As long as no time is named, and nobody writes of it again. */
const DAYS = 30;
const DAYS_FOR_A_CHILD = 112;
const DAYS_IN_BED = 7;
const LONGEST = 180;
/** So many letters behind "de baja" tell from what: "del gimnasio". */
const OBJECT = 8;

const isLeave = anyWord(...SAID.ON_LEAVE.map((way) => `(?:${way})`));

const daysOf = (said: string): number => {
  if (SAID.CHILD_CARE.test(said)) return DAYS_FOR_A_CHILD;
  if (!SAID.SOME_DAYS.test(said)) return DAYS;
  return SAID.FOR_TODAY.test(said) ? 1 : DAYS_IN_BED;
};

/** For how many days a note says that its writer doesn't work; null if it doesn't. */
const leaveIn = rememberFor((written: Written): number | null => {
  for (const text of textsOf(written)) {
    const all = plain(text);
    if (!SAID.MAY_BE_OF_LEAVE.test(all)) continue;
    const sentences = all.split(/[.!?\n]+/).map((said) => said.trim());
    const at = sentences.findIndex((said) =>
      said.split(/, ?/).some((part) => {
        const told = isLeave.exec(part);
        return told && !SAID.NO_LEAVE.test(part.slice(0, told.index + told[0].length + OBJECT));
      }),
    );
    if (at < 0) continue;
    // "La médica me ha dado la baja. Un mes de momento"
    const days = sentences
      .slice(at, at + 2)
      .map((said) => daysSaid(said.replace(SAID.SINCE, '')))
      .find((count) => count !== null);
    return days ?? daysOf(sentences[at]!);
  }
  return null;
});

export const weekdayIn = (said: string) =>
  WEEKDAYS[(SAID.WEEKDAYS.exec(said) ?? []).slice(1).findIndex(Boolean)];

/** Whether a note says that its writer works again, and from which weekday on: "El lunes vuelvo al trabajo". */
const returnIn = rememberFor((written: Written) => {
  const said = textsOf(written)
    .flatMap((text) => plain(text).split(/[.!?\n]+/))
    .find((one) => SAID.BACK_AT_WORK.test(one) || GOES_TO_WORK.test(one));
  if (said === undefined) return null;
  return { weekday: weekdayIn(said) };
});

/** Since when somebody is on sick leave on a day; null if they aren't. */
const leaveOn = rememberDays(
  (
    journal: Notes['journal'],
    mood: Notes['mood'],
    toldNews: Notes['toldNews'],
    day: DayKey,
  ): DayKey | null => {
    const notes = lastDays(day, LONGEST).flatMap((on) =>
      toldOn({ journal, mood, toldNews }, on).map((written) => ({ on, written })),
    );
    const last = notes.findLastIndex(({ written }) => leaveIn(written) !== null);
    if (last < 0) return null;
    const { on: since, written: told } = notes[last]!;
    const isBack = notes.slice(last + 1).some(({ on, written }) => {
      const back = returnIn(written);
      return back && day >= (back.weekday ? firstOn(back.weekday, addDays(on, 1)) : on);
    });
    return !isBack && day < addDays(since, leaveIn(told)!) ? since : null;
  },
);

export const onLeaveSince = ({ journal, mood, toldNews }: Notes, day: DayKey): DayKey | null =>
  leaveOn(journal, mood, toldNews, day);
