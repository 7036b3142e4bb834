import { attempt, isGiven, isRecord, listOr, recordOr } from '#/core/read';

/** The answers so far, by step. Also holds what a caller knew beforehand, under names that no step has. */
export type QuestionnaireAnswers = Record<string, unknown>;

/** A value, or what gives it once the answers are known. */
export type Resolvable<T> = T | ((answers: QuestionnaireAnswers) => T);

/** A question about an answer, and why it matters. */
export type Doubt = { question: string; reason: string };

export type StepType =
  | 'single'
  | 'multi'
  | 'number'
  | 'text'
  | 'chips'
  | 'rank'
  | 'date'
  | 'heightImperial'
  | 'muscles'
  | 'measures';

export type QuestionnaireOption = {
  value: unknown;
  label: string;
  hint?: string;
  icon?: string;
  [field: string]: unknown;
};

/** An option as a questionnaire writes it: a bare value, or a record with a value, an id or a key. */
export type OptionSpec =
  | string
  | number
  | boolean
  | {
      value?: unknown;
      id?: unknown;
      key?: unknown;
      label?: Resolvable<string | undefined>;
      hint?: Resolvable<string | undefined>;
      icon?: string;
      [field: string]: unknown;
    };

export type QuestionnaireStep = {
  id: string;
  type: StepType;
  q: Resolvable<string>;
  help?: Resolvable<string | undefined>;
  /** Never holds the user back, unless an answer was given that `validate` rejects. */
  optional?: boolean;
  showIf?: (answers: QuestionnaireAnswers) => unknown;
  validate?: (value: unknown, answers: QuestionnaireAnswers) => unknown;
  /** What to ask back before an unlikely answer is taken. */
  doubt?: (answers: QuestionnaireAnswers) => Doubt | null;
  defaultValue?: unknown;
  options?: Resolvable<readonly OptionSpec[]>;
  min?: number;
  max?: number;
  initial?: Resolvable<readonly unknown[]>;
  presets?: Resolvable<readonly (string | number)[]>;
  prefix?: Resolvable<string | undefined>;
  suffix?: Resolvable<string | undefined>;
  placeholder?: Resolvable<string | undefined>;
  /** A word or two, such as a name, rather than a story. */
  isShort?: boolean;
  mode?: 'date' | 'datetime';
  asISO?: boolean;
  minimumDate?: Date;
  prefetch?: (answers: QuestionnaireAnswers) => unknown;
};

export type QuestionnaireSpec<Artifact = unknown> = {
  id: string;
  title?: string;
  steps: readonly QuestionnaireStep[];
  generate?: (answers: QuestionnaireAnswers, ctx: unknown) => Artifact | Promise<Artifact>;
  generateTitle?: Resolvable<string>;
  generateProgress?: Resolvable<readonly string[]>;
  [field: string]: unknown;
};

const ENGINE_TYPES = ['single', 'multi', 'number', 'text', 'chips', 'rank', 'date'];
export const STEP_TYPE_LIST: string[] = [...ENGINE_TYPES];

type Steps = Pick<QuestionnaireSpec, 'steps'>;

/** What was written as a value or a function. A function that throws gives nothing: it is the caller's code. */
export function resolve<T>(value: Resolvable<T>, answers: QuestionnaireAnswers = {}): T | undefined {
  if (typeof value !== 'function') return value;
  return attempt<T | undefined>(
    () => (value as (answers: QuestionnaireAnswers) => T)(answers),
    () => undefined,
  );
}

export function optionsOf(
  { options }: Pick<QuestionnaireStep, 'options'>,
  answers: QuestionnaireAnswers = {},
): QuestionnaireOption[] {
  return (resolve(options, answers) ?? [])
    .map((option) => {
      if (typeof option !== 'object') return { value: option, label: String(option) };
      const value = option.value ?? option.id ?? option.key;
      return {
        ...option,
        value,
        label: resolve(option.label, answers) || String(value),
        hint: resolve(option.hint, answers),
      };
    })
    .filter((option) => option.value !== undefined && option.value !== null);
}

