import { useEffect, useMemo, useState } from 'react';
import { isRecord, listOr, oneOf, readText, recordOr, textOr } from '#/core/read';
import { GOALS, HABIT_AREAS, type Offer } from '#/data/plan/questions';
import type { ScreenProps } from '#/data/routes';
import { figure } from '#/i18n/figure';
import { listed } from '#/i18n/listed';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { deviceUnits, fmtWeight, weightDisplay } from '#/i18n/units';
import { isFastingRuledOut, planSignature } from '#/rules/plan/inputs';
import { buildInitialAnswers, normalizeAnswers, resumedAnswers } from '#/rules/plan/intake';
import { measuresOf } from '#/rules/profile/bodyQuestions';
import { isComplete, nextSteps, type QuestionnaireAnswers } from '#/rules/questionnaire/engine';
import { hasAI } from '#/services/ai/hasAI';
import { goBack, navigate } from '#/services/navigation';
import { showOptionSheet } from '#/services/optionSheet';
import { finishIntake, heedHealth, planFastingOf } from '#/state/actions/plan';
import { useApp, useAppNow, useLoaded } from '#/state/app';
import { createStored } from '#/storage/stored';
import { vault } from '#/storage/vault';
import { useWayBack } from '#/ui/buttons/BackButton';
import { Screen } from '#/ui/screen/Screen';
import { FourHills, type HillState } from './FourHills';
import { buildIntakeSpecs, ROUNDS, type Round } from './questions';
import { RoundQuestions } from './RoundQuestions';

type Draft = {
  answers: QuestionnaireAnswers;
  /** The answers before the user has changed any of them. Null in drafts of older versions. */
  begun: QuestionnaireAnswers | null;
  /** The signature of those from which the present plan was made: the profile hears of some answers at once. */
  plannedBy: string | null;
  /** The finished groups of questions, and whether they were answered or skipped. */
  rounds: Partial<Record<Round, 'done' | 'skipped'>>;
  /** Where the user has stopped: see `placeOf`. */
  stop?: string;
};

/** Some questions stand in two groups: "nutrition:pregnant". */
const placeOf = (round: Round, question: string): string => `${round}:${question}`;

/** Answers from which no plan was made yet. They are stored, so that the user can continue later. */
const drafted = createStored<Draft | null>({
  key: 'gavro.miplan.draft',
  initial: null,
  read: (kept) =>
    isRecord(kept)
      ? {
          answers: recordOr(kept.answers),
          begun: isRecord(kept.begun) ? kept.begun : null,
          plannedBy: readText(kept.plannedBy),
          rounds: Object.fromEntries(
            ROUNDS.map((round) => [
              round,
              oneOf(recordOr(kept.rounds)[round], ['done', 'skipped'] as const, undefined),
            ]),
          ),
          stop: textOr(kept.stop),
        }
      : undefined,
});

const labelOf = (offers: readonly Offer[], value: unknown) => {
  const offer = offers.find((one) => one.value === value);
  return offer ? pickText(offer) : '';
};

/** The answers of a group as one line of text. */
function inALine(round: Round, answers: QuestionnaireAnswers): string {
  switch (round) {
    case 'nutrition': {
      const { weightKg, goalWeightKg, units } = measuresOf(answers);
      if (!weightKg || !goalWeightKg) return labelOf(GOALS, answers.goal);
      return t('miplan.intake.weights', {
        from: figure(weightDisplay(weightKg, units) ?? 0, 1),
        to: fmtWeight(goalWeightKg, units),
      });
    }
    case 'exercise': {
      const isAtHome = listOr(answers.equipment).every((item) => item === 'bodyweight');
      return t(isAtHome ? 'miplan.intake.home' : 'miplan.intake.gym', {
        count: Number(answers.days) || 3,
        minutes: Number(answers.sessionMinutes) || 45,
      });
    }
    case 'fasting':
      if (isFastingRuledOut(normalizeAnswers(answers))) return t('miplan.intake.noFasting');
      return t(
        `miplan.intake.fasting.${oneOf(answers.fastingExperience, ['never', 'beginner', 'experienced'] as const, 'never')}`,
      );
    default:
      return listed(
        listOr(answers.habitAreas)
          .slice(0, 3)
          .map((area) => labelOf(HABIT_AREAS, area)),
      );
  }
}

