import { type DayKey, dayKey, readDate, WEEKDAYS, type WeekdayKey } from '#/core/days';
import { uid } from '#/core/ids';
import { isRecord, readNumber, textOr } from '#/core/read';
import { capitalise, facts, fold } from '#/core/text';
import { figure, percentText } from '#/i18n/figure';
import { t, tx } from '#/i18n/t';
import { DAYS } from '#/i18n/time';
import { isUnfit, type Unfitting } from '#/rules/habits/unfit';
import type { PrintableDoc } from '#/rules/records/printed';
import {
  normalizeSections,
  normalizeSteps,
  readSavedPlan,
  type SavedPlan,
  type SavedPlanStep,
} from './record';

// The shelf of finished plans: what one is made of, and how far it has come.

export const PLAN_KINDS = {
  SELFCARE: 'selfcare',
  EXERCISE: 'exercise',
  MEALS: 'meals',
  LEFTOVERS: 'leftovers',
  GOAL: 'goal',
  HABITS: 'habits',
  MOOD: 'mood',
  REVIEW: 'review',
  BUDGET: 'budget',
  PROGRAM: 'program',
} as const;

/** Whether a plan speaks against somebody's health: nobody reminds them of it. */
export const isPlanUnfit = ({ kind, title }: Pick<SavedPlan, 'kind' | 'title'>, limits: Unfitting): boolean =>
  (kind === PLAN_KINDS.EXERCISE && limits.mustRest === true) || isUnfit(title, limits);

/** Plans of these kinds are a checklist that begins anew every day. */
export const ROUTINE_PLAN_KINDS: readonly string[] = ['selfcare', 'hair', 'body'];

/** Whether the steps are ticked for one day at a time. A routine that was finished as a whole is a plan like others. */
export const isDailyRoutine = ({ kind, done }: SavedPlan): boolean =>
  !done && ROUTINE_PLAN_KINDS.includes(kind);

export type NewPlan = {
  kind?: string;
  title?: string;
  meta?: Record<string, unknown>;
  sections?: unknown;
  steps?: unknown;
  source?: string;
  checksByDay?: unknown;
};

export const makePlan = (plan: NewPlan = {}, now: Date = new Date()): SavedPlan =>
  readSavedPlan({ ...plan, id: uid(), createdAt: now.toISOString(), done: false })!;

const HEADING_MARK = /:$/;
const BULLET = /^(?:\d+[.)]|[-•*])\s+/;
const LETTER = /\p{L}/gu;

/** "DÍA 1", "Por la mañana:"; a list item is none, whatever it ends with. */
function isHeading(line: string): boolean {
  if (!/^[-•\d]/.test(line) && HEADING_MARK.test(line) && line.length <= 62 && line.length > 1) return true;
  const letters = line.match(LETTER)?.length ?? 0;
  return letters >= 2 && line.length <= 48 && line === line.toUpperCase() && line !== line.toLowerCase();
}

/** Free text of an AI as headed lists. What was listed is also a step to tick off. */
export function parsePlanText(text: string): Pick<SavedPlan, 'sections' | 'steps'> {
  const sections: { heading: string; items: string[] }[] = [];
  const steps: string[] = [];
  for (const line of text.split(/\r?\n/)) {
    const said = line.trim();
    if (!said) continue;
    if (isHeading(said)) {
      sections.push({ heading: said.replace(HEADING_MARK, '').trim(), items: [] });
      continue;
    }
    if (!sections.length) sections.push({ heading: '', items: [] });
    const item = said.replace(BULLET, '');
    sections.at(-1)!.items.push(item);
    if (item !== said) steps.push(item);
  }
  return { sections: normalizeSections(sections), steps: normalizeSteps(steps) };
}

/** The newest plans first, of one kind or of all. */
export const plansByKind = (plans: readonly SavedPlan[], kind?: string): SavedPlan[] =>
  plans.filter((plan) => !kind || plan.kind === kind).sort((a, b) => b.createdAt.localeCompare(a.createdAt));

/** The plan that is being followed, of each kind of routine. */
export const activeRoutinePlans = (
  plans: readonly SavedPlan[],
  kinds: readonly string[] = ROUTINE_PLAN_KINDS,
): SavedPlan[] => kinds.flatMap((kind) => plansByKind(plans, kind).find(({ done }) => !done) ?? []);

export const dailyChecksFor = (plan: SavedPlan, day: DayKey): Record<string, boolean> =>
  plan.checksByDay[day] ?? {};

export function planProgressForDay(plan: SavedPlan, day: DayKey): { done: number; total: number } {
  const checks = dailyChecksFor(plan, day);
  return { done: plan.steps.filter(({ id }) => checks[id]).length, total: plan.steps.length };
}

