/*
 * Turns answers about money, a free weekend, a low moment or a new record book into plans made of
 * deeds. Each blueprint pairs its questions with a generate function that reads the answers by the
 * same ids, so an id has to change in both places. Parts that don't apply are spread in as empty
 * arrays, which keeps the order of the path equal to the order in the code. Only recover looks
 * beyond the answers: it reads the exercise plan from the context and waits for what is known of
 * the user's health.
 */
import { addDays, dayKey, parseDay, weekdayKey } from '#/core/days';
import { readNumber, round } from '#/core/read';
import { fmtMoney } from '#/i18n/money';
import { pick } from '#/i18n/pick';
import { t, tx } from '#/i18n/t';
import { usualName } from '#/rules/money/category';
import { limitsOf } from '#/rules/profile/safety';
import { isWorkoutDone } from '#/rules/training/day';
import { toldOfHealth } from '#/services/ai/storedPerson';
import { deed, inDays, nextEvening, type PathStep, type ProcessBlueprint, picked, word } from './blueprint';
import { choices, question } from './questions';

// Processes that need neither AI nor network.

const PRIORITIES = {
  groceries: 'comida',
  rent: 'hogar',
  transport: 'transporte',
  leisure: 'ocio',
  savings: 'ahorro',
};

/**
 * The savings share comes off the income first, and what is left is split evenly among the chosen
 * priorities. An income of 2000 with 10 % saved and two priorities gives 1800 to spend, a limit of
 * 900 for each and a savings goal of 200.
 */
export const budget = (currency: string): ProcessBlueprint => ({
  id: 'budget',
  title: t('process.bp.budget.title'),
  modules: ['Budget', 'Goals'],
  steps: [
    question('budget', 'income', 'number', { min: 0, suffix: currency, optional: true }),
    question('budget', 'priorities', 'multi', {
      options: Object.entries(PRIORITIES).map(([value, key]) => ({ value, label: usualName(key) })),
    }),
    question('budget', 'savePct', 'number', {
      presets: [0, 5, 10, 15, 20],
      defaultValue: 10,
      min: 0,
      max: 100,
      suffix: '%',
    }),
    question('budget', 'goal', 'text', { optional: true, isShort: true }),
  ],
  async generate(answers) {
    // A missing, unreadable or negative income becomes 0. Then the budget, the limits and the
    // savings goal all drop out, and only the user's own goal can remain in the path.
    const income = Math.max(0, readNumber(answers.income) ?? 0);
    const savePct = readNumber(answers.savePct) ?? 10;
    // Only the table's own keys pass. An unknown value would otherwise give an undefined category,
    // and a name such as "toString" would find something inherited.
    const priorities = picked(answers.priorities).filter((value) => Object.hasOwn(PRIORITIES, value));
    const keys = priorities.map((value) => PRIORITIES[value as keyof typeof PRIORITIES]);
    const goal = word(answers.goal);
    const money = (amount: number) => fmtMoney(amount, currency);
    // A share above 100 would make this negative; it stops at 0, and the limits are then left out.
    const spendable = Math.max(0, income * (1 - savePct / 100));
    // The check on the length avoids a division by zero when no priority was chosen.
    const limit = keys.length ? round(spendable / keys.length) : 0;
    const saving = round((income * savePct) / 100);
    // The savings goal and the user's own goal share this deadline, thirty days from today.
    const deadline = addDays(dayKey(), 30);
    const path: PathStep[] = [
      ...(income > 0 ? [deed('money.setBudget', { income })] : []),
      ...(limit > 0 ? keys.map((category) => deed('budget.setLimit', { category, limit })) : []),
      ...(saving > 0
        ? [deed('goals.add', { title: t('process.bp.budget.saveGoal', { amount: money(saving) }), deadline })]
        : []),
      ...(goal ? [deed('goals.add', { title: goal, deadline })] : []),
    ];
    return {
      title: t('process.bp.budget.plan.title'),
      summary: income
        ? t('process.bp.budget.plan.summary', { income: money(income), save: money(saving) })
        : t('process.bp.budget.plan.summaryNoIncome'),
      path,
    };
  },
});

const RITUALS = ['bath', 'walk', 'read', 'journal', 'breathe'] as const;

/** The coming one of these days; today while its morning is still ahead. */
function comingDay(weekday: number): number {
  // Adding 7 keeps the remainder from going negative, since % takes the sign of its left side. On
  // a Thursday (4), Saturday gives (6 - 4 + 7) % 7 = 2 and Sunday (0 - 4 + 7) % 7 = 3.
  const away = (weekday - parseDay(dayKey())!.getDay() + 7) % 7;
  // The weekend event is set for 10:00, so from that hour on the same weekday means next week: at
  // 09:59 the result is 0, at 10:00 it is 7. Change both hours together.
  return away === 0 && new Date().getHours() >= 10 ? 7 : away;
}

/**
 * The vibe picks the summary and, for a session that starts at once, the breathing protocol. The
 * day decides the event's date and whether such a session is possible at all.
 */
