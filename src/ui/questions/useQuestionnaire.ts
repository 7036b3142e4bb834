import { useEffect, useRef, useState } from 'react';
import { listOr, recordOr } from '#/core/read';
import { t } from '#/i18n/t';
import {
  collectPrefetch,
  defaultAnswers,
  isStepAnswered,
  nextSteps,
  optionsOf,
  type QuestionnaireAnswers,
  type QuestionnaireSpec,
  type QuestionnaireStep,
  resolve,
  runGenerate,
} from '#/rules/questionnaire/engine';
import { failureText } from '#/services/ai/ask';
import { confirmDoubt } from '#/ui/questions/confirmDoubt';

/** The data that a step has loaded. While it is loaded again, the old data stays. */
export type PrefetchEntry = { data: unknown; loading: boolean; error: unknown };

/** The initial order of a ranking. */
function orderOf(step: QuestionnaireStep, answers: QuestionnaireAnswers): unknown[] {
  const given = listOr(resolve(step.initial, answers));
  return given.length ? given : optionsOf(step, answers).map(({ value }) => value);
}

/**
 * Adds the initial order to a ranking that the user hasn't changed yet. If earlier answers have changed its options,
 * the missing ones are removed and new ones are added at the end.
 */
function withRanking(
  step: QuestionnaireStep | undefined,
  answers: QuestionnaireAnswers,
): QuestionnaireAnswers {
  if (step?.type !== 'rank') return answers;
  const ranked = listOr(answers[step.id]);
  const follows = typeof (step.initial ?? step.options) === 'function';
  if (ranked.length && !follows) return answers;
  const wanted = orderOf(step, answers);
  const order = ranked.filter((item) => wanted.includes(item));
  order.push(...wanted.filter((item) => !order.includes(item)));
  const isSame = order.length === ranked.length && order.every((item, at) => item === ranked[at]);
  return isSame || !order.length ? answers : { ...answers, [step.id]: order };
}

type Options<Artifact> = {
  spec: QuestionnaireSpec<Artifact>;
  initialAnswers?: QuestionnaireAnswers;
  /** The id of the first step to show, for a questionnaire that is continued. */
  startAt?: string;
  /** Called after every answer and every step, so that they can be stored. */
  onProgress?: (progress: { answers: QuestionnaireAnswers; step: string }) => void;
  /** Passed to the questionnaire's generator. */
  ctx?: unknown;
  /**
   * Called with the generator's result, or null if there is no generator, and with all answers, including those of
   * steps that are hidden now.
   */
  onComplete?: (artifact: Artifact | null, answers: QuestionnaireAnswers) => void;
  onCancel?: (answers: QuestionnaireAnswers) => void;
};