/** The steps as they stand on a day: those of a routine with the ticks of that day. */
export function stepsOn(plan: SavedPlan, day: DayKey): SavedPlanStep[] {
  if (!isDailyRoutine(plan)) return plan.steps;
  const checks = dailyChecksFor(plan, day);
  return plan.steps.map((step) => ({ ...step, done: checks[step.id] === true, doneOn: day }));
}

/** How many steps are done, of a routine today. */
export const doneCount = (plan: SavedPlan, day: DayKey = dayKey()): number =>
  stepsOn(plan, day).filter(({ done }) => done).length;

/** The plan with all of it done, or open again. */
export const withAllDone = (plan: SavedPlan, done: boolean): Partial<SavedPlan> => ({
  done,
  steps: plan.steps.map((step) => ({ ...step, done })),
});

/** The ticks of a day with one more, or one less. */
export function withDailyCheck(plan: SavedPlan, stepId: string, day: DayKey): Partial<SavedPlan> {
  const { [stepId]: was, ...rest } = dailyChecksFor(plan, day);
  return { checksByDay: { ...plan.checksByDay, [day]: was ? rest : { ...rest, [stepId]: true } } };
}

/** What a week of dishes is kept as: "C40% · P30% · F30%". */
const MACRO_NAMES = ['food.diary.macro.carb', 'food.diary.macro.protein', 'food.diary.macro.fat'] as const;

function macrosInWords(summary: string): string {
  const write = (amount: number) => (summary.includes('%') ? percentText(amount) : `${figure(amount, 0)} g`);
  const amounts = summary.match(/\d+(?:[.,]\d+)?/g) ?? [];
  return facts(
    ...MACRO_NAMES.map((name, at) => {
      const amount = readNumber(amounts[at]);
      return amount !== null && `${t(name)} ${write(amount)}`;
    }),
  );
}

/** What a plan says of itself in a word each: "16:8", "1650 kcal". Records are for the app. */
export const planFacts = ({ meta }: SavedPlan): string[] =>
  Object.entries(meta).flatMap(([key, value]) => {
    if (key === 'lang' || key === 'deadline' || isRecord(value) || key.endsWith('Id')) return [];
    if (key === 'macros_summary') return macrosInWords(textOr(value)) || [];
    return textOr(Array.isArray(value) ? value.filter((item) => !isRecord(item)).join(', ') : value) || [];
  });

/** The day until which a goal is planned. */
export const deadlineOf = ({ meta }: SavedPlan): Date | null => readDate(meta.deadline);

const MEAL = /^(breakfast|lunch|dinner|snack2?)\s*:\s*(.+?)(?:\s*\((\d+) kcal\))?$/i;

/** A dish as a saved week keeps it, "lunch: Lentejas (450 kcal)"; null for any other line. */
export function dishIn(item: string): { slot: string; name: string; kcal: number } | null {
  const [, slot, name, kcal] = MEAL.exec(item.trim()) ?? [];
  return slot && name
    ? { slot: tx(`meals.mealType.${slot.toLowerCase()}`), name, kcal: Number(kcal) || 0 }
    : null;
}

/** The heading of a section, "lun" or "lun · Piernas": a day of a saved week by its name. */
export function headingIn(heading: string): string {
  const [key = '', ...more] = heading.split(' · ');
  const day = DAYS[WEEKDAYS.indexOf(fold(key) as WeekdayKey)];
  return day ? facts(capitalise(day.label), ...more) : heading;
}

const lineOf = (item: string): string => {
  const dish = dishIn(item);
  if (!dish) return item;
  return `${dish.slot}: ${dish.name}${dish.kcal ? ` (${figure(dish.kcal, 0)} kcal)` : ''}`;
};

const bulleted = (items: readonly string[]) => items.map((item) => `• ${lineOf(item)}`).join('\n');

/** The plan as a page to print. */
export function planToDoc(plan: SavedPlan) {
  const steps = plan.steps.map(({ task, minutes }, at) =>
    minutes ? `${at + 1}. ${task} (${minutes} min)` : `${at + 1}. ${task}`,
  );
  return {
    title: plan.title || t('plans.title'),
    sections: [
      { heading: '', body: facts(...planFacts(plan)) },
      ...plan.sections.map(({ heading, items }) => ({ heading: headingIn(heading), body: bulleted(items) })),
      { heading: steps.length ? t('plans.steps') : '', body: steps.join('\n') },
    ].filter(({ body }) => body),
  } satisfies PrintableDoc;
}

/** The same as a message. */
export function planToText(plan: SavedPlan): string {
  const { title, sections } = planToDoc(plan);
  return [title, ...sections.map(({ heading, body }) => (heading ? `${heading}\n${body}` : body))].join(
    '\n\n',
  );
}
