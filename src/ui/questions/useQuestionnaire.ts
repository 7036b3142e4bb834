import { useEffect, useRef, useState } from 'react';
import { listOr, recordOr } from '#/core/read';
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
import { isMeant } from '#/ui/questions/askBack';

/** What a step has loaded. While it loads anew, the data of before stays. */
export type PrefetchEntry = { data: unknown; loading: boolean; error: unknown };

/** What there is to put in order, when the user hasn't done so yet. */
function orderOf(step: QuestionnaireStep, answers: QuestionnaireAnswers): unknown[] {
  const given = listOr(resolve(step.initial, answers));
  return given.length ? given : optionsOf(step, answers).map(({ value }) => value);
}

/**
 * A ranking opens in the order of its options. Where the options follow from earlier answers they may have changed
 * since: what is gone leaves the ranking, what is new goes to its end.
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
  /** The step to begin with, for whoever comes back. */
  startAt?: string;
  /** Told every answer and every step, so that they can be kept. */
  onProgress?: (progress: { answers: QuestionnaireAnswers; step: string }) => void;
  /** Handed to the questionnaire's generator. */
  ctx?: unknown;
  /** The generator's result, null without one, and all answers, those of steps that ended hidden included. */
  onComplete?: (artifact: Artifact | null, answers: QuestionnaireAnswers) => void;
  onCancel?: (answers: QuestionnaireAnswers) => void;
};

/** Where the user stands in a questionnaire, and the ways on and back. */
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
  /** Counts the results that were asked for. Whoever goes back to their answers no longer waits for the last one. */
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
    // Nothing has been said yet.
    if (!isFirst.current && step) tell.current?.({ answers: given, step: step.id });
    isFirst.current = false;
  }, [given, step]);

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
    else setWorking({ error: result.reason });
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
      void isMeant(doubt).then((meant) => meant && goOn(answers));
    },
    /** An answer that was rejected gives way to what stood there before. */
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
    /** To any question in sight, with all answers as they are. */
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
 * Data that steps load while the user goes on. What was fetched for answers that the user has since walked back from
 * never lands; the step then loads again when it is reached.
 */
function useLoading(spec: QuestionnaireSpec) {
  const [entries, setEntries] = useState<Record<string, PrefetchEntry>>({});
  /** The newest load of each step, and for which answers it was made. */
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

  /** Loads what a step needs, unless that is there or on its way. */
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
