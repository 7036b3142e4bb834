import { addDays, type DayKey, lastDays } from '#/core/days';
import { rememberAwhile } from '#/core/remember';
import { lastAskedIn, type Notes } from './answers';
import { detectCrisisRiskSync } from './crisis';
import { textsOf } from './journal';
import { toldOn } from './talks';
import { isHeardAsLoss, MOURNING } from './toldNews';

/** For so many days after a loss somebody is asked what they want to be reminded of. For as many after that they aren't. */
const DAYS_ASKED = 7;

/** The notes of these days that were heard as a loss. What only may be one is asked about for two days. */
export const lossesLately = (notes: Notes, today: DayKey): string[] =>
  lastDays(today, DAYS_ASKED).flatMap((day) =>
    toldOn(notes, day)
      .flatMap(textsOf)
      .filter((note) => isHeardAsLoss(note, notes.toldNews, day < addDays(today, -1))),
  );

const isCryForHelp = rememberAwhile((note: string) => detectCrisisRiskSync(note).level === 'severe');

export type Asked = 'always' | 'ifSilent' | 'never';

/**
 * Whether somebody is asked what they want to be reminded of: after a loss, and on any other hard day where something is silent.
 * Nobody who cries for help is. `isSilenced`: notes have silenced something, and may have been misread. Who has looked through it
 * knows that for a month.
 */
export function askedNow(
  notes: Notes,
  today: DayKey,
  { isHard = false, isSilenced = false }: { isHard?: boolean; isSilenced?: boolean } = {},
): Asked {
  const asked = lastAskedIn(notes.toldNews);
  if (asked > addDays(today, -DAYS_ASKED)) return 'never';
  const losses = lossesLately(notes, today);
  if (losses.some(isCryForHelp)) return 'never';
  if (losses.length) return 'always';
  return isHard || (isSilenced && asked <= addDays(today, -MOURNING)) ? 'ifSilent' : 'never';
}
