import { noteFailure } from '#/core/failure';
import type { Live } from '../store';

/** Asks what has to be known of an illness or a medicine that was just noted: whose it is, and whether keto may go on. */
export function askAboutNoted(app: Live, noted: string): void {
  const { profile } = app;
  if (!profile?.kids?.has && profile?.dietStyle !== 'keto') return;
  void import('./profile')
    .then(async ({ askAboutKeto, askWhose }) => {
      await askWhose(app, noted);
      await askAboutKeto(app, noted);
    })
    .catch(noteFailure);
}
