import { fold } from '#/core/text';
import { GRIEF } from '#/data/agenda/hardDays';
import { FIGURES_OF_SPEECH, HARD_NEWS, NOT_NEWS, PANIC } from '#/data/mood/hardNews';

/** What is meant as it is said: without "I lost my keys", "me muero de risa", "my phone died". In folded text. */
export const meantAsSaid = (written: string): string =>
  fold(written).replace(/’/g, "'").replace(FIGURES_OF_SPEECH, '');

const tells = (written: string, ...news: RegExp[]): boolean =>
  meantAsSaid(written)
    .replaceAll("'", '')
    .split(/[.!?\n]/)
    .some((sentence) => news.some((words) => words.test(sentence)) && !NOT_NEWS.test(sentence));

/**
 * Whether somebody writes of a death, a father in hospital, a job that is lost, a love that is over: news after which
 * nothing is cheered.
 */
export const tellsHardNews = (written: string): boolean => tells(written, HARD_NEWS, GRIEF);

/** After a panic attack nothing is cheered either, but in a talk breathing helps more than condolences. */
export const tellsPanic = (written: string): boolean => tells(written, PANIC);
