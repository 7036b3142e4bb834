import { djb2 } from '#/core/ids';
import { isRecord, listOr, readMap, readNumber, readText } from '#/core/read';
import { currencyOfRegion } from '#/i18n/countryLines';
import {
  type AgendaEvent,
  type Child,
  normalizeChild,
  normalizeEvent,
  normalizeReminder,
  type Reminder,
} from '#/rules/agenda/record';
import { type BrainMemory, normalizeMemory, type ProcessRun, readProcess } from '#/rules/assistant/record';
import { type Body, readBody } from '#/rules/body/record';
import { type FastingState, readFasting } from '#/rules/fasting/record';
import { readFoodLog } from '#/rules/food/entry';
import type { FoodLog, UserFood, WaterLog } from '#/rules/food/record';
import { normalizeUserFood } from '#/rules/food/userFood';
import { readWaterLog } from '#/rules/food/water';
import { EMPTY_FREE_TIME, type FreeTime, normalizeFreeTime } from '#/rules/freeday/record';
import { readHabit } from '#/rules/habits/habit';
import { type Goal, type Habit, readGoal, type SelfCareStep } from '#/rules/habits/record';
import { readSelfCareStep } from '#/rules/habits/selfCare';
import { readCycle } from '#/rules/health/cycle';
import { readHealthDays, readHealthReading, readSleepNight } from '#/rules/health/day';
import { readHealthEvent } from '#/rules/health/event';
import { readMedication } from '#/rules/health/medicationRecord';
import type {
  CycleState,
  HealthDays,
  HealthEvent,
  HealthReading,
  Medication,
  SleepNight,
} from '#/rules/health/record';
import { emptyAffinity, type HomeAffinity, normAffinity } from '#/rules/home/record';
import { readCleaningTask } from '#/rules/household/chore';
import { readPayment } from '#/rules/household/payments';
import { readServicePro } from '#/rules/household/pro';
import type { CleaningTask, HouseholdPayment, SchoolPayment, ServicePro } from '#/rules/household/record';
import { readSchoolPayment } from '#/rules/household/school';
import { readMealPlan } from '#/rules/meals/eaten';
import { readPantryItem } from '#/rules/meals/pantry';
import { readMealPrep } from '#/rules/meals/prep';
import { readSavedRecipe } from '#/rules/meals/recipe';
import type {
  MealPrepPlan,
  PantryItem,
  SavedRecipe,
  ShoppingItem,
  WeeklyMealPlan,
} from '#/rules/meals/record';
import { readShoppingItem } from '#/rules/meals/shopping';
import {
  type Account,
  type Budget,
  type CoupleBudget,
  type CoupleLedgerEntry,
  type Debt,
  type EconFlows,
  type EventBudget,
  type FinanceGoal,
  type NetWorthSnapshot,
  readAccount,
  readBudget,
  readCoupleBudget,
  readCoupleEntry,
  readDebt,
  readEconFlows,
  readEventBudget,
  readFinanceGoal,
  readInsight,
  readSnapshot,
  readSubscription,
  type StatementInsight,
  type Subscription,
} from '#/rules/money/record';
import { type JournalEntry, type MoodEntry, readJournalEntry, readMoodEntry } from '#/rules/mood/record';
import { normalizeNote } from '#/rules/notes/notes';
import {
  type DocSummary,
  type Note,
  type Recording,
  readDocSummary,
  readRecording,
} from '#/rules/notes/record';
import { type ReadTasks, readReadTasks } from '#/rules/notes/recording';
import {
  type Pet,
  type PetAppointment,
  type PetMedication,
  type PetSymptom,
  readPet,
  readPetAppointment,
  readPetMedication,
  readPetSymptom,
} from '#/rules/pets/record';
import { type MiPlanIntake, readMiPlanIntake, readSavedPlan, type SavedPlan } from '#/rules/plan/record';
import { emptyGraph, readGraph } from '#/rules/profile/graph';
import {
  type LifeGraph,
  type Personalization,
  readPersonalization,
  readProfile,
  readSuggestion,
  readUser,
  readUserBlueprint,
  type Suggestion,
  type User,
  type UserBlueprint,
  type UserProfile,
} from '#/rules/profile/record';
import { type Reader, readRecords, withOwnIds } from '#/rules/readOnce';
import { type RegistroBook, type RideBilling, readRegistro, readRideBilling } from '#/rules/records/record';
import { type ActiveDays, normalizeActiveDays } from '#/rules/today/activeDays';
import {
  type ActivityLogEntry,
  type Insight,
  normalizeHistory,
  type OrchHistory,
  readActivity,
} from '#/rules/today/record';
import { readTimer, readVisionScan, type Timer, type VisionScan } from '#/rules/tools/record';
import { readExercisePlan } from '#/rules/training/day';
import { readTrainingIntake, readWorkoutPlan } from '#/rules/training/plan';
import type {
  TrainingIntake,
  WeeklyExercisePlan,
  WorkoutPlan,
  WorkoutSession,
} from '#/rules/training/record';
import { readWorkoutSession } from '#/rules/training/session';
import { readTrip, type Trip } from '#/rules/travel/record';
import { normalizeVehicle, type Vehicle } from '#/rules/vehicles/record';
import {
  type Assignment,
  type Course,
  type FlashDeck,
  type FocusDay,
  type FocusRun,
  NO_RUN,
  readAssignment,
  readCourse,
  readDeck,
  readFocusDay,
  readFocusRun,
  readProject,
  readTimeBlock,
  type TimeBlock,
  type WorkProject,
} from '#/rules/work/record';
import { STORAGE_KEYS, type StorageName } from '#/storage/keys';

