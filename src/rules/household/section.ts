/*
 * Describes the home section as data: two warnings, five panels and the intake questions whose
 * answers tune them. Most entries are functions that read a shared context of state and answers,
 * so no text or rank is worked out until they are called. Dates reach the panels as daysLeft,
 * which nearness turns into a rank and daysUntil into a figure with its word, while boost adds
 * weight for areas named in the answers.
 */
import { withinSentence } from '#/core/text';
import { fmtMoney } from '#/i18n/money';
import { t } from '#/i18n/t';
import type { SectionConfig } from '#/rules/profile/section';
import type { QuestionnaireAnswers, QuestionnaireSpec } from '#/rules/questionnaire/engine';
import { defineSectionIntake } from '#/rules/questionnaire/section';
import { choreName } from './chore';
import type { HogarState } from './hogar';

/**
 * These names are also the values of the focus options, which is how boost finds them in the
 * answers.
 */
type Area = 'cleaning' | 'vehicles' | 'pets' | 'school';
export type HogarIntakeAnswers = {
  homeType?: 'apartment' | 'house' | 'shared' | 'other' | null;
  hasPets?: 'yes' | 'no' | null;
  hasVehicles?: 'yes' | 'no' | null;
  focus?: Area[];
};

type Context = { state: HogarState; answers: HogarIntakeAnswers };

/** What the user wants to keep on top of goes up. */
const FOCUS_BOOST = 10;
const boost = ({ answers }: Context, area: Area) => (answers.focus?.includes(area) ? FOCUS_BOOST : 0);

/** The nearer its day, the further up: late, within so many days, later. Of two that are equally near, the nearer. */
function nearness(daysLeft: number, late: number, soonDays: number): number {
  if (daysLeft <= 0) return late;
  // The two bands stay apart: with soonDays at 3, two days give 73.98 and five give 59.95. The cap
  // at 99 days keeps the lowest value at 59.01, above the 54 or less that an area without a date
  // gets before any boost.
  return (daysLeft <= soonDays ? 74 : 60) - Math.min(daysLeft, 99) / 100;
}

/** The number of days beside an area, and the word after it. */
const daysUntil = (next: { daysLeft: number } | null) => {
  if (!next) return {};
  // From the due day on there is only a word and no figure; zero is today and below zero is late.
  if (next.daysLeft <= 0) return { unit: t(next.daysLeft < 0 ? 'household.late' : 'household.dayShort') };
  return { figure: String(next.daysLeft), unit: t('household.days', { count: next.daysLeft }) };
};

