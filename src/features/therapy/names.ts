import { own } from '#/core/read';
import type { TherapyExercise } from '#/data/therapy/exercises';
import { REGION_LABELS, REGION_NAMES } from '#/data/therapy/regions';
import { isEN } from '#/i18n/language';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';

/** "espalda baja", within a sentence. */
export const regionWord = (region: string): string => {
  const label = own(REGION_LABELS, region);
  return label ? pickText(label) : region;
};

/** "Espalda baja", by itself. */
export const regionName = (region: string): string => {
  const name = own(REGION_NAMES, region);
  return name ? pickText(name) : region;
};

export const wordsFor = (exercise: TherapyExercise) => (isEN() ? exercise.en : exercise.es);

/** "2 series · sostén 30s": what the dose consists of, and nothing for what is 0. */
export const doseParts = ({ dose: { sets, seconds, reps } }: TherapyExercise): string[] =>
  [
    sets > 0 && t('therapy.player.sets', { count: Math.round(sets) }),
    seconds > 0 && t('therapy.player.hold', { seconds: Math.round(seconds) }),
    reps > 0 && t('therapy.player.reps', { count: Math.round(reps) }),
  ].filter((part) => part !== false);

export const doseText = (exercise: TherapyExercise): string => doseParts(exercise).join(' · ');
