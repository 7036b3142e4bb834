import { addMonths, type DayKey } from '#/core/days';
import { rememberFor } from '#/core/remember';
import { fold, plain } from '#/core/text';
import {
  GRAVELY_ILL,
  MAY_BE_GRAVE,
  NOT_GRAVE,
  OF_DOCTORS,
  OF_OTHERS,
  PERHAPS_DYING,
} from '#/data/health/graveIllness';
import { LONG_AGO, STORY } from '#/data/mood/hardNews';
import { FIRST_NAMES } from '#/data/profile/firstNames';
import { textsOf, type Written } from '#/rules/mood/journal';
import type { JournalEntry, MoodEntry } from '#/rules/mood/record';
import { saidWellSince, type ToldNews } from '#/rules/mood/toldNews';
import { type KnownByName, toldOfWriter } from './whose';

// Whether somebody has written that they have a cancer, or will die of an illness: nobody reminds them to fast or to lose weight.

/** As long as a cancer counts that is noted in Salud, unless a note takes it back. */
const MONTHS = 12;

/** "Told Betty in the car" */
const TOLD_TO = /(?:\b(?:[Tt]old|[Tt]ell|[Tt]elling|[Cc]alled|[Rr]ang|[Ww]ith|and|to|y|a|con) )$/;
/** "Le dijeron a Marta que es linfoma" */
const TOLD_BY_DOCTORS = /\b[Ll]es? (?:\p{L}+ ){1,3}a $/u;
/** Whether it is about somebody by a name: "Dave’s biopsy is back. It’s malignant" */
const namesAnother = (text: string): boolean =>
  [...text.matchAll(/(?<!\p{L})\p{Lu}\p{Ll}{2,}/gu)].some(({ 0: name, index }) => {
    const before = text.slice(0, index);
    return FIRST_NAMES.has(fold(name)) && (!TOLD_TO.test(before) || TOLD_BY_DOCTORS.test(before));
  });

const isOfIllness = (part: string): boolean => {
  const said = plain(part);
  return [GRAVELY_ILL, OF_DOCTORS].some((words) => words.test(said));
};

/** Whether a text tells it, or takes it back; null where it says nothing of it. */
function readText(text: string, known: KnownByName): boolean | null {
  const whole = plain(text);
  if (!MAY_BE_GRAVE.test(whole) && !NOT_GRAVE.test(whole)) return null;
  if (OF_OTHERS.test(whole) || namesAnother(text)) return null;
  const own = plain(toldOfWriter(text, known, isOfIllness))
    .split(/(?<=[.!?\n])/)
    .filter((sentence) => !STORY.test(sentence) && !LONG_AGO.test(sentence) && !sentence.includes('?'))
    .join('');
  if (NOT_GRAVE.test(own)) return false;
  return GRAVELY_ILL.test(own) || (PERHAPS_DYING.test(own) && OF_DOCTORS.test(own)) || null;
}

const mayTell = rememberFor((written: Written): boolean =>
  textsOf(written).some((text) => [MAY_BE_GRAVE, NOT_GRAVE].some((words) => words.test(plain(text)))),
);

type Noted = KnownByName & {
  journal?: readonly JournalEntry[];
  mood?: readonly MoodEntry[];
  toldNews?: ToldNews;
};

const dayOfNote = (written: Written): DayKey => ('dateISO' in written ? written.dateISO : written.date);

/** Whether notes of this year tell of such an illness of their writer's own, who hasn't said since that they are well. */
export function isGravelyIll(
  { journal = [], mood = [], toldNews = {}, ...known }: Noted,
  today: DayKey,
): boolean {
  const since = addMonths(today, -MONTHS);
  const notes = [...journal, ...mood]
    .map((written: Written) => ({ written, day: dayOfNote(written) }))
    .filter(({ written, day }) => day > since && day <= today && mayTell(written))
    .sort((a, b) => a.day.localeCompare(b.day));
  const last = notes
    .flatMap(({ written, day }) => textsOf(written).map((text) => ({ day, tells: readText(text, known) })))
    .findLast(({ tells }) => tells !== null);
  return last?.tells === true && !saidWellSince(toldNews, last.day, today);
}