/** The state of a questionnaire: the current step, the answers, and the functions that move forward and back. */
export function useQuestionnaire<Artifact>({
  spec,
  initialAnswers,
  startAt,
  onProgress,
  ctx,
  onComplete,
  onCancel,
}: Options<Artifact>) {
  const [start] = useState(() => ({ ...defaultAnswers(spec), ...recordOr(initialAnswers) }));
  const [given, setGiven] = useState<QuestionnaireAnswers>(start);
  const [id, setId] = useState(() => startAt || nextSteps(spec, start)[0]?.id);
  const [working, setWorking] = useState<{ error: string | null } | null>(null);
  /**
   * The number of results that were requested. A result that arrives after the user has returned to the answers is
   * ignored.
   */
  const asked = useRef(0);
  const { entries, load, dropUnfinished, isShown } = useLoading(spec);

  const shownOf = (answers: QuestionnaireAnswers) => {
    const steps = nextSteps(spec, answers);
    return { steps, step: steps.find((step) => step.id === id) ?? steps[0] };
  };
  const answers = withRanking(shownOf(given).step, given);
  const { steps, step } = shownOf(answers);
  const at = step ? steps.indexOf(step) : 0;

  const tell = useRef(onProgress);
  tell.current = onProgress;
  const isFirst = useRef(true);
  useEffect(() => {
    // The first render is not reported, because there is nothing to store yet.
    if (!isFirst.current && step) tell.current?.({ answers: given, step: step.id });
    isFirst.current = false;
  }, [given, step]);

  // Whoever comes back to a step hasn't entered it by a tap that would have loaded its data.
  // biome-ignore lint/correctness/useExhaustiveDependencies: once, on entering
  useEffect(() => {
    if (startAt && step) load(step, given);
  }, []);

  const goTo = (next: QuestionnaireStep, known: QuestionnaireAnswers) => {
    setGiven(known);
    setId(next.id);
    load(next, known);
  };

  const finish = async (known: QuestionnaireAnswers) => {
    if (typeof spec.generate !== 'function') return onComplete?.(null, known);
    setWorking({ error: null });
    const turn = ++asked.current;
    const result = await runGenerate(spec, known, ctx);
    if (!isShown() || turn !== asked.current) return;
    if (result.ok) onComplete?.(result.artifact, known);
    else setWorking({ error: failureText(result.error, t('questionnaire.error.body')) });
  };

  const goOn = (known: QuestionnaireAnswers) => {
    if (!step) return;
    load(step, known, { anew: true });
    const visible = nextSteps(spec, known);
    const next = visible[visible.findIndex((other) => other.id === step.id) + 1];
    if (next) return goTo(next, known);
    setGiven(known);
    void finish(known);
  };

  return {
    step,
    steps,
    at,
    answers,
    entry: step && entries[step.id],
    isLast: at === steps.length - 1,
    isAnswered: !step || isStepAnswered(step, answers),
    working,
    answer(value: unknown) {
      if (step) setGiven((latest) => ({ ...withRanking(step, latest), [step.id]: value }));
    },
    next() {
      const doubt = step && answers[step.id] !== start[step.id] && step.doubt?.(answers);
      if (!doubt) return goOn(answers);
      void confirmDoubt(doubt).then((meant) => meant && goOn(answers));
    },
    /** Skips the step. Its initial answer is restored if it is valid, otherwise the step has no answer. */
    skip() {
      if (!step) return;
      const before = { ...answers, [step.id]: start[step.id] };
      const empty = defaultAnswers({ steps: [{ ...step, defaultValue: undefined }] });
      goOn(isStepAnswered(step, before) ? before : { ...answers, ...empty });
    },
    back() {
      const previous = steps[at - 1];
      if (!previous) return onCancel?.(answers);
      dropUnfinished();
      goTo(previous, answers);
    },
    /** Goes to any visible question and keeps all answers. */
    goTo(wanted: string) {
      const target = steps.find((other) => other.id === wanted);
      if (!target) return;
      dropUnfinished();
      goTo(target, answers);
    },
    retry: () => void finish(answers),
    returnToAnswers() {
      asked.current++;
      setWorking(null);
    },
  };
}

/**
 * Loads the data of steps in the background. Data for answers that have changed meanwhile is ignored, and loaded again
 * when the step is shown.
 */
function useLoading(spec: QuestionnaireSpec) {
  const [entries, setEntries] = useState<Record<string, PrefetchEntry>>({});
  /** The last request of each step, and the answers it was made for. */
  const loads = useRef(new Map<string, { run: number; basis: string; isOver: boolean }>());
  const runs = useRef(0);
  const shown = useRef(true);
  useEffect(() => {
    shown.current = true;
    return () => {
      shown.current = false;
    };
  }, []);

  const change = (id: string, part: Partial<PrefetchEntry>) =>
    setEntries((known) => ({
      ...known,
      [id]: { ...(known[id] ?? { data: undefined, loading: false, error: null }), ...part },
    }));

  /** Loads the data of a step, unless it is already loaded or being loaded. */
  function load(step: QuestionnaireStep, answers: QuestionnaireAnswers, { anew = false } = {}) {
    if (typeof step.prefetch !== 'function') return;
    const basis = answersBefore(spec, step, answers);
    if (!anew && loads.current.get(step.id)?.basis === basis) return;
    const run = ++runs.current;
    const isNewest = () => shown.current && loads.current.get(step.id)?.run === run;
    loads.current.set(step.id, { run, basis, isOver: false });
    collectPrefetch(spec, answers, {
      only: [step.id],
      onStart: () => change(step.id, { loading: true, error: null }),
      onResult: ({ data }) => {
        if (!isNewest()) return;
        loads.current.set(step.id, { run, basis, isOver: true });
        change(step.id, { data, loading: false, error: null });
      },
      onError: ({ error }) => {
        if (!isNewest()) return;
        loads.current.delete(step.id);
        change(step.id, { data: null, loading: false, error });
      },
    });
  }

  function dropUnfinished() {
    for (const [id, { isOver }] of loads.current) if (!isOver) loads.current.delete(id);
  }

  return { entries, load, dropUnfinished, isShown: () => shown.current };
}

function answersBefore(
  spec: QuestionnaireSpec,
  step: QuestionnaireStep,
  answers: QuestionnaireAnswers,
): string {
  const steps = nextSteps(spec, answers);
  return JSON.stringify(steps.slice(0, steps.indexOf(step)).map(({ id }) => answers[id]));
}
