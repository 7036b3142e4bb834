import { addDays, dayKey, dayOf } from '#/core/days';
import { facts } from '#/core/text';
import { WEEK_DIETS, WEEK_GOALS } from '#/data/meals/weekWishes';
import { REGISTRO_TEMPLATES } from '#/data/records/templates';
import { PRESETS } from '#/data/tools/timers';
import { inBoth, retelling, type TextPair } from '#/i18n/pick';
import { rangeWords } from '#/i18n/rangeWords';
import { t, tx } from '#/i18n/t';
import { formatDate } from '#/i18n/time';
import { type ChatLine, freshLines, type OfferedDeed } from '#/rules/assistant/chat';
import { seedDisplayName } from '#/rules/habits/seeds';
import { ROUTINES, suggestedSteps } from '#/rules/habits/selfCare';
import { choreNames } from '#/rules/household/chore';
import { paymentToAgendaEvent } from '#/rules/household/payments';
import type { SavedPlan } from '#/rules/plan/record';
import { PLAN_KINDS } from '#/rules/plan/saved';
import { FIRST_WEEK_WORDS } from '#/rules/profile/firstPlan';
import { bookOf } from '#/rules/records/books';
import type { RegistroBook } from '#/rules/records/record';
import { sessionInLanguage, trainingInLanguage, weekInLanguage } from '#/rules/training/inLanguage';
import { dueItems } from '#/rules/vehicles/due';
import { dueName } from '#/rules/vehicles/words';
import { assistantTalk } from '#/services/assistant/talk';
import { listWizards } from '#/services/guides/catalogue';
import { workoutDraft } from '#/services/training/draft';
import type { AppState } from '../running';
import { titleOfVisit, wordsOfVisit } from './pets';

// Names that the app has given and stored as words, since their user may change them. Where nobody has, they are retold.

type Retell = (text: string) => string;

/** The texts of a list, each with its counterpart. */
const pairsOf = (list: () => readonly string[]): TextPair[] => {
  const { es, en } = inBoth(list);
  return es.map((text, at) => ({ es: text, en: en[at] ?? text }));
};

/** Retells one text of each record. A record whose text stays is the same object, and isn't written again. */
const inEach =
  <Key extends string>(key: Key, retell: Retell) =>
  <T extends { [K in Key]?: string }>(records: readonly T[]): T[] =>
    records.map((record) => {
      const text = record[key] && retell(record[key]);
      return text === record[key] ? record : { ...record, [key]: text };
    });

const GOALS = ['lose', 'gain', 'maintain', 'recomp', 'pregnant', 'breastfeeding', 'none'] as const;

/** A week of dishes is called by what was wished for, and tells it again: "Semana vegana · tener más energía". */
function weekWords(): string[] {
  const diets = WEEK_DIETS.map(([diet]) => t(`meals.plan.diet.${diet}`).toLowerCase());
  const goals = WEEK_GOALS.map(([goal]) => t(`meals.plan.goal.${goal}`).toLowerCase());
  const titles = diets.flatMap((diet) => goals.map((goal) => t('meals.plan.planTitle', { diet, goal })));
  return [...diets, ...goals, ...titles];
}

const planWords = () =>
  pairsOf(() => [
    ...weekWords(),
    ...listWizards().map(({ title }) => title),
    ...GOALS.map((goal) => t(`miplan.goals.${goal}`)),
    t('miplan.saved.training'),
    t('miplan.saved.nutrition'),
    t('miplan.saved.fasting'),
    ...[1, 2, 3, 4, 5, 6, 7].map((count) => t('miplan.saved.days', { count })),
    t('miplan.split.fullbody'),
    t('miplan.split.upperlower'),
    t('miplan.split.ppl'),
    t('miplan.meals.week'),
    t('meals.wishes.planTitle'),
    t('habits.set.title'),
    t('habits.set.heading'),
    t('goals.plan.summary'),
    t('goals.plan.habits'),
  ]);

/** Plans that are called by their days: a look back at a week, or at one's mood. */
function dated({ createdAt, meta }: SavedPlan): TextPair[] {
  const until = dayOf(meta.weekUntil);
  return pairsOf(() => [
    t('mood.ai.planTitle', { date: formatDate(dayOf(createdAt)) }),
    ...(until ? [rangeWords(addDays(until, -6), until)] : []),
  ]);
}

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

function planInLanguage(retellWords: Retell) {
  return (plan: SavedPlan): SavedPlan => {
    const retell: Retell = (text) =>
      plan.kind === PLAN_KINDS.EXERCISE ? trainingInLanguage(retellWords(text)) : retellWords(text);
    const retellAll = (text: string) => {
      const told = retell(text);
      return told === text && /\d/.test(text) ? retelling(inFigures(text))(text) : told;
    };
    return {
      ...plan,
      title: retelling(dated(plan))(retell(plan.title)),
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
    };
  };
}