/** Where a collection lies, what it is before anything is stored, and how stored text becomes fit to use. */
export type Collection<T> = {
  name: StorageName;
  initial: T;
  /** Undefined for something that can't be this collection. It is then set aside, not overwritten. */
  read: (stored: unknown) => T | undefined;
  /** Records by their day, each of which can be read by itself. */
  byDay?: boolean;
};

const K = STORAGE_KEYS;

const anyRecord = (value: unknown) => (isRecord(value) ? value : null);

/** The reader for records that need an id: one that was stored without gets the same at every start. */
const withId =
  <T>(read: Reader<T>, prefix: string): Reader<T> =>
  (value, at) => {
    const id = readText(value.id) ?? `${prefix}_${djb2(JSON.stringify(value))}`;
    return read(value.id === id ? value : { ...value, id }, at);
  };

/**
 * A list of records. Entries that aren't records are left out; a record without mistakes stays the same object. A
 * `prefix` begins the ids of those that have none.
 */
const list = <T extends object>(
  name: StorageName,
  read: Reader<T> = anyRecord as Reader<T>,
  prefix?: string,
): Collection<T[]> => {
  const readOne = prefix ? withId(read, prefix) : read;
  return {
    name,
    initial: [],
    read: (stored) => (Array.isArray(stored) ? withOwnIds(readRecords(stored, readOne)) : undefined),
  };
};

const texts = (name: StorageName): Collection<string[]> => ({
  name,
  initial: [],
  read: (stored) =>
    Array.isArray(stored) ? listOr<string>(stored).filter((text) => typeof text === 'string') : undefined,
});

/** One record, or a map by day or name. */
const record = <T extends object>(
  name: StorageName,
  initial: T,
  read: Reader<T> = anyRecord as Reader<T>,
): Collection<T> => ({
  name,
  initial,
  read: (stored) => (isRecord(stored) ? (read(stored) ?? undefined) : undefined),
});

/** A record that is null until it is first made. */
const maybe = <T extends object>(name: StorageName, read?: Reader<T>): Collection<T | null> => ({
  ...record<T>(name, {} as T, read),
  initial: null,
});

/**
 * All that the app state keeps. An area that knows how its records may look in old data gives its reader here:
 * whoever uses the state can then trust the type.
 */
