import { fold, unadorned, wellSpelt } from '#/core/text';
import { GRIEF } from '#/data/agenda/hardDays';
import { mayFind } from '#/data/health/pattern';
import {
  AN_ANIMAL_DIES,
  AT_HOME,
  BAD_DAY,
  DEATH,
  FIGURES_OF_SPEECH,
  HARD_NEWS,
  LONG_AGO,
  NOT_NEWS,
  OWN_DEATH,
  PANIC,
  STORY,
  WHEN,
} from '#/data/mood/hardNews';

const spelt = (written: string): string => wellSpelt(unadorned(fold(written)).replace(/’/g, "'"));

/** What is meant as it is said: without "I lost my keys", "me muero de risa", "my phone died". In folded text. */
export const meantAsSaid = (written: string): string => spelt(written).replace(FIGURES_OF_SPEECH, '');

/** "Murió anoche Dani" as "murió Dani": when it happened may stand anywhere. In folded text without apostrophes. */
export const withoutWhen = (said: string): string =>
  said
    .replace(WHEN, ' ')
    .replace(/ +/g, ' ')
    .replace(/ (?=,|$)/g, '')
    .trim();

/** A sentence as it is, and without when it happened. */
export const waysToSay = (said: string): string[] => [...new Set([said, withoutWhen(said)])];

/** What is left without an animal's death in a story: "Finished the series. Cried when the old dog died" */
export function withoutStories(written: string): string {
  if (!AN_ANIMAL_DIES.test(fold(written))) return written;
  const sentences = written.match(/[^.!?\n]+[.!?\n]*/g) ?? [];
  return sentences
    .filter((sentence, at) => {
      const said = fold(sentence);
      const isOfStory = STORY.test(`${fold(sentences[at - 1])} ${said}`);
      return !(isOfStory && AN_ANIMAL_DIES.test(said) && !AT_HOME.test(said));
    })
    .join('');
}

const isNoNews = (sentence: string): boolean =>
  NOT_NEWS.test(sentence) && (LONG_AGO.test(sentence) || !OWN_DEATH.test(sentence));

/** Whether a sentence has such words, and isn't of a film or of long ago. */
export function tells(written: string, ...news: RegExp[]): boolean {
  // Most notes have no word of any news: they are read no further.
  const text = spelt(written).replaceAll("'", '');
  const possible = news.filter((words) => mayFind(words, text));
  if (!possible.length) return false;
  return meantAsSaid(withoutStories(written))
    .replaceAll("'", '')
    .split(/[.!?\n]/)
    .some(
      (sentence) =>
        waysToSay(sentence).some((said) => possible.some((words) => words.test(said))) && !isNoNews(sentence),
    );
}

/**
 * Whether somebody writes of a death, a father in hospital, a job that is lost, a love that is over: news after which
 * nothing is cheered.
 */
export const tellsHardNews = (written: string): boolean => tells(written, HARD_NEWS, GRIEF, BAD_DAY);

const BAD_DAYS = new RegExp(BAD_DAY, 'g');
/** What else a note tells than that its day was bad: "he left his keys here" beside "I can't stop crying". In folded text. */
export const besideBadDay = (written: string): string =>
  meantAsSaid(written).replaceAll("'", '').replace(BAD_DAYS, '');

/** Whether it is news that nobody has got over by the next day: not a failed exam, nor a day without a call. */
export const tellsLoss = (written: string): boolean => tells(written, HARD_NEWS, GRIEF);

/** Whether it is a death: on no day does anybody feel well after it. */
export const tellsDeath = (written: string): boolean => tells(written, DEATH, GRIEF);

/** After a panic attack nothing is cheered either, but in a talk breathing helps more than condolences. */
export const tellsPanic = (written: string): boolean => tells(written, PANIC);
