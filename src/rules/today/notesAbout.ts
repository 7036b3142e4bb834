import { rememberFor, rememberText } from '#/core/remember';
import { fold, hasWord } from '#/core/text';
import type { EventLike } from '#/rules/agenda/calendar';
import { textsOf, type Written } from '#/rules/mood/journal';
import type { JournalEntry, MoodEntry } from '#/rules/mood/record';
import type { ToldNews } from '#/rules/mood/toldNews';
import type { KnownByName } from '#/rules/profile/whose';
import { kinInOneWord } from './kin';

/** What somebody has told, and who belongs to them. */
export type Notes = {
  journal?: readonly JournalEntry[];
  mood?: readonly MoodEntry[];
  toldNews?: ToldNews;
  children?: KnownByName['children'];
  /** What is told of them is read by `petsGone`. */
  pets?: KnownByName['pets'];
  /** Their own pills may bear the name of somebody who has died. */
  user?: KnownByName['user'];
  /** Whose funeral it has, has died. Medicines go on: it may be a neighbour of the same name. */
  agenda?: readonly EventLike[] | null;
};

const namesOf = rememberFor((many: readonly { name: string }[]) =>
  rememberText((name: string): boolean => many.some((one) => hasWord(one.name, name))),
);
/** Whether one of the children, or of the animals, is called that. */
export const isNameOf = (many: readonly { name: string }[] | null | undefined, name: string): boolean =>
  Boolean(many?.length && namesOf(many)(name));

export const isPet = (name: string, { pets }: Notes): boolean => isNameOf(pets, name);

/** All that was written at once, in folded text. */
export const saidIn = rememberFor((written: Written): string =>
  kinInOneWord(fold(textsOf(written).join(' '))),
);
export const isNamedIn = (said: string, people: readonly string[]): boolean =>
  people.some((name) => said.includes(name));
/** Most notes don't name them: only the others are read. */
export const isAbout = (written: Written, people: readonly string[]): boolean =>
  isNamedIn(saidIn(written), people);

/** For so many days a hint at a loss is enough to ask for nothing that was done with somebody. */
export const DAYS_OF_HINT = 7;