export const COLLECTIONS = {
  // The user and what the app knows of them
  user: record<User>(K.USER, { name: '' }, readUser),
  profile: maybe<UserProfile>(K.PROFILE, readProfile),
  personalization: record<Personalization>(K.PERSONALIZATION, {}, readPersonalization),
  moduleOrder: texts(K.MODULE_ORDER),
  hiddenModules: texts(K.HIDDEN_MODULES),
  activatedModules: texts(K.ACTIVATED_MODULES),
  discoveryState: record<Record<string, number>>(K.DISCOVERY_STATE, {}, (value) =>
    readMap(value, readNumber),
  ),
  userBlueprint: maybe<UserBlueprint>(K.USER_BLUEPRINT, readUserBlueprint),
  miplanIntake: maybe<MiPlanIntake>(K.MIPLAN_INTAKE, readMiPlanIntake),
  trainingIntake: record<TrainingIntake>(K.TRAINING_INTAKE, {}, readTrainingIntake),
  suggestions: list<Suggestion>(K.SUGGESTIONS, readSuggestion),
  graph: record<LifeGraph>(K.GRAPH, emptyGraph(), readGraph),

  // Days and people
  children: list<Child>(K.CHILDREN, normalizeChild, 'child'),
  agenda: list<AgendaEvent>(K.AGENDA, normalizeEvent, 'event'),
  reminders: list<Reminder>(K.REMINDERS, (value) => normalizeReminder(value), 'rem'),
  freeTime: record<FreeTime>(K.FREE_TIME, EMPTY_FREE_TIME, (value) => normalizeFreeTime(value)),
  trips: list<Trip>(K.TRIPS, readTrip, 'trip'),

  // The household
  cleaning: list<CleaningTask>(K.CLEANING, readCleaningTask, 'chore'),
  school: list<SchoolPayment>(K.SCHOOL, readSchoolPayment, 'school'),
  payments: list<HouseholdPayment>(K.PAYMENTS, readPayment),
  vehicles: list<Vehicle>(K.VEHICLES, normalizeVehicle, 'veh'),
  pets: list<Pet>(K.PETS, readPet, 'pet'),
  pros: list<ServicePro>(K.PROFESSIONALS, readServicePro, 'pro'),
  petSymptoms: list<PetSymptom>(K.PET_SYMPTOMS, readPetSymptom, 'symptom'),
  petMeds: list<PetMedication>(K.PET_MEDS, readPetMedication, 'petmed'),
  petAppointments: list<PetAppointment>(K.PET_APPOINTMENTS, readPetAppointment, 'visit'),

  // Eating
  meals: record<WeeklyMealPlan>(K.MEALS, {}, readMealPlan),
  foodLog: { ...record<FoodLog>(K.FOOD_LOG, {}, readFoodLog), byDay: true },
  userFoods: list<UserFood>(K.USER_FOODS, normalizeUserFood, 'food'),
  water: record<WaterLog>(K.WATER, {}, readWaterLog),
  shopping: list<ShoppingItem>(K.SHOPPING, readShoppingItem),
  pantry: list<PantryItem>(K.PANTRY, readPantryItem),
  mealPrep: list<MealPrepPlan>(K.MEALPREP, readMealPrep),
  savedRecipes: list<SavedRecipe>(K.SAVED_RECIPES, readSavedRecipe),

  // Body and health
  exercise: record<WeeklyExercisePlan>(K.EXERCISE, {}, readExercisePlan),
  workoutLog: list<WorkoutSession>(K.WORKOUT_LOG, readWorkoutSession),
  trainingPlan: maybe<WorkoutPlan>(K.TRAINING_PLAN, readWorkoutPlan),
  fasting: record<FastingState>(K.FASTING, readFasting(null), readFasting),
  savedPlans: list<SavedPlan>(K.SAVED_PLANS, readSavedPlan),
  body: record<Body>(K.BODY, readBody(null), readBody),
  habits: list<Habit>(K.HABITS, readHabit),
  goals: list<Goal>(K.GOALS, readGoal),
  selfcare: list<SelfCareStep>(K.SELFCARE, readSelfCareStep),
  healthLive: maybe<HealthReading>(K.HEALTH_LIVE, readHealthReading),
  healthDaily: { ...record<HealthDays>(K.HEALTH_DAILY, {}, readHealthDays), byDay: true },
  healthEvents: list<HealthEvent>(K.HEALTH_EVENTS, readHealthEvent, 'health'),
  sleep: list<SleepNight>(K.SLEEP, readSleepNight),
  meds: list<Medication>(K.MEDS, readMedication, 'med'),
  cycle: record<CycleState>(K.CYCLE, readCycle(null), readCycle),
  mood: list<MoodEntry>(K.MOOD, readMoodEntry),
  journal: list<JournalEntry>(K.JOURNAL, readJournalEntry),

  // Money
  budget: record<Budget>(K.BUDGET, readBudget({ currency: currencyOfRegion() })!, readBudget),
  econFlows: record<EconFlows>(K.ECON_FLOWS, {}, readEconFlows),
  debts: list<Debt>(K.DEBTS, readDebt),
  accounts: list<Account>(K.ACCOUNTS, readAccount),
  financeGoals: list<FinanceGoal>(K.FINANCE_GOALS, readFinanceGoal),
  subscriptions: list<Subscription>(K.SUBSCRIPTIONS, readSubscription),
  netWorthHistory: list<NetWorthSnapshot>(K.NET_WORTH_HISTORY, readSnapshot),
  statementInsights: list<StatementInsight>(K.STATEMENT_INSIGHTS, readInsight),
  coupleLedger: list<CoupleLedgerEntry>(K.COUPLE_LEDGER, readCoupleEntry),
  coupleBudget: record<CoupleBudget>(K.COUPLE_BUDGET, readCoupleBudget({})!, readCoupleBudget),
  events: list<EventBudget>(K.EVENTS, readEventBudget),
  rideBilling: record<Partial<RideBilling>>(K.RIDE_BILLING, {}, readRideBilling),
  registros: list<RegistroBook>(K.REGISTROS, readRegistro),

  // Work and study
  courses: list<Course>(K.COURSES, readCourse),
  assignments: list<Assignment>(K.ASSIGNMENTS, readAssignment),
  flashDecks: list<FlashDeck>(K.FLASH_DECKS, readDeck),
  projects: list<WorkProject>(K.PROJECTS, readProject),
  timeBlocks: list<TimeBlock>(K.TIMEBLOCKS, readTimeBlock),
  focus: list<FocusDay>(K.FOCUS, readFocusDay),
  focusRun: record<FocusRun>(K.FOCUS_RUN, NO_RUN, readFocusRun),

  // Notes and documents
  notes: list<Note>(K.NOTES, (note) => normalizeNote(note), 'note'),
  recordings: list<Recording>(K.RECORDINGS, readRecording, 'rec'),
  readTasks: record<ReadTasks>(K.READ_TASKS, {}, readReadTasks),
  docSummaries: list<DocSummary>(K.DOC_SUMMARIES, readDocSummary),
  visionScans: list<VisionScan>(K.VISION_SCANS, readVisionScan),
  timers: list<Timer>(K.TIMERS, readTimer),

  // What the app has noticed and learned
  insights: list<Insight>(K.INSIGHTS),
  brainMemory: record<BrainMemory>(K.BRAIN_MEMORY, normalizeMemory(null), normalizeMemory),
  processes: list<ProcessRun>(K.PROCESSES, readProcess),
  activityLog: list<ActivityLogEntry>(K.ACTIVITY_LOG, readActivity, 'act'),
  /** Whether the app was open; what was done on them stands in the next list. */
  activeDays: { name: K.ACTIVE_DAYS, initial: [], read: normalizeActiveDays } as Collection<ActiveDays>,
  doneDays: { name: K.DONE_DAYS, initial: [], read: normalizeActiveDays } as Collection<ActiveDays>,
  homeAffinity: record<HomeAffinity>(K.HOME_AFFINITY, emptyAffinity(), normAffinity),
  orchHistory: record<OrchHistory>(K.ORCH_HISTORY, normalizeHistory(null), (value) =>
    normalizeHistory(value),
  ),
} satisfies Record<string, Collection<unknown>>;

export type CollectionName = keyof typeof COLLECTIONS;

export type Collections = {
  [Name in CollectionName]: (typeof COLLECTIONS)[Name] extends Collection<infer T> ? T : never;
};
