import { type DayKey, dayKey } from '#/core/days';
import { anyWord, hasWord, plain } from '#/core/text';
import { withAnswer, withAsked } from '#/rules/mood/answers';
import { worryIn } from '#/rules/mood/crisis';
import { tellsHardNews, tellsPanic } from '#/rules/mood/hardNews';
import { withoutOver } from '#/rules/mood/illnessOver';
import { withGists } from '#/rules/mood/talks';
import { type Told, type ToldNews, withTalk } from '#/rules/mood/toldNews';
import { deathsIn } from '#/rules/pets/farewell';
import { isMissing } from '#/rules/pets/gone';
import { backIn, missingIn } from '#/rules/pets/missing';
import type { Pet } from '#/rules/pets/record';
import { allTold } from '#/rules/today/aboutGone';
import { tellsHurt } from '#/rules/today/fate';
import { gistOf, isAlive, isHome } from '#/rules/today/gist';
import { homeIn } from '#/rules/today/inHospital';
import { RELATIVES } from '#/rules/today/kin';
import { aliveIn } from '#/rules/today/lost';
import type { Live } from '../store';

/**
 * Who is told: a diary or the daily coach, to whom people confide what weighs on them, often only hinted at, or somebody who
 * is mostly asked to do things.
 */
type Listener = 'confidant' | 'assistant';

/** A single question or task, and no more */
const ASKS =
  /^(?:when|who|how|why|explain|describe|cuando|quien|como|por ?que|explica(?:me)?|describe)\b[^.,!?\n]*[.?]?$/;
const OF_OWN = anyWord('i|im|ive|my|me|we|our|us|he|she|they|yo|mis?|nos|nuestr[oa]s?', ...RELATIVES);
/** "When did Caesar die?", but not "How do I tell the children that Dan has died?" */
const isOfHistory = (said: string): boolean => ASKS.test(plain(said)) && !OF_OWN.test(plain(said));

/** Whether somebody has just written of a death, a panic attack or a wish to die. */
export async function tellsNews(said: string, to: Listener, pets: readonly Pet[] = []): Promise<Told> {
  // What it needs is large, and only loaded when there is something to read.
  const { mayTellHardNews, soundsLikeHardNews, weighsLong } = await import('#/rules/mood/soundsLikeHardNews');
  if (to === 'assistant' && isOfHistory(said)) return worryIn(said) !== null;
  const sounds = to === 'confidant' ? mayTellHardNews : soundsLikeHardNews;
  const text = withoutOver(said);
  if (tellsHurt(text, { pets }) || weighsLong(text, pets)) return 'lasts';
  return [worryIn, tellsHardNews, tellsPanic, sounds].some((hears) => hears(text, pets));
}

/** What a talk tells of a pet is kept with it: that it has died, is missing, or is back. */
function notePets(app: Live, said: string, day: DayKey): void {
  const missing = missingIn(said, app.pets);
  const gone = deathsIn(said, app.pets).filter((pet) => !missing.includes(pet));
  const back = backIn(
    said,
    app.pets.filter((pet) => isMissing(pet, app)),
  );
  const patches = new Map<string, Partial<Pet>>([
    ...back.map(({ id }) => [id, { missingISO: undefined, hereISO: day }] as const),
    ...missing.map(({ id }) => [id, { missingISO: day, hereISO: undefined }] as const),
    ...gone.map(({ id }) => [id, { goneISO: day, hereISO: undefined }] as const),
  ]);
  if (patches.size) app.setPets((pets) => pets.map((pet) => ({ ...pet, ...patches.get(pet.id) })));
}

/** Who has died or left by a talk where no list knows how it is said: it is read like the diary. */
async function fatesIn(said: string, isLoss: boolean, pets: readonly Pet[]): Promise<string[]> {
  const { hearsFate } = await import('#/rules/today/hearsFate');
  return hearsFate(said, isLoss).filter((gist) => !pets.some(({ name }) => hasWord(gist, name)));
}

/**
 * Whoever tells a coach or the assistant of a death, or cries for help, isn't cheered by the rest of the app that day, nor on the next
 * one after a death. What they said isn't kept for it, only whom they have lost: nobody is called to see them, nor reminded of what a pet
 * needed.
 */
export async function heedNews(app: Live, said: string, to: Listener = 'assistant'): Promise<void> {
  const day = dayKey();
  notePets(app, said, day);
  const alive = aliveIn(said, app, day).map(isAlive);
  const news = !alive.length && (await tellsNews(said, to, app.pets));
  // Most talks tell of nobody: "My phone died".
  const told = news
    ? gistOf(said, news === 'lasts', app.pets)
    : [...alive, ...homeIn(said, app, day).map(isHome)];
  const gists =
    told.length || !(news || to === 'confidant') ? told : await fatesIn(said, news === 'lasts', app.pets);
  if (news || gists.length)
    app.setToldNews((told) => withGists(news ? withTalk(told, day, news === 'lasts') : told, day, gists));
}

const toldWith = ({ journal, mood, healthEvents, agenda }: Live, toldNews: ToldNews) => {
  const told = allTold({ journal, mood, healthEvents, agenda, toldNews });
  return { journal: told.journal, mood, toldNews };
};

/** After a loss somebody says whether they still want to be reminded of a thing. */
export const answerAbout = (app: Live, title: string, isWanted: boolean): void =>
  app.setToldNews((toldNews) => withAnswer(toldWith(app, toldNews), title, isWanted, dayKey()));

/** Whoever gives a thing another time wants to be reminded of it, whatever they have said or written before. */
export function remindAgain<T extends { title: string }>(
  app: Live,
  isOfGone: (thing: T, life: Live, day: DayKey) => boolean,
  thing: T,
): void {
  if (isOfGone(thing, app, dayKey())) answerAbout(app, thing.title, true);
}

/** They have looked through all that they are reminded of: for some days nobody asks again. */
export const endAsking = (app: Live): void => app.setToldNews((toldNews) => withAsked(toldNews, dayKey()));