/** Four groups of questions from which a plan is made. */
export function IntakeScreen({ route }: ScreenProps<'MiPlanIntake'>) {
  const isRead = useLoaded('profile', 'miplanIntake');
  const [isDraftRead, setDraftRead] = useState(drafted.isRead);
  useEffect(() => void drafted.get().then(() => setDraftRead(true)), []);
  return isRead && isDraftRead ? (
    <Rounds asked={route.params?.round} tellsOnly={route.params?.tellsOnly} />
  ) : (
    <Screen section="miplan" />
  );
}

const TITLES = [
  'miplan.intake.title0',
  'miplan.intake.title1',
  'miplan.intake.title2',
  'miplan.intake.title3',
] as const;

type Specs = ReturnType<typeof buildIntakeSpecs>;

/** The state of each group for an existing plan. If a required answer is missing, the group was skipped. */
const roundsOf = (specs: Specs, answers: QuestionnaireAnswers): Draft['rounds'] =>
  Object.fromEntries(ROUNDS.map((round) => [round, isComplete(specs[round], answers) ? 'done' : 'skipped']));

/**
 * Stores the answers as a draft until the plan is made. If there is already a plan, all groups count as done, and the
 * user only opens those that they want to change.
 */
function useRounds(specs: Specs) {
  const app = useApp();
  const { profile, miplanIntake, limits } = app;
  const [isChange] = useState(() => Boolean(miplanIntake?.completedAt));
  const [begun] = useState(() =>
    buildInitialAnswers(
      profile,
      profile?.units ?? deviceUnits(),
      {
        ...miplanIntake?.raw,
        // These answers can also be changed elsewhere in the app.
        ...(miplanIntake && {
          equipment: miplanIntake.equipment,
          mealsPerDay: miplanIntake.mealsPerDay,
          targetMuscles: miplanIntake.targetMuscles,
        }),
      },
      limits,
    ),
  );
  const [plannedBy] = useState(() => drafted.peek()?.plannedBy ?? planSignature(normalizeAnswers(begun)));
  const [draft, setDraft] = useState<Pick<Draft, 'answers' | 'rounds' | 'stop'>>(() => {
    const left = drafted.peek();
    // Who has said at the first start that they don't want to fast isn't asked about it again.
    const unwanted: Draft['rounds'] = profile?.firstAnswers?.fasting === 'no' ? { fasting: 'skipped' } : {};
    if (!left) return { answers: begun, rounds: isChange ? roundsOf(specs, begun) : unwanted };
    return left.begun ? { ...left, answers: resumedAnswers(left.answers, left.begun, begun) } : left;
  });
  return {
    ...draft,
    isChange,
    keep(next: typeof draft): void {
      setDraft(next);
      void drafted.set({ ...next, begun, plannedBy });
    },
    finish(answers: QuestionnaireAnswers, only: { isFastingOnly?: boolean; tellsOnly?: boolean } = {}): void {
      const intake = normalizeAnswers(answers);
      void finishIntake(app, intake, {
        isChanged: planSignature(intake) !== plannedBy,
        ...only,
        // The draft goes when the answers are on the device.
        onKept: () => void vault.save().then((isSaved) => isSaved && drafted.set(null)),
      });
    },
  };
}

