/*
 * Turns an exercise into words in the chosen language, with its dose as separate parts or as one
 * line.
 */
import type { TherapyExercise } from '#/data/therapy/exercises';
import { isEN } from '#/i18n/language';
import { t } from '#/i18n/t';

export const wordsFor = (exercise: TherapyExercise) => (isEN() ? exercise.en : exercise.es);

/** The parts of "2 series · sostén 30s". Parts that are 0 are left out. */
export const doseParts = ({ dose: { sets, seconds, reps } }: TherapyExercise): string[] =>
  [
    sets > 0 && t('therapy.player.sets', { count: Math.round(sets) }),
    seconds > 0 && t('therapy.player.hold', { seconds: Math.round(seconds) }),
    reps > 0 && t('therapy.player.reps', { count: Math.round(reps) }),
  ].filter((part) => part !== false);

/**
 * With 0 reps the separator stands only between sets and hold; if all three are 0, the text is
 * empty.
 */
export const doseText = (exercise: TherapyExercise): string => doseParts(exercise).join(' · ');