export const weekend = (): ProcessBlueprint => ({
  id: 'weekend',
  title: t('process.bp.weekend.title'),
  modules: ['SelfCare', 'Journal', 'Agenda'],
  steps: [
    question('weekend', 'vibe', 'single', {
      options: choices('weekend.vibe', ['calm', 'cozy', 'active']),
      defaultValue: 'calm',
    }),
    question('weekend', 'rituals', 'multi', {
      options: choices('weekend.ritual', RITUALS),
      optional: true,
    }),
    question('weekend', 'when', 'single', {
      options: choices('weekend.when', ['sat', 'sun']),
      defaultValue: 'sat',
    }),
  ],
  async generate(answers) {
    const isCalm = word(answers.vibe, 'calm') === 'calm';
    const wanted = picked(answers.rituals);
    // Without a choice the plan still offers one ritual, breathing.
    const rituals = wanted.length ? wanted : ['breathe'];
    // These are the numbers of getDay, 0 for Sunday and 6 for Saturday. Any answer but "sun"
    // counts as Saturday.
    const daysAway = comingDay(word(answers.when, 'sat') === 'sun' ? 0 : 6);
    return {
      title: t('process.bp.weekend.plan.title'),
      summary: tx(`process.bp.weekend.vibe.${word(answers.vibe, 'calm')}`),
      path: [
        ...rituals.map((ritual) =>
          // The breathing tool opens its screen at once. For another day the exercise is added as a step of self-care.
          ritual === 'breathe' && daysAway === 0
            ? deed('breathing.startSession', { protocol: isCalm ? 'calm' : 'box', minutes: 5 })
            : deed('selfcare.add', { name: tx(`process.bp.weekend.ritual.${ritual}`), routine: 'weekend' }),
        ),
        deed('agenda.addEvent', {
          title: t('process.bp.weekend.event'),
          date: inDays(daysAway, '10:00'),
          category: 'other',
        }),
      ],
    };
  },
});

/**
 * Feelings not listed here are logged with a score of 2, so "drained" and "stressed" share it.
 */
const SCORES: Record<string, number> = { sad: 1 };
/**
 * "none" is left out on purpose of the lookup: it finds no entry, and no workout is added. The
 * fields are spread straight into the deed's parameters, so their names matter.
 */
const MOVES: Record<string, { type: string; duration: number }> = {
  little: { type: 'cardio', duration: 15 },
  some: { type: 'home', duration: 25 },
};

export const recover = (): ProcessBlueprint => ({
  id: 'recover',
  title: t('process.bp.recover.title'),
  modules: ['Mood', 'ExerciseTab', 'Agenda'],
  steps: [
    question('recover', 'feeling', 'single', {
      options: choices('recover.feeling', ['drained', 'stressed', 'sad']),
    }),
    question('recover', 'energy', 'single', {
      options: choices('recover.energy', ['none', 'little', 'some']),
    }),
    question('recover', 'note', 'text', { optional: true }),
  ],
  async generate(answers, { exercise }) {
    const feeling = word(answers.feeling, 'drained');
    const felt = tx(`process.bp.recover.feeling.${feeling}`);
    const note = word(answers.note);
    const today = weekdayKey(dayKey());
    // Another workout for today would take the place of the one that is ticked.
    const isMoved = isWorkoutDone(exercise, today);
    // The order of the checks matters: health is only asked for when today's workout isn't ticked
    // yet. A ticked workout, a need for rest or an energy of "none" each leave this empty, and the
    // plan then holds no exercise.
    const move =
      isMoved || limitsOf(await toldOfHealth()).mustRest ? null : MOVES[word(answers.energy, 'none')];
    // A note goes into both the mood entry and the journal. Without one, the mood entry carries
    // the words for the feeling and the journal gets nothing. The text about rest and the agenda
    // event for ten at night are part of the plan in either case.
    return {
      title: t('process.bp.recover.plan.title'),
      summary: t('process.bp.recover.plan.summary'),
      path: [
        deed('mood.log', { score: SCORES[feeling] ?? 2, note: note || felt }),
        ...(note ? [deed('journal.add', { note })] : []),
        ...(feeling === 'stressed' ? [deed('breathing.startSession', { protocol: 'box', minutes: 4 })] : []),
        ...(move
          ? [
              deed('exercise.adjustDay', {
                day: today,
                focus: t('process.bp.recover.gentle'),
                ...move,
              }),
            ]
          : []),
        {
          title: t('process.bp.recover.step.rest'),
          detail: t('process.bp.recover.step.restDetail'),
          icon: 'moon',
        },
        deed('agenda.addEvent', {
          title: t('process.bp.recover.event'),
          date: nextEvening(22),
          category: 'other',
        }),
      ],
    };
  },
});

export const ledger = (): ProcessBlueprint => ({
  id: 'ledger',
  title: t('process.bp.ledger.title'),
  modules: ['Registros', 'Agenda'],
  steps: [
    question('ledger', 'name', 'text', { isShort: true }),
    question('ledger', 'type', 'single', { options: choices('ledger.type', ['money', 'log']) }),
    question('ledger', 'remind', 'single', { options: choices('ledger.remind', ['weekly', 'never']) }),
  ],
  // Only the answer "weekly" adds an event, seven days ahead at nine; with any other answer the
  // plan is the new record book alone.
  async generate(answers) {
    const name = word(answers.name, pick('Registro', 'Record book'));
    // Anything but "log", a missing answer included, makes a book for money.
    const type = answers.type === 'log' ? 'log' : 'money';
    return {
      title: name,
      summary: t('process.bp.ledger.plan.summary'),
      path: [
        deed('registros.create', { name, type }),
        ...(answers.remind === 'weekly'
          ? [
              deed('agenda.addEvent', {
                title: t('process.bp.ledger.event', { name }),
                date: inDays(7, '09:00'),
                category: 'other',
              }),
            ]
          : []),
      ],
    };
  },
});