/** `asked` is set if the user wants to change a single group of questions. */
function Rounds({ asked, tellsOnly = false }: { asked?: Round; tellsOnly?: boolean }) {
  const app = useAppNow();
  const leave = useWayBack() ?? goBack;
  const [specs] = useState(() => buildIntakeSpecs(asked, tellsOnly));
  const { answers, rounds, stop, isChange, keep, finish } = useRounds(specs);
  const [open, setOpen] = useState<Round | null>(asked ?? null);
  const lit = useMemo(() => ROUNDS.filter((round) => rounds[round] === 'done'), [rounds]);
  const left = ROUNDS.filter((round) => !rounds[round]);
  const next = left[0];

  /** Health, allergies and injuries count from the tick on: the rest of the questions may be left for later. */
  const heed = (all: QuestionnaireAnswers) => heedHealth(app, normalizeAnswers(all));

  function end(round: Round, how: 'done' | 'skipped', all: QuestionnaireAnswers): void {
    // Who has only told of their health is still asked about fasting with the rest of the plan.
    const over = tellsOnly && !isChange ? rounds : { ...rounds, [round]: how };
    const isAsked = round === asked;
    if (isChange ? isAsked && how === 'done' : ROUNDS.every((one) => over[one])) {
      finish(all, { isFastingOnly: isAsked && round === 'fasting' && isChange, tellsOnly });
      if (tellsOnly) leave();
      else navigate('MiPlanTab');
      return;
    }
    keep({ answers: all, rounds: over });
    heed(all);
    if (round === 'fasting' && how === 'done' && !isChange)
      planFastingOf(app, normalizeAnswers(all), tellsOnly);
    if (isAsked) leave();
    else setOpen(null);
  }

  const askToSkip = (round: Round) =>
    showOptionSheet({
      title: t('miplan.intake.skipBlock'),
      message: t('miplan.intake.skipText'),
      icon: 'play-skip-forward-outline',
      options: [
        {
          label: t('common.skip'),
          icon: 'play-skip-forward-outline',
          tone: 'primary',
          onPress: () => end(round, 'skipped', answers),
        },
      ],
      cancelLabel: t('common.cancel'),
    });

  const hills = useMemo(() => {
    const stateOf = (round: Round): HillState => {
      if (rounds[round] === 'done') return { isLit: true, note: inALine(round, answers) };
      const count = nextSteps(specs[round], answers).length;
      return {
        isLit: false,
        note:
          rounds[round] === 'skipped'
            ? t('miplan.intake.later')
            : t('miplan.intake.length', { questions: count, count: Math.ceil(count / 7) }),
      };
    };
    return Object.fromEntries(ROUNDS.map((round) => [round, stateOf(round)])) as Record<Round, HillState>;
  }, [rounds, answers, specs]);

  if (open) {
    const isAnswered = rounds[open] === 'done';
    return (
      <RoundQuestions
        key={open}
        round={open}
        lit={lit}
        isAlone={open === asked}
        spec={specs[open]}
        initial={answers}
        startAt={isAnswered ? undefined : specs[open].steps.find(({ id }) => placeOf(open, id) === stop)?.id}
        onAnswers={(all, at) => {
          keep({ answers: all, rounds, stop: at && placeOf(open, at) });
          heed(all);
        }}
        onDone={(all) => end(open, 'done', all)}
        onLeave={() => {
          if (open === asked) leave();
          else setOpen(null);
        }}
        wayOut={
          isAnswered
            ? { title: t('common.done'), onPress: () => setOpen(null) }
            : {
                title: t('common.skip'),
                label: t('miplan.intake.skipBlock'),
                onPress: () => askToSkip(open),
              }
        }
      />
    );
  }

  const land = { hills, next, onOpen: setOpen, onBack: leave };
  if (!next) {
    return (
      <FourHills
        {...land}
        title={t('miplan.intake.changeTitle')}
        text={t('miplan.intake.changeText')}
        action={t('miplan.intake.keepAnswers')}
        onNext={() => {
          finish(answers);
          navigate('MiPlanTab');
        }}
      />
    );
  }
  // Fasting alone is also skipped by itself, for who doesn't want to fast.
  const isStart = ROUNDS.every(
    (round) => !rounds[round] || (round === 'fasting' && rounds[round] === 'skipped'),
  );
  const named = left.map((round) => t(`miplan.intake.the.${round}`));
  return (
    <FourHills
      {...land}
      title={t(TITLES[isStart ? 0 : ROUNDS.length - left.length]!)}
      text={
        isStart
          ? t(hasAI() ? 'miplan.intake.begin' : 'miplan.intake.beginAlone')
          : t('miplan.intake.left', { count: left.length, rounds: listed(named) })
      }
      action={t(isStart ? 'miplan.intake.start' : 'miplan.intake.goOn', { round: named[0] })}
      onNext={() => setOpen(next)}
    />
  );
}
