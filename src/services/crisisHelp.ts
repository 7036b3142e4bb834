import { t } from '#/i18n/t';
import { nativeAlert } from '#/platform/alert';
import { type CrisisLevel, detectCrisisRiskSync } from '#/rules/mood/crisis';
import { createOverlaySlot } from './overlaySlot';

export type Worrying = Exclude<CrisisLevel, 'none'>;

export const crisisSlot = createOverlaySlot<Worrying>((_, answer) => {
  nativeAlert(t('coach.crisis.title'), `${t('coach.crisis.intro')} ${t('coach.crisis.emergencyAnywhere')}`);
  answer(true);
});

/**
 * Looks at what somebody has written, once it is saved, and puts help in front of them when it is worrying, wherever
 * they are by then: `saveNote(note); helpIfWorrying(note);`. Answers the level, for those who must not send such a text
 * any further. The words never leave the device.
 */
export function helpIfWorrying(said: unknown): CrisisLevel {
  const { level } = detectCrisisRiskSync(said);
  if (level !== 'none') void crisisSlot.ask(level);
  return level;
}
