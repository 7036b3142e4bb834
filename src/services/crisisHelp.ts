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
 * Checks what the user has written, after it was saved, and shows the help card over any screen where it is worrying:
 * `saveNote(note); helpIfWorrying(note);`. Answers the level: a worrying text must not be sent to the AI. The check
 * runs on the device.
 */
export function helpIfWorrying(said: string | null | undefined): CrisisLevel {
  const { level } = detectCrisisRiskSync(said);
  if (level !== 'none') void crisisSlot.ask(level);
  return level;
}
