import { fold } from '#/core/text';
import { FIGURES_OF_SPEECH, HARD_NEWS, NOT_NEWS } from '#/data/mood/hardNews';

/** What is meant as it is said: without "I lost my keys", "me muero de risa", "my phone died". In folded text. */
export const meantAsSaid = (written: string): string =>
  fold(written).replace(/’/g, "'").replace(FIGURES_OF_SPEECH, '');

/** Whether somebody writes of a death, a job that is lost, a love that is over: news after which nothing is cheered. */
export const tellsHardNews = (written: string): boolean =>
  meantAsSaid(written)
    .replaceAll("'", '')
    .split(/[.!?\n]/)
    .some((sentence) => HARD_NEWS.test(sentence) && !NOT_NEWS.test(sentence));
