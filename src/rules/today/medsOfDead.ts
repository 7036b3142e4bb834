import { type DayKey, dayOf } from '#/core/days';
import { uidTime } from '#/core/ids';
import { fold, wordsOf } from '#/core/text';
import { isMedicine } from '#/data/health/medicines';
import { WORD_NAMES } from '#/data/profile/wordNames';
import { isTakenAfter } from '#/rules/health/medicationTaken';
import type { Medication } from '#/rules/health/record';
import { saidPlainly } from '#/rules/mood/talks';
import { DAYS_OF_LOSS } from '#/rules/mood/toldNews';
import type { KnownByName } from '#/rules/profile/whose';
import { isRelative } from './kin';
import { diedOn } from './lost';
import { NO_NAMES } from './namedInTitle';
import type { Notes } from './notesAbout';

/** "Insulina Rápida", "Hierba de San Juan": no names, whatever a note says of a death that was quick, or of a Juan. */
const OF_MEDICINE =
  /\b(rapid[oa]|lent[oa]|manana|tarde|noche|dia|diari[oa]|hoy|fuerte|forte|morning|evening|night|daily|fast|slow|long|strong|(san|santa|saint|st|del) \w+)\b/g;

type Med = { name: string } & Partial<Pick<Medication, 'id' | 'takenLog' | 'notedAt'>>;

/** What is noted or given after the day of a death is needed: the note was misread. */
const isNeededSince = ({ id = '', takenLog = {}, notedAt }: Med, died: DayKey): boolean =>
  (dayOf(notedAt ?? uidTime(id)) ?? '') > died || isTakenAfter({ id, takenLog }, died);

/** Whether a medicine was that of somebody who has died: "Sintrom Manolo". "Yasmin" alone is what somebody takes. */
function isOfDead(med: Med, { user, ...notes }: Notes & Pick<KnownByName, 'user'>, day: DayKey): boolean {
  const words = wordsOf(fold(med.name).replace(OF_MEDICINE, '')).filter(
    (word) => /^\p{L}{3}/u.test(word) && !NO_NAMES.includes(word),
  );
  const own = wordsOf(user?.name);
  const isName = (word: string) =>
    isRelative(word) || !(isMedicine(word) || WORD_NAMES.has(word) || own.includes(word));
  const isGone = (word: string) => {
    const died = diedOn(word, notes, day, DAYS_OF_LOSS);
    return died !== undefined && isName(word) && !isNeededSince(med, died);
  };
  return words.length > 1 && words.some(isGone);
}

/**
 * Medicines without those of somebody who has died. Any other loss silences none, as whoever only left still needs theirs.
 */
export const withoutTheirMeds = <M extends Med>(
  meds: readonly M[],
  notes: Parameters<typeof isOfDead>[1],
  day: DayKey,
): readonly M[] => {
  const said = notes.toldNews ? { ...notes, toldNews: saidPlainly(notes.toldNews) } : notes;
  const left = meds.filter((med) => !isOfDead(med, said, day));
  return left.length < meds.length ? left : meds;
};
