import { dayOf } from '#/core/days';
import { round } from '#/core/read';
import { rememberFor } from '#/core/remember';
import { isImperial, KG_PER_LB } from '#/i18n/units';
import type { WorkoutSession, WorkoutSet } from './record';

const names = new Map<string, string>();
const MOST_NAMES = 5000;

/** Two names are the same exercise when this makes them equal: "Jalón al pecho" and "jalon al-pecho" are. */
export function normExercise(name: string): string {
  const known = names.get(name);
  if (known !== undefined) return known;
  const norm = name
    .toLowerCase()
    .normalize('NFD')
    .replace(/[\u0300-\u036f]/g, '')
    .replace(/[^a-z0-9]+/g, ' ')
    .trim();
  // A log of years repeats a few hundred names thousands of times.
  if (names.size >= MOST_NAMES) names.clear();
  names.set(name, norm);
  return norm;
}

type Rule = { terms: readonly (string | RegExp)[] };

const rulings = new WeakMap<readonly Rule[], Map<string, Rule | undefined>>();

/** The rule that an exercise falls under: the first with one of its terms in the name. */
export function ruleFor<R extends Rule>(rules: readonly R[], name: string): R | undefined {
  const norm = normExercise(name);
  const known = rulings.get(rules) ?? new Map<string, Rule | undefined>();
  if (known.size >= MOST_NAMES) known.clear();
  if (!known.has(norm)) {
    const holds = (term: string | RegExp) =>
      typeof term === 'string' ? norm.includes(term) : term.test(norm);
    known.set(norm, norm ? rules.find(({ terms }) => terms.some(holds)) : undefined);
    rulings.set(rules, known);
  }
  return known.get(norm) as R | undefined;
}

/** Epley's estimate of the weight that goes up once, not rounded. */
export const epley = (kg: number | null, reps: number | null): number | null =>
  kg === null || !reps ? null : reps === 1 ? kg : kg * (1 + reps / 30);

/** Whether a set says anything: a weight or how often it went up. */
export const holdsWork = ({ weightKg, reps }: WorkoutSet): boolean => weightKg !== null || reps !== null;

type Units = string | null | undefined;
const inPounds = (units: Units) => isImperial(units) || units === 'lb';

/** Kilograms keep three decimals, so that a plate of 135 lb comes back as 135 lb. */
export const exactKg = (kg: number): number => round(kg, 3);

/** The load on the bar as typed, in kilograms. */
export const loadToKg = (load: number, units?: Units): number =>
  exactKg(inPounds(units) ? load * KG_PER_LB : load);

/** A logged load in the units that the user reads. */
export const loadDisplay = (kg: number, units?: Units): number =>
  inPounds(units) ? round(kg / KG_PER_LB, 1) : round(kg, 2);

export type WorkoutLog = readonly WorkoutSession[];

/** The local day of a session. Sessions never change, so each is dated once. */
export const sessionDay = rememberFor(({ date }: WorkoutSession) => dayOf(date));