/** The home section: what is late or due today, and its areas, the nearest date first. */
export const HOGAR_SECTION_CONFIG: SectionConfig<HogarState, HogarIntakeAnswers> = {
  expandedPanels: 0,
  hero: [
    {
      id: 'hogar-school',
      // The text and tone below assert that nextPayment exists, so they may only be called once
      // this has held.
      when: ({ state }) => state.nextPayment && state.nextPayment.daysLeft <= 0,
      text: ({ state: { nextPayment } }) =>
        t(nextPayment!.daysLeft < 0 ? 'household.lines.schoolLate' : 'household.lines.schoolToday', {
          name: nextPayment!.title,
        }),
      tone: ({ state }) => (state.nextPayment!.daysLeft < 0 ? 'bad' : 'warn'),
      urgency: 88,
      icon: 'school-outline',
      cta: { route: 'SchoolPayments' },
    },
    {
      id: 'hogar-vehicle',
      when: ({ state }) => state.nextVehicle && state.nextVehicle.daysLeft <= 0,
      text: ({ state: { nextVehicle } }) =>
        t(nextVehicle!.daysLeft < 0 ? 'household.lines.vehicleLate' : 'household.lines.vehicleToday', {
          name: nextVehicle!.title,
        }),
      tone: ({ state }) => (state.nextVehicle!.daysLeft < 0 ? 'bad' : 'warn'),
      urgency: 87,
      icon: 'car-sport-outline',
      cta: { route: 'Vehicles' },
    },
  ],
  panels: [
    {
      key: 'cleaning',
      title: () => t('household.areas.cleaning'),
      icon: 'brush',
      relevance: 100,
      note: ({ state: { todayTask, nextTask, tasksTotal } }) => {
        // nextTask wins over todayTask, and the sentence chosen below depends on the same choice.
        // With neither, tasksTotal tells a list with nothing left from one without chores.
        const chore = nextTask ?? todayTask;
        if (!chore) return t(tasksTotal ? 'cleaning.allDone' : 'household.noChores');
        const name = withinSentence(choreName(chore));
        return t(nextTask ? 'household.nextChore' : 'household.lastChore', { chore: name });
      },
      // With 3 of 8 chores done this gives "3", and the summary below is worded with 8; an empty
      // list leaves both blank.
      figure: ({ state: { tasksTotal, tasksDone } }) => (tasksTotal ? String(tasksDone) : ''),
      summary: ({ state: { tasksTotal } }) => (tasksTotal ? t('household.of', { count: tasksTotal }) : ''),
      cta: { route: 'Cleaning' },
    },
    {
      key: 'school',
      title: () => t('household.areas.school'),
      icon: 'school',
      relevance: (context) => {
        const { nextPayment, school } = context.state;
        // A payment in 2 days gives 73.98, or 83.98 if the user chose school. Even a late one that
        // is boosted ends at 98, under the fixed 100 of cleaning.
        const base = nextPayment ? nearness(nextPayment.daysLeft, 88, 3) : school.pendingCount ? 54 : 42;
        return base + boost(context, 'school');
      },
      note: ({ state: { nextPayment, school } }) => {
        if (nextPayment)
          return [nextPayment.title, fmtMoney(nextPayment.amount, nextPayment.currency)].join(', ');
        return school.pendingCount
          ? t('household.someSchool', { count: school.pendingCount })
          : t('household.calmSchool');
      },
      figure: ({ state }) => daysUntil(state.nextPayment).figure,
      summary: ({ state }) => daysUntil(state.nextPayment).unit,
      cta: { route: 'SchoolPayments' },
    },
    {
      key: 'pets',
      // Only a plain "no" with no pet on record hides the panel: an unanswered question shows it,
      // and a pet outweighs the answer.
      when: ({ state, answers }) => state.pets > 0 || answers.hasPets !== 'no',
      title: () => t('household.areas.pets'),
      icon: 'paw',
      relevance: (context) => {
        const { nextPetCare, pets } = context.state;
        return (
          (nextPetCare ? nearness(nextPetCare.daysLeft, 86, 7) : pets ? 54 : 44) + boost(context, 'pets')
        );
      },
      note: ({ state: { nextPetCare, pets } }) =>
        nextPetCare?.title ?? t(pets ? 'household.calmPets' : 'household.noPets'),
      figure: ({ state }) => daysUntil(state.nextPetCare).figure,
      summary: ({ state }) => daysUntil(state.nextPetCare).unit,
      cta: { route: 'Pets' },
    },
    {
      key: 'vehicles',
      when: ({ state, answers }) => state.vehicles > 0 || answers.hasVehicles !== 'no',
      title: () => t('household.areas.vehicles'),
      icon: 'car-sport',
      relevance: (context) => {
        const { nextVehicle, vehicles } = context.state;
        // Late school, vehicle and pet dates start from 88, 87 and 86, so late areas with the same
        // boost never tie.
        const base = nextVehicle ? nearness(nextVehicle.daysLeft, 87, 7) : vehicles ? 52 : 43;
        return base + boost(context, 'vehicles');
      },
      note: ({ state: { nextVehicle, vehicles } }) =>
        nextVehicle?.title ?? t(vehicles ? 'household.calmVehicles' : 'household.noVehicles'),
      figure: ({ state }) => daysUntil(state.nextVehicle).figure,
      summary: ({ state }) => daysUntil(state.nextVehicle).unit,
      cta: { route: 'Vehicles' },
    },
    {
      key: 'services',
      title: () => t('household.areas.services'),
      icon: 'construct',
      relevance: 10,
      note: () => t('household.services'),
      cta: { route: 'Services' },
    },
  ],
};

/**
 * The keys do several jobs: they are question ids, option values, answer fields and parts of the
 * translation keys, so a renamed key has to change in all these places. Their order is the order
 * of the questions and options.
 */
const QUESTIONS = {
  homeType: {
    apartment: 'business-outline',
    house: 'home-outline',
    shared: 'people-outline',
    other: 'ellipsis-horizontal-outline',
  },
  hasPets: { yes: 'paw-outline', no: 'close-circle-outline' },
  hasVehicles: { yes: 'car-sport-outline', no: 'close-circle-outline' },
  focus: {
    cleaning: 'brush-outline',
    vehicles: 'car-sport-outline',
    pets: 'paw-outline',
    school: 'school-outline',
  },
} as const;

/** The questions that tune the home section to its user. All of them can be skipped. */
export const buildHogarIntakeSpec = (): QuestionnaireSpec =>
  defineSectionIntake(
    'hogar',
    Object.entries(QUESTIONS).map(([id, options]) => {
      // The key is put together at run time, so the cast borrows one known key to satisfy the type
      // of t; the type check can't notice a missing text.
      const say = (part: string) => t(`household.intake.${id}.${part}` as 'household.intake.focus.q');
      return {
        id,
        type: id === 'focus' ? 'multi' : 'single',
        ...(id === 'focus' && { max: 4 }),
        optional: true,
        q: say('q'),
        help: say('help'),
        options: Object.entries(options).map(([value, icon]) => ({ value, icon, label: say(value) })),
      };
    }),
    { title: t('household.title') },
  );

/** The modules that the answers ask for, where they are optional. */
export const modulesWanted = ({ hasPets, hasVehicles }: QuestionnaireAnswers): ('Pets' | 'Vehicles')[] => [
  ...(hasPets === 'yes' ? (['Pets'] as const) : []),
  ...(hasVehicles === 'yes' ? (['Vehicles'] as const) : []),
];
