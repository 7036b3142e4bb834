import type { DayKey } from '#/core/days';
import { uid } from '#/core/ids';
import { isRecord, listOr, textOr } from '#/core/read';
import { t } from '#/i18n/t';
import type { PrintableDoc } from '#/rules/records/printed';
import { normalizeSections, normalizeSteps, readSavedPlan, type SavedPlan } from './record';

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

/** Run as a checklist every day. */
export const ROUTINE_PLAN_KINDS: readonly string[] = ['selfcare', 'hair', 'body'];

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
export function parsePlanText(text: unknown): Pick<SavedPlan, 'sections' | 'steps'> {
  const sections: { heading: string; items: string[] }[] = [];
  const steps: string[] = [];
  for (const line of textOr(text).split(/\r?\n/)) {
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

/** The newest plans of a kind first. */
export const plansByKind = (plans: readonly SavedPlan[], kind: string): SavedPlan[] =>
  listOr<SavedPlan>(plans)
    .filter((plan) => plan?.id && plan.kind === kind)
    .sort((a, b) => b.createdAt.localeCompare(a.createdAt));

/** The plan that is being followed, of each kind of routine. */
export const activeRoutinePlans = (
  plans: readonly SavedPlan[],
  kinds: readonly string[] = ROUTINE_PLAN_KINDS,
): SavedPlan[] => kinds.flatMap((kind) => plansByKind(plans, kind).find(({ done }) => !done) ?? []);

export const doneCount = ({ steps }: SavedPlan): number => steps.filter(({ done }) => done).length;

export const dailyChecksFor = (plan: SavedPlan, day: DayKey): Record<string, boolean> =>
  plan.checksByDay[day] ?? {};

export function planProgressForDay(plan: SavedPlan, day: DayKey): { done: number; total: number } {
  const checks = dailyChecksFor(plan, day);
  return { done: plan.steps.filter(({ id }) => checks[id]).length, total: plan.steps.length };
}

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

/** What a plan says of itself in a word each: "16:8", "1650 kcal". Records are for the app. */
export const planFacts = ({ meta }: SavedPlan): string[] =>
  Object.entries(meta).flatMap(([key, value]) =>
    key === 'lang' || isRecord(value) || key.endsWith('Id')
      ? []
      : textOr(Array.isArray(value) ? value.filter((item) => !isRecord(item)).join(', ') : value) || [],
  );

const bulleted = (items: readonly string[]) => items.map((item) => `• ${item}`).join('\n');

/** The plan as a page to print. */
export function planToDoc(plan: SavedPlan): PrintableDoc {
  const steps = plan.steps.map(({ task, minutes }, at) =>
    minutes ? `${at + 1}. ${task} (${minutes} min)` : `${at + 1}. ${task}`,
  );
  return {
    title: plan.title || t('plans.title'),
    sections: [
      { body: planFacts(plan).join('  ·  ') },
      ...plan.sections.map(({ heading, items }) => ({ heading, body: bulleted(items) })),
      { heading: steps.length ? t('plans.steps') : '', body: steps.join('\n') },
    ].filter(({ body }) => body),
  };
}
