import { addDays, type DayKey, daysBetween, lastDays } from '#/core/days';
import { lastAskedIn, type Moment, type Notes, partOf } from './answers';
import { tellsLoss } from './hardNews';
import { textsOf } from './journal';
import { toldOn } from './talks';
import { isToldNews, MOURNING } from './toldNews';

/** For so many days a loss is asked about. */
const DAYS_ASKED = 7;

type Loss = { day: DayKey; note: string };

/** The beginning of these days, or when somebody was last asked, if that was later. */
export function lastAskedOr(daysAgo: number, { toldNews }: Notes, today: DayKey): Moment {
  const lastAsked = lastAskedIn(toldNews);
  const begin = addDays(today, -daysAgo);
  return lastAsked && lastAsked.day >= begin ? lastAsked : { day: begin, said: '' };
}

const lossesOn = (notes: Notes, days: readonly DayKey[], { day, said }: Moment, isSince: boolean): Loss[] =>
  days.flatMap((on) =>
    toldOn(notes, on)
      .flatMap(textsOf)
      .flatMap((text) => {
        const note = on === day ? partOf(text, said, isSince) : text;
        const isHeard = note === text || !isSince;
        return note &&
          (tellsLoss(note) || (isHeard && isToldNews(notes.toldNews ?? {}, { note: text }, true)))
          ? [{ day: on, note }]
          : [];
      }),
  );

/** The notes of these days that were heard as a loss, and of which nobody was asked yet. */
export function lossesLately(notes: Notes, today: DayKey): Loss[] {
  const since = lastAskedOr(DAYS_ASKED, notes, today);
  return lossesOn(notes, lastDays(today, daysBetween(since.day, today) + 1), since, true);
}

/** Those of the weeks before. Who still writes of them isn't asked again. */
export function lossesBefore(notes: Notes, today: DayKey): Loss[] {
  const until = lastAskedOr(DAYS_ASKED, notes, today);
  return lossesOn(notes, lastDays(until.day, MOURNING), until, false);
}
