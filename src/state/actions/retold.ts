import { inBoth, retelling, type TextPair } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { ROUTINES, suggestedSteps } from '#/rules/habits/selfCare';
import type { SavedPlan } from '#/rules/plan/record';
import { FIRST_WEEK_WORDS } from '#/rules/profile/firstPlan';
import { sessionInLanguage, weekInLanguage } from '#/rules/training/inLanguage';
import { workoutDraft } from '#/services/training/draft';
import type { Live } from '../store';

// Names that the app has given and stored as words, since their user may change them. Where nobody has, they are retold.

/** The texts of a list, each with its counterpart. */
const pairsOf = (list: () => readonly string[]): TextPair[] => {
  const { es, en } = inBoth(list);
  return es.map((text, at) => ({ es: text, en: en[at] ?? text }));
};

const GOALS = ['lose', 'gain', 'maintain', 'recomp', 'pregnant', 'breastfeeding', 'none'] as const;

const planWords = () =>
  pairsOf(() => [
    ...GOALS.map((goal) => t(`miplan.goals.${goal}`)),
    t('miplan.saved.training'),
    t('miplan.saved.nutrition'),
    t('miplan.saved.fasting'),
    ...[1, 2, 3, 4, 5, 6, 7].map((count) => t('miplan.saved.days', { count })),
  ]);

/** The energy and the nutrients of a plan: "2.000 kcal al día". */
function inFigures(text: string): TextPair[] {
  const [first = 0, carbs = 0, fat = 0] = (text.match(/\d[\d.,]*/g) ?? []).map((figure) =>
    Number(figure.replace(/[.,]/g, '')),
  );
  return pairsOf(() => [
    t('miplan.saved.energy', { kcal: first }),
    t('miplan.saved.grams', { protein: first, carbs, fat }),
  ]);
}

function planInLanguage(retell: (text: string) => string) {
  const retellAll = (text: string) => {
    const told = retell(text);
    return told === text && /\d/.test(text) ? retelling(inFigures(text))(text) : told;
  };
  return (plan: SavedPlan): SavedPlan => ({
    ...plan,
    title: retell(plan.title),
    meta: Object.fromEntries(
      Object.entries(plan.meta).map(([key, value]) => [
        key,
        typeof value === 'string' ? retell(value) : value,
      ]),
    ),
    sections: plan.sections.map(({ heading, items }) => ({
      heading: retell(heading),
      items: items.map(retellAll),
    })),
    steps: plan.steps.map((step) => ({ ...step, task: retell(step.task) })),
  });
}

/** Puts all of them into the language of now. */
export async function retellRecords(app: Live): Promise<void> {
  app.setExercise(weekInLanguage);
  app.setWorkoutLog((log) => log.map(sessionInLanguage));
  await workoutDraft.set((draft) => draft && { ...draft, session: sessionInLanguage(draft.session) });

  const step = retelling(ROUTINES.flatMap((routine) => pairsOf(() => suggestedSteps(routine))));
  app.setSelfcare((steps) => steps.map((one) => ({ ...one, name: step(one.name) })));

  app.setSavedPlans((plans) => plans.map(planInLanguage(retelling([...FIRST_WEEK_WORDS, ...planWords()]))));

  const ofTrips = retelling(
    app.trips.flatMap(({ dest }) =>
      pairsOf(() => [t('travel.saving.goalName', { dest }), t('travel.saving.paymentName', { dest })]),
    ),
  );
  app.setFinanceGoals((goals) => goals.map((goal) => ({ ...goal, title: ofTrips(goal.title) })));
  app.setPayments((payments) => payments.map((payment) => ({ ...payment, name: ofTrips(payment.name) })));

  const work = retelling(pairsOf(() => [t('work.title')]));
  app.setProjects((projects) => projects.map((project) => ({ ...project, name: work(project.name) })));
  app.setTimeBlocks((blocks) => blocks.map((block) => ({ ...block, label: work(block.label) })));
}
