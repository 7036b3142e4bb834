import { fold } from '#/core/text';
import { HARD_NEWS, NOT_NEWS } from '#/data/mood/hardNews';

/** Whether somebody writes of a death, a job that is lost, a love that is over: news after which nothing is cheered. */
export const tellsHardNews = (written: string): boolean =>
  fold(written)
    .replace(/['’]/g, '')
    .split(/[.!?\n]/)
    .some((sentence) => HARD_NEWS.test(sentence) && !NOT_NEWS.test(sentence));