const isVisible = (step: QuestionnaireStep, answers: QuestionnaireAnswers) =>
  !step.showIf || Boolean(resolve(step.showIf, answers));

/** The steps to show for these answers, in order. */
export const nextSteps = ({ steps }: Steps, answers: QuestionnaireAnswers = {}): QuestionnaireStep[] =>
  steps.filter((step) => isVisible(step, answers));

export const stepById = ({ steps }: Steps, id: string): QuestionnaireStep | null =>
  steps.find((step) => step.id === id) ?? null;

type Asked = Pick<QuestionnaireStep, 'id' | 'type' | 'optional' | 'min' | 'validate'>;

function hasAnswer(step: Asked, value: unknown): boolean {
  switch (step.type) {
    case 'single':
      return isGiven(value);
    case 'multi':
    case 'chips':
      return Array.isArray(value) && value.length >= (step.min ?? 1);
    case 'rank':
      return Array.isArray(value) && value.length > 0;
    case 'number':
      // The field keeps digits and points only, so a point is never a separator here.
      return isGiven(value) && String(value).trim() !== '' && Number.isFinite(Number(value));
    case 'text':
      return isGiven(value) && String(value).trim() !== '';
    case 'date':
      return Boolean(value);
    default:
      return true;
  }
}

/** A list of choices in which "none" and the others take each other's place. */
export function withNone(before: unknown, after: unknown): unknown {
  const chosen = listOr<string>(after);
  if (!chosen.includes('none') || chosen.length < 2) return after;
  return listOr(before).includes('none') ? chosen.filter((option) => option !== 'none') : ['none'];
}

/** Whether nothing has been said yet, so that a page can only be passed over. Units alone say nothing. */
export const isBlank = (value: unknown): boolean =>
  Array.isArray(value)
    ? value.length === 0
    : isRecord(value)
      ? Object.entries(value).every(([field, part]) => field === 'units' || isBlank(part))
      : !isGiven(value) || String(value).trim() === '';

export function isStepAnswered(step: Asked, answers: QuestionnaireAnswers = {}): boolean {
  const { id, optional, validate } = step;
  const value = answers[id];
  const passes = () =>
    !validate ||
    attempt(
      () => Boolean(validate(value, answers)),
      () => false,
    );
  if (optional) return !isGiven(value) || passes();
  return hasAnswer(step, value) && passes();
}

export function isComplete(spec: Steps, answers: QuestionnaireAnswers = {}): boolean {
  const steps = nextSteps(spec, answers);
  return steps.length > 0 && steps.every((step) => isStepAnswered(step, answers));
}

export function visibleProgress(spec: Steps, answers: QuestionnaireAnswers, id: string | null) {
  const steps = nextSteps(spec, answers);
  const total = steps.length;
  if (!total) return { index: 0, total: 0, pct: 0 };
  const at = steps.findIndex((step) => step.id === id);
  const index = at < 0 ? total - 1 : at;
  return { index, total, pct: Math.round(((index + 1) / total) * 100) };
}

const defaultOf = (type: string) =>
  ['multi', 'chips', 'rank'].includes(type) ? [] : ['number', 'text'].includes(type) ? '' : null;

export const defaultAnswers = ({ steps }: Steps): QuestionnaireAnswers =>
  Object.fromEntries(
    steps.map(({ id, type, defaultValue }) => [
      id,
      defaultValue === undefined ? defaultOf(type) : defaultValue,
    ]),
  );

/**
 * What has been answered since the questions were opened with `opened`. Of a record, such as the measures of a body,
 * only the fields that changed.
 */
export const newAnswers = (
  answers: QuestionnaireAnswers,
  opened: QuestionnaireAnswers,
): QuestionnaireAnswers =>
  Object.fromEntries(
    Object.entries(answers)
      .filter(([id, value]) => JSON.stringify(value) !== JSON.stringify(opened[id]))
      .map(([id, value]) => {
        const before = opened[id];
        return [id, isRecord(value) && isRecord(before) ? newAnswers(value, before) : value];
      }),
  );

