import { type DayKey, dayKey, WEEKDAYS, weekdayKey } from '#/core/days';
import { round } from '#/core/read';
import { sum } from '#/core/stats';
import { fold } from '#/core/text';
import { DAYS } from '#/i18n/time';
import type { MealPrepDish, MealPrepPlan, MealPrepStep } from './record';
import { estimateExpiry } from './shelfLife';

/** What a step of a cooking session is done in. */
export type VesselKind = 'board' | 'pan' | 'pot' | 'tray' | 'jug' | 'boxes';

/** The stem of a verb stands for all its forms: "sofr" is in "sofríe" and "sofreír". */
const VERBS: readonly [VesselKind, readonly string[]][] = [
  ['boxes', ['repart', 'fiambrera', 'envas', 'tupper', 'portion', 'pack', 'container', 'divide', 'divid']],
  ['jug', ['tritur', 'bate', 'batir', 'licu', 'blend', 'puree', 'whisk']],
  ['tray', ['horn', 'asa', 'asar', 'gratin', 'bake', 'roast', 'oven']],
  ['pan', ['sofr', 'frie', 'freir', 'salte', 'dora', 'plancha', 'fry', 'saute', 'sear', 'brown']],
  ['board', ['cort', 'pica', 'lava', 'pela', 'rall', 'chop', 'cut', 'slice', 'peel', 'wash', 'grate']],
];

export function vesselOf(task: string): VesselKind {
  const words = fold(task).split(/[^\p{L}]+/u);
  // What is said first is what is done: "corta la verdura para el horno" happens on a board.
  for (const word of words) {
    const kind = VERBS.find(([, stems]) => stems.some((stem) => word.startsWith(stem)))?.[0];
    if (kind) return kind;
  }
  return 'pot';
}

export const GAP = 8;
const LEAST = 20;
/** Up to this many steps fit on the screen. With more of them the picture is wider, and the user scrolls. */
const MOST_SIDE_BY_SIDE = 8;

export type Standing = { kind: VesselKind; x: number; width: number; minutes: number };

/** Every step as wide as its minutes, within so much room; a step that nobody timed has its share of the rest. */
export function standingOn(
  steps: readonly MealPrepStep[],
  room: number,
): { vessels: Standing[]; width: number } {
  const isLong = steps.length > MOST_SIDE_BY_SIDE;
  const timed = steps.filter(({ minutes }) => minutes > 0);
  const usual = timed.length ? sum(timed.map(({ minutes }) => minutes)) / timed.length : 1;
  const weights = steps.map(({ minutes }) => minutes || usual);
  const free = (isLong ? (room * steps.length) / MOST_SIDE_BY_SIDE : room) - GAP * (steps.length - 1);
  const all = sum(weights);
  // A short step is at least LEAST wide. The long ones give up the room for that.
  const isShort = weights.map((weight) => (weight * free) / all < LEAST);
  const left = free - LEAST * isShort.filter(Boolean).length;
  const long = sum(weights.filter((_, at) => !isShort[at]));
  let x = 0;
  const vessels = steps.map(({ task, minutes }, at) => {
    const width = isShort[at] ? LEAST : (weights[at]! * left) / long;
    const vessel = { kind: vesselOf(task), x, width, minutes };
    x += width + GAP;
    return vessel;
  });
  return { vessels, width: Math.max(room, x - GAP) };
}

/** Steps that run side by side take less than their sum, as the whole session does. */
export function minutesLeft({ steps, totalMinutes }: Pick<MealPrepPlan, 'steps' | 'totalMinutes'>): number {
  const all = sum(steps.map(({ minutes }) => minutes));
  const left = sum(steps.filter(({ done }) => !done).map(({ minutes }) => minutes));
  return round(totalMinutes && totalMinutes < all ? (left * totalMinutes) / all : left);
}

const ENGLISH = ['mon', 'tue', 'wed', 'thu', 'fri', 'sat', 'sun'];

/** Which day of the week a label means, Monday being 0: an AI writes "Jue" or "Thu". */
function placeOf(label: string): number {
  const short = fold(label).slice(0, 3);
  return DAYS.findIndex(({ key }, at) => key === short || ENGLISH[at] === short);
}

/** The days that a session is for, as they are called. */
export const daysInWords = (labels: readonly string[]): string[] =>
  labels.map((label) => DAYS[placeOf(label)]?.label ?? label);

/** Cooked food keeps in the fridge for so long, whatever it is made of. */
const MOST_IN_FRIDGE = 3;

/** Of what is cooked on a day, the dishes for the fridge, and those that are eaten too late for it. */
export function putAway(
  dishes: readonly MealPrepDish[],
  cookedOn: DayKey = dayKey(),
): { fridge: MealPrepDish[]; freezer: MealPrepDish[] } {
  const now = WEEKDAYS.indexOf(weekdayKey(cookedOn));
  const isLate = ({ name, ingredients }: MealPrepDish) => {
    // Each by itself: tuna out of a tin doesn't keep the rice around it.
    const lives = [name, ...ingredients].map((food) => estimateExpiry(`${food} cocinado`)?.days);
    const most = Math.min(MOST_IN_FRIDGE, ...lives.filter((days) => days !== undefined));
    return (label: string) => placeOf(label) >= 0 && (placeOf(label) - now + 7) % 7 > most;
  };
  return {
    fridge: dishes.filter((dish) => !dish.days.length || !dish.days.every(isLate(dish))),
    freezer: dishes.filter((dish) => dish.days.some(isLate(dish))),
  };
}
