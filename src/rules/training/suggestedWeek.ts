/*
 * Puts together a week of home training from a fixed catalogue of moves written in Spanish and
 * English. On the strength days a move is first swapped for its easier partner where the caller's
 * predicate rejects it, then dropped if it loads an avoided muscle; what is left decides between
 * the full day, a shorter gentle one and plain mobility. Texts stay pairs until the week is built,
 * when pickText turns them into strings, so a finished plan keeps the wording it was built with.
 */
import type { TrainingGroup } from '#/data/therapy/regions';
import { pickText, type TextPair } from '#/i18n/pick';
import type { WeeklyExercisePlan } from './record';

/** An exercise with its sets, and the muscles that it loads. */
type Move = { name: TextPair; loads: TrainingGroup[] };
const text = (es: string, en: string): TextPair => ({ es, en });
const move = (es: string, en: string, ...loads: TrainingGroup[]): Move => ({ name: text(es, en), loads });

/**
 * SUGGESTED_WORDS takes its names from this table, so a move added here is listed there too. The
 * sets and repetitions are part of the name.
 */
const MOVES = {
  squat: move('Sentadilla 3x12', 'Squat 3x12', 'quads', 'glutes'),
  chairStand: move('Levantarse de la silla 3x10', 'Chair stands 3x10', 'quads', 'glutes'),
  pushUp: move('Flexiones 3x8-12', 'Push-ups 3x8-12', 'chest', 'shoulders', 'triceps', 'forearms'),
  inclinePushUp: move(
    'Flexiones inclinadas 3x8-12',
    'Incline push-ups 3x8-12',
    'chest',
    'triceps',
    'forearms',
  ),
  bridge: move('Puente de glúteo 3x15', 'Glute bridge 3x15', 'glutes', 'hamstrings'),
  plank: move('Plancha 3x30 s', 'Plank 3x30 s', 'core', 'shoulders'),
  lunge: move('Zancadas 3x10', 'Lunges 3x10', 'quads', 'glutes'),
  legRaise: move('Abductores de lado 3x12', 'Side-lying leg raise 3x12', 'glutes'),
  sumoSquat: move('Sentadilla sumo 3x12', 'Sumo squat 3x12', 'quads', 'glutes'),
  calfRaise: move('Elevación de talones 3x15', 'Calf raise 3x15', 'calves'),
  deadBug: move('Dead bug 3x10', 'Dead bug 3x10', 'core'),
  invertedRow: move('Remo invertido 3x8-10', 'Inverted row 3x8-10', 'back', 'biceps', 'forearms'),
  backpackRow: move('Remo con mochila 3x10', 'Backpack row 3x10', 'back', 'biceps', 'forearms'),
  superman: move('Superman 3x12', 'Superman 3x12', 'back', 'core'),
  dips: move('Fondos 3x8', 'Dips 3x8', 'triceps', 'chest', 'shoulders', 'forearms'),
  backpackCurl: move('Curl con mochila 3x10', 'Backpack curl 3x10', 'biceps', 'forearms'),
  sidePlank: move('Plancha lateral 3x20 s', 'Side plank 3x20 s', 'core', 'shoulders'),
  shortPlank: move('Plancha 3x20 s', 'Plank 3x20 s', 'core', 'shoulders'),
};

const DAYS = {
  mobility: text('Movilidad', 'Mobility'),
  gentle: text('Fuerza suave', 'Gentle strength'),
  whole: text('Cuerpo completo', 'Full body'),
  walk: text('Caminar a buen paso', 'Brisk walk'),
  legs: text('Piernas y core', 'Legs and core'),
  back: text('Espalda y brazos', 'Back and arms'),
};

const HIPS = text('Movilidad de cadera y espalda 30 min', 'Hip and back mobility 30 min');
const WALK = text('Caminar 30 min', 'Walk 30 min');

/** All that this week may say, in both languages. */
export const SUGGESTED_WORDS: readonly TextPair[] = [
  ...Object.values(MOVES).map(({ name }) => name),
  ...Object.values(DAYS),
  HIPS,
  WALK,
];

const day = (type: string, duration: number, focus: string, exercises: string) => ({
  type,
  focus,
  duration,
  exercises,
});

/**
 * Thursday and Sunday of each plan hold this very object, so it is to be read and not changed.
 */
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
  const mobility = day('pilates', 30, pickText(DAYS.mobility), pickText(HIPS));
  /** With an easier exercise where one is too much. */
  const strength = (focus: TextPair, ...moves: (Move | [usual: Move, easier: Move])[]) => {
    // The predicate sees the picked text with its sets, such as "Squat 3x12", and not the key of
    // the move.
    const isTooMuch = ({ name }: Move) => isLeftOut(pickText(name));
    // A pair yields one move, so left can't outgrow moves. The easier one has to pass the same two
    // checks, and an avoided muscle drops the chosen move without trying its partner.
    const left = moves
      .map((one) => (!Array.isArray(one) ? one : isTooMuch(one[0]) ? one[1] : one[0]))
      .filter((one) => !isTooMuch(one) && !one.loads.some((group) => avoided.includes(group)));
    // Two moves still make a session. With glutes avoided, Monday loses squat and bridge and keeps
    // push-ups and plank: a gentle day of 25 minutes. With chest avoided as well, the plank alone
    // is left, and the day becomes mobility.
    if (left.length < 2) return mobility;
    // Counts moves and not swaps: a day with easier partners keeps its own title and its 35
    // minutes.
    const isWhole = left.length === moves.length;
    const names = left.map(({ name }) => pickText(name)).join(', ');
    return isWhole ? day('home', 35, pickText(focus), names) : day('home', 25, pickText(DAYS.gentle), names);
  };
  return {
    lun: strength(
      DAYS.whole,
      [MOVES.squat, MOVES.chairStand],
      [MOVES.pushUp, MOVES.inclinePushUp],
      MOVES.bridge,
      MOVES.plank,
    ),
    mar: mayWalk ? day('cardio', 30, pickText(DAYS.walk), pickText(WALK)) : mobility,
    mie: strength(DAYS.legs, [MOVES.lunge, MOVES.legRaise], MOVES.sumoSquat, MOVES.calfRaise, MOVES.deadBug),
    jue: REST,
    vie: strength(
      DAYS.back,
      [MOVES.invertedRow, MOVES.backpackRow],
      MOVES.superman,
      [MOVES.dips, MOVES.backpackCurl],
      [MOVES.sidePlank, MOVES.shortPlank],
    ),
    sab: mobility,
    dom: REST,
  };
}
