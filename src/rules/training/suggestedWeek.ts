import type { WeekdayKey } from '#/core/days';
import { pick } from '#/i18n/pick';
import type { WeeklyExercisePlan } from './record';

const REST = { type: 'rest', focus: '', duration: 0, exercises: '' };

/** A week that suits nearly everybody and needs no equipment: strength, breath, mobility and two days of rest. */
export function buildSuggestedPlan(): WeeklyExercisePlan {
  const day = (type: string, duration: number, focus: string, exercises: string) => ({
    type,
    focus,
    duration,
    exercises,
  });
  const week: Record<WeekdayKey, object> = {
    lun: day(
      'home',
      35,
      pick('Cuerpo entero', 'Full body'),
      pick(
        'Sentadilla 3x12, Flexiones 3x8-12, Puente de glúteo 3x15, Plancha 3x30 s',
        'Squat 3x12, Push-up 3x8-12, Glute bridge 3x15, Plank 3x30 s',
      ),
    ),
    mar: day('cardio', 30, pick('Caminar a buen paso', 'Brisk walk'), pick('Caminar 30 min', 'Walk 30 min')),
    mie: day(
      'home',
      35,
      pick('Piernas y core', 'Legs and core'),
      pick(
        'Zancadas 3x10, Sentadilla sumo 3x12, Elevación de talones 3x15, Dead bug 3x10',
        'Lunge 3x10, Sumo squat 3x12, Calf raise 3x15, Dead bug 3x10',
      ),
    ),
    jue: REST,
    vie: day(
      'home',
      35,
      pick('Espalda y brazos', 'Back and arms'),
      pick(
        'Remo invertido 3x8-10, Superman 3x12, Fondos 3x8, Plancha lateral 3x20 s',
        'Inverted row 3x8-10, Superman 3x12, Dips 3x8, Side plank 3x20 s',
      ),
    ),
    sab: day(
      'pilates',
      30,
      pick('Movilidad', 'Mobility'),
      pick('Movilidad de cadera y espalda 30 min', 'Hip and back mobility 30 min'),
    ),
    dom: REST,
  };
  return week as WeeklyExercisePlan;
}
