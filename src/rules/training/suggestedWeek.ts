import type { TrainingGroup } from '#/data/therapy/regions';
import { pick } from '#/i18n/pick';
import type { WeeklyExercisePlan } from './record';

/** An exercise, and the muscles that it loads. */
const move = (es: string, en: string, ...loads: TrainingGroup[]): Move => ({ name: pick(es, en), loads });
type Move = { name: string; loads: TrainingGroup[]; easier?: Move };

const day = (type: string, duration: number, focus: string, exercises: string) => ({
  type,
  focus,
  duration,
  exercises,
});

const REST = day('rest', 0, '', '');

/**
 * A week that suits nearly everybody and needs no equipment: strength, breath, mobility and two days of rest. It leaves
 * out what loads the `avoided` muscles; a day of which hardly anything would be left is a gentle one, and so is that of
 * the brisk walk for whoever had better not walk.
 */
export function buildSuggestedPlan(
  avoided: readonly TrainingGroup[] = [],
  mayWalk = true,
  isLeftOut: (name: string) => boolean = () => false,
): WeeklyExercisePlan {
  const mobility = day(
    'pilates',
    30,
    pick('Movilidad', 'Mobility'),
    pick('Movilidad de cadera y espalda 30 min', 'Hip and back mobility 30 min'),
  );
  const strength = (focus: string, ...moves: Move[]) => {
    const left = moves
      .map((one) => (one.easier && isLeftOut(one.name) ? one.easier : one))
      .filter(({ name, loads }) => !isLeftOut(name) && !loads.some((group) => avoided.includes(group)));
    if (left.length < 2) return mobility;
    const isWhole = left.length === moves.length;
    const names = left.map(({ name }) => name).join(', ');
    return isWhole
      ? day('home', 35, focus, names)
      : day('home', 25, pick('Fuerza suave', 'Gentle strength'), names);
  };
  return {
    lun: strength(
      pick('Cuerpo entero', 'Full body'),
      {
        ...move('Sentadilla 3x12', 'Squat 3x12', 'quads', 'glutes'),
        easier: move('Levantarse de la silla 3x10', 'Chair stands 3x10', 'quads', 'glutes'),
      },
      {
        ...move('Flexiones 3x8-12', 'Push-up 3x8-12', 'chest', 'shoulders', 'triceps', 'forearms'),
        easier: move('Flexiones inclinadas 3x8-12', 'Incline push-up 3x8-12', 'chest', 'triceps', 'forearms'),
      },
      move('Puente de glúteo 3x15', 'Glute bridge 3x15', 'glutes', 'hamstrings'),
      move('Plancha 3x30 s', 'Plank 3x30 s', 'core', 'shoulders'),
    ),
    mar: mayWalk
      ? day('cardio', 30, pick('Caminar a buen paso', 'Brisk walk'), pick('Caminar 30 min', 'Walk 30 min'))
      : mobility,
    mie: strength(
      pick('Piernas y core', 'Legs and core'),
      {
        ...move('Zancadas 3x10', 'Lunge 3x10', 'quads', 'glutes'),
        easier: move('Abductores de lado 3x12', 'Side-lying leg raise 3x12', 'glutes'),
      },
      move('Sentadilla sumo 3x12', 'Sumo squat 3x12', 'quads', 'glutes'),
      move('Elevación de talones 3x15', 'Calf raise 3x15', 'calves'),
      move('Dead bug 3x10', 'Dead bug 3x10', 'core'),
    ),
    jue: REST,
    vie: strength(
      pick('Espalda y brazos', 'Back and arms'),
      {
        ...move('Remo invertido 3x8-10', 'Inverted row 3x8-10', 'back', 'biceps', 'forearms'),
        easier: move('Remo con mochila 3x10', 'Backpack row 3x10', 'back', 'biceps', 'forearms'),
      },
      move('Superman 3x12', 'Superman 3x12', 'back', 'core'),
      {
        ...move('Fondos 3x8', 'Dips 3x8', 'triceps', 'chest', 'shoulders', 'forearms'),
        easier: move('Curl con mochila 3x10', 'Backpack curl 3x10', 'biceps', 'forearms'),
      },
      {
        ...move('Plancha lateral 3x20 s', 'Side plank 3x20 s', 'core', 'shoulders'),
        easier: move('Plancha 3x20 s', 'Plank 3x20 s', 'core', 'shoulders'),
      },
    ),
    sab: mobility,
    dom: REST,
  };
}