/** New answers laid over what is known by now. */
export const withNewAnswers = (
  known: QuestionnaireAnswers,
  answers: QuestionnaireAnswers,
): QuestionnaireAnswers => ({
  ...known,
  ...Object.fromEntries(
    Object.entries(answers).map(([id, value]) => [
      id,
      isRecord(value) ? { ...recordOr(known[id]), ...value } : value,
    ]),
  ),
});

export type PrefetchResult = { stepId: string; seq?: unknown; data?: unknown; error?: unknown };
type PrefetchOptions = {
  only?: readonly string[];
  /** Handed back with each result, so that the caller can tell an older batch from the current one. */
  seq?: unknown;
  onStart?: (started: { stepId: string; promise: Promise<PrefetchResult>; seq?: unknown }) => void;
  onResult?: (result: PrefetchResult) => void;
  onError?: (result: PrefetchResult) => void;
};

/** Starts loading what the visible steps will need. Failures are told, never thrown. */
export function collectPrefetch(
  spec: Steps,
  answers: QuestionnaireAnswers = {},
  { only, seq, onStart, onResult, onError }: PrefetchOptions = {},
): { stepId: string; promise: Promise<PrefetchResult> }[] {
  const tell = <T>(callback: ((told: T) => void) | undefined, told: T) =>
    attempt(
      () => callback?.(told),
      () => undefined,
    );
  const started: { stepId: string; promise: Promise<PrefetchResult> }[] = [];
  for (const step of nextSteps(spec, answers)) {
    if (!step.prefetch || (only && !only.includes(step.id))) continue;
    const stepId = step.id;
    let fetched: unknown;
    try {
      fetched = step.prefetch(answers);
    } catch (error) {
      tell(onError, { stepId, error, seq });
      continue;
    }
    const promise = Promise.resolve(fetched).then(
      (data): PrefetchResult => {
        const result = { stepId, data, seq };
        tell(onResult, result);
        return result;
      },
      (error): PrefetchResult => {
        const result = { stepId, error, seq };
        tell(onError, result);
        return result;
      },
    );
    tell(onStart, { stepId, promise, seq });
    started.push({ stepId, promise });
  }
  return started;
}

export type Generated<Artifact> =
  { ok: true; artifact: Artifact } | { ok: false; error: unknown; reason: 'no_generator' | 'error' };

export async function runGenerate<Artifact>(
  spec: QuestionnaireSpec<Artifact>,
  answers: QuestionnaireAnswers = {},
  ctx: unknown = {},
): Promise<Generated<Artifact>> {
  if (!spec.generate) {
    return { ok: false, error: new Error('no_generator'), reason: 'no_generator' };
  }
  try {
    return { ok: true, artifact: await spec.generate(answers, ctx) };
  } catch (error) {
    return { ok: false, error, reason: 'error' };
  }
}

/** What a developer should know of a questionnaire. None is refused because of it. */
export function validateSpec(spec: QuestionnaireSpec): { valid: boolean; issues: string[] } {
  const issues: string[] = [];
  const { steps } = spec;
  if (!spec.id) issues.push('spec.id is missing');
  if (!spec.generate) issues.push('spec.generate is missing');
  if (!steps.length) issues.push('spec.steps is empty');
  const seen = new Set<string>();
  const answers = defaultAnswers(spec);
  steps.forEach((step, index) => {
    if (!step.id) issues.push(`step[${index}].id is missing`);
    else if (seen.has(step.id)) issues.push(`duplicate step id "${step.id}"`);
    seen.add(step.id);
    const name = step.id || index;
    if (!ENGINE_TYPES.includes(step.type)) issues.push(`step "${name}" has unknown type "${step.type}"`);
    const isChoice = ['single', 'multi', 'chips', 'rank'].includes(step.type);
    if (isChoice && typeof step.options !== 'function' && !optionsOf(step, answers).length) {
      issues.push(`step "${name}" (${step.type}) has no options`);
    }
  });
  return { valid: issues.length === 0, issues };
}
