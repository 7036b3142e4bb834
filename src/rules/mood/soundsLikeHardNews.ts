import { hasWord, plain } from '#/core/text';
import { NEWS_GROUPS } from '#/data/mood/newsGroups';
import { NEWS_WEIGHTS } from '#/data/mood/newsWeights';
import { FOR_TWO, PLAIN_NEWS } from '#/data/mood/plainNews';
import { GRAVE, NO_SCHOOL, PASSING } from '#/data/profile/illChild';
import { withoutStopped } from '#/rules/health/medicationStopped';
import { tellsDeathOf } from '#/rules/pets/farewell';
import { withoutHeat } from '#/rules/today/heat';
import { judge, SURE, scorer, sentencesOf, withSurest } from './cries';
import { detectCrisisRiskSync, prepareToHear } from './crisis';
import {
  besideBadDay,
  meantAsSaid,
  tells,
  tellsHardNews,
  tellsLoss,
  tellsPanic,
  withoutStories,
} from './hardNews';
import { withoutOver } from './illnessOver';
import type { Told } from './toldNews';

/** "Sacked." says it all. */
const FEWEST = 1;
const score = withSurest(scorer(NEWS_GROUPS, NEWS_WEIGHTS, FEWEST, true));
const hears = (sure: Parameters<typeof judge>[1]) => {
  const isHeard = judge(score, sure);
  return (text: string): boolean => isHeard(meantAsSaid(withoutStories(text)));
};
const soundsLikeNews = hears(SURE.news);
const mayBeNews = hears(SURE.notes);

/** Below this no sentence sounds like news at all, whatever words are in it: "en coma después del cocido". */
const ORDINARY = -1.5;
const isOrdinary = (written: string): boolean =>
  !FOR_TWO.test(plain(written)) && [written, ...sentencesOf(written)].every((text) => score(text) < ORDINARY);

type Pets = readonly { name: string }[];

/** What a note says of anything but its writer's pets. */
const withoutPets = (note: string, pets: Pets): string =>
  pets.some(({ name }) => hasWord(note, name))
    ? sentencesOf(note)
        .filter((sentence) => !pets.some(({ name }) => hasWord(sentence, name)))
        .join('.')
    : note;

/**
 * Whether a note tells hard news that `tellsHardNews` doesn't know, said plainly or only hinted at. "Ruby has gone deaf" is
 * plain news of anybody but a dog, whose death `tellsDeathOf` knows. What this needs is large: import it when there is
 * something to read.
 */
export const soundsLikeHardNews = (written: string, pets: Pets = []): boolean =>
  (tells(withoutPets(written, pets), PLAIN_NEWS) && !isOrdinary(written)) ||
  FOR_TWO.test(plain(written)) ||
  soundsLikeNews(written);

/** The same of a note in the diary, which is believed sooner: nobody answers it, the app only cheers nothing that day. */
export const mayTellHardNews = (note: string, pets: Pets = []): boolean =>
  soundsLikeHardNews(note, pets) || (mayBeNews(note) && mayBeNews(withoutPets(note, pets)));

const isCry = (text: string) => detectCrisisRiskSync(text).level !== 'none';

/** What a note tells beside a fever that will pass: "Mañana no va al kinder" weighs on no other day. */
const besideFever = (written: string): string =>
  PASSING.test(plain(written)) && !GRAVE.test(plain(written))
    ? sentencesOf(written)
        .filter((sentence) => ![PASSING, NO_SCHOOL].some((words) => words.test(plain(sentence))))
        .join('. ')
    : written;

/**
 * Whether it still weighs on the days after: a loss, a wish to die, or what clearly sounds like news without any list knowing
 * it. What only may be news weighs on its own day.
 */
export const weighsLong = (written: string, pets: Pets = []): boolean =>
  tellsLoss(written) ||
  tellsDeathOf(written, pets) ||
  detectCrisisRiskSync(written).level === 'severe' ||
  (!tellsPanic(written) && soundsLikeHardNews(besideBadDay(besideFever(written)), pets));

/**
 * What the diary and the notes beside moods are read with: after a cry for help nothing is cheered, either. Of what was good on
 * a day little is hard news, so it has to be told plainly.
 */
export async function readerOfNotes(pets: Pets): Promise<(text: string, isGood?: boolean) => Told> {
  await prepareToHear();
  return (written, isGood) => {
    const text = withoutHeat(withoutStopped(withoutOver(written)));
    if (isOrdinary(text) && !(tellsPanic(text) || tellsDeathOf(text, pets) || isCry(text))) return false;
    const sounds = isGood ? soundsLikeHardNews : mayTellHardNews;
    return weighsLong(text, pets) ? 'lasts' : sounds(text, pets) || tellsHardNews(text) || isCry(text);
  };
}
