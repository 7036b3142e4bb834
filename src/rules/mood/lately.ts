import { addDays, type DayKey, lastDays } from '#/core/days';
import { lastAskedIn, type Notes, notesSince } from './answers';
import { tellsLoss } from './hardNews';
import { textsOf } from './journal';
import { toldOn } from './talks';
import { isToldNews } from './toldNews';

/** For so many days a loss is asked about. */
const DAYS_ASKED = 7;

/** What was told in these days, and since somebody was last asked. */
export function toldLately(notes: Notes, today: DayKey): Required<Notes> {
  const lastAsked = lastAskedIn(notes.toldNews);
  const begin = addDays(today, -DAYS_ASKED);
  return notesSince(notes, lastAsked && lastAsked.day > begin ? lastAsked : { day: begin, said: '' });
}

/** The notes among them that were heard as a loss. */
export function lossesLately(notes: Notes, today: DayKey): string[] {
  const lately = toldLately(notes, today);
  return lastDays(today, DAYS_ASKED + 1)
    .flatMap((day) => toldOn(lately, day))
    .flatMap(textsOf)
    .filter((note) => tellsLoss(note) || isToldNews(lately.toldNews, { note }, true));
}
