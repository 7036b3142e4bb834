import { noteFailure } from '#/core/failure';
import type { Live } from '../store';

type Questions = typeof import('./profile');

/** One question at a time: the answer may settle the next one too, where a photo has brought several medicines. */
let asking: Promise<void> = Promise.resolve();

const askNext = (ask: (questions: Questions) => Promise<void>): void => {
  asking = asking.then(async () => ask(await import('./profile'))).catch(noteFailure);
};

/** Asks what has to be known of an illness or a medicine that was just noted: whose it is, and whether keto may go on. */
export function askAboutNoted(app: Live, noted: string): void {
  const { profile } = app;
  if (!profile?.kids?.has && profile?.dietStyle !== 'keto') return;
  askNext(async ({ askAboutKeto, askWhose }) => {
    await askWhose(app, noted);
    await askAboutKeto(app, noted);
  });
}

/** Asks whether to warn of foods that were named beside an illness. */
export function askWhetherToWarn(app: Live, foods: readonly string[]): void {
  if (foods.length) askNext(({ askAboutFoods }) => askAboutFoods(app, foods));
}