/** A book's name, its categories and what is ticked at each meeting come from a template. */
function bookInLanguage(retell: Retell) {
  const isTold = (text: string) => retell(text) === text;
  return (book: RegistroBook): RegistroBook => {
    const { categories, checklistTemplate } = book;
    if ([book.name, ...categories, ...checklistTemplate].every(isTold)) return book;
    return {
      ...book,
      name: retell(book.name),
      categories: categories.map(retell),
      checklistTemplate: checklistTemplate.map(retell),
      entries: inEach(
        'category',
        retell,
      )(book.entries).map((entry) =>
        entry.checklist ? { ...entry, checklist: inEach('label', retell)(entry.checklist) } : entry,
      ),
    };
  };
}

/** What was given an hour in the agenda is called there as in its own list. */
const plannedWords = (app: AppState): TextPair[] => [
  ...app.cleaning.map(choreNames),
  ...pairsOf(() => [
    ...app.habits.map(seedDisplayName),
    ...app.vehicles.flatMap((vehicle) =>
      dueItems(vehicle, dayKey()).map((due) => facts(dueName(due), vehicle.name)),
    ),
    t('agenda.task.exercise'),
    t('agenda.task.shopping'),
    t('agenda.task.mealprep'),
  ]),
];

/** A card of the assistant may wait for its yes: it says in this language what will be done. */
async function retellCards(app: AppState): Promise<void> {
  const isWaiting = ({ deeds, outcome }: ChatLine) => deeds !== undefined && !outcome;
  if (!freshLines(await assistantTalk.get()).some(isWaiting)) return;
  const executor = (await import('../tools/executor')).buildExecutor(app);
  const retell = (deed: OfferedDeed): OfferedDeed =>
    deed.off ? deed : { ...deed, title: executor.summarize(deed.toolId, deed.params) || deed.title };
  await assistantTalk.set((talk) =>
    talk.map((line) => (isWaiting(line) ? { ...line, deeds: line.deeds?.map(retell) } : line)),
  );
}

/** Puts all of them into the language of now. */
export async function retellRecords(app: AppState): Promise<void> {
  app.setExercise(weekInLanguage);
  app.setWorkoutLog((log) => log.map(sessionInLanguage));
  await workoutDraft.set((draft) => draft && { ...draft, session: sessionInLanguage(draft.session) });

  const step = retelling(ROUTINES.flatMap((routine) => pairsOf(() => suggestedSteps(routine))));
  app.setSelfcare(inEach('name', step));

  app.setSavedPlans((plans) => plans.map(planInLanguage(retelling([...FIRST_WEEK_WORDS, ...planWords()]))));

  const savings = retelling([
    ...app.trips.flatMap(({ dest }) =>
      pairsOf(() => [t('travel.saving.goalName', { dest }), t('travel.saving.paymentName', { dest })]),
    ),
    ...pairsOf(() => [t('budget.action.emergencyGoal'), t('budget.action.surplusGoal')]),
  ]);
  // The agenda writes a bill's amount, too: "💳 Luz 1.200 €" is one euro and twenty cents to who reads English.
  const bills = new Map(app.payments.map((payment) => [payment.id, payment]));
  const visits = retelling(
    app.petAppointments.flatMap((visit) =>
      pairsOf(() => [titleOfVisit(app, visit), wordsOfVisit(visit).notes]),
    ),
  );
  const planned = retelling(plannedWords(app));
  app.setAgenda((agenda) =>
    inEach(
      'notes',
      visits,
    )(inEach('title', visits)(agenda)).map((event) => {
      const { paymentId, titleEs: es, titleEn: en } = event;
      const bill = bills.get(paymentId ?? '');
      const isOwn = bill && event.title.startsWith(`💳 ${bill.name}`);
      const title =
        (isOwn && paymentToAgendaEvent({ ...bill, name: savings(bill.name) })?.title) ||
        (es && en && retelling([{ es, en }])(event.title)) ||
        planned(event.title);
      return title === event.title ? event : { ...event, title };
    }),
  );
  app.setFinanceGoals(inEach('title', savings));
  app.setPayments(inEach('name', savings));

  const work = retelling(pairsOf(() => [t('work.title')]));
  app.setProjects(inEach('name', work));
  app.setTimeBlocks(inEach('label', work));

  const asked = retelling(
    pairsOf(() => [t('wellness.remind.sleep'), t('wellness.remind.habits'), t('wellness.remind.journal')]),
  );
  app.setReminders(inEach('title', asked));

  const timer = retelling(
    pairsOf(() => [...PRESETS.map(({ id }) => tx(`timers.preset.${id}`)), t('timers.form.own')]),
  );
  app.setTimers(inEach('label', timer));

  const ofBooks = retelling(
    REGISTRO_TEMPLATES.flatMap((template) =>
      pairsOf(() => {
        const {
          name,
          categories = [],
          checklistTemplate = [],
        } = bookOf(template, tx(`registros.tpl.${template.id}.name`));
        return [name, ...categories, ...checklistTemplate];
      }),
    ),
  );
  app.setRegistros((books) => books.map(bookInLanguage(ofBooks)));
  await retellCards(app);
}
