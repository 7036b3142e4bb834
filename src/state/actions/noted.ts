import { noteFailure } from '#/core/failure';
import type { Live } from '../store';

/** One question at a time: the answer may settle the next one too, where a photo has brought several medicines. */
let asking: Promise<void> = Promise.resolve();

/** Asks what has to be known of an illness or a medicine that was just noted: whose it is, and whether keto may go on. */
export function askAboutNoted(app: Live, noted: string): void {
  const { profile } = app;
  if (!profile?.kids?.has && profile?.dietStyle !== 'keto') return;
  asking = asking
    .then(async () => {
      const { askAboutKeto, askWhose } = await import('./profile');
      await askWhose(app, noted);
      await askAboutKeto(app, noted);
    })
    .catch(noteFailure);
}
