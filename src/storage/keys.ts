/**
 * Under which names the collections of the app state, and a few values that areas share, lie on the device.
 * The names are stored data: they stay as they are, whatever their style.
 */
export const STORAGE_KEYS = {
  USER: 'user',
  AGENDA: 'agenda_events',
  MEALS: 'meals_plan',
  SHOPPING: 'shopping_list',
  SHOPPING_HISTORY: 'shopping_history',
  CLEANING: 'cleaning_tasks',
  RIDE_BILLING: 'ride_billing',
  EXERCISE: 'exercise_plan',
  WORKOUT_LOG: 'workout_log',
  SELFCARE: 'selfcare_routines',
  SCHOOL: 'school_payments',
  CHILDREN: 'children',
  HABITS: 'habits',
  MEALPREP: 'meal_prep',
  WATER: 'water_log',
  MEDS: 'meds',
  MOOD: 'mood_log',
  BUDGET: 'budget',
  ECON_FLOWS: 'econFlows',
  COUPLE_LEDGER: 'coupleLedger',
  COUPLE_GROUP: 'coupleGroup',
  COUPLE_BUDGET: 'coupleBudget',
  SHOPPING_GROUP: 'shoppingGroup',
  DEADLINE_REMINDERS: 'deadlineReminders',
  GOALS: 'goals',
  DAILY_COACH: 'daily_coach',
  SAVED_PLANS: 'saved_plans',
  PROFILE: 'profile',
  GRAPH: 'life_graph',
  FINANCE_GOALS: 'finance_goals',
  BODY: 'body',
  DEBTS: 'debts',
  ACCOUNTS: 'accounts',
  NET_WORTH_HISTORY: 'netWorthHistory',
  PAYMENTS: 'payments_agenda',
  SLEEP: 'sleep',
  SUBSCRIPTIONS: 'subscriptions',
  INSIGHTS: 'insights',
  STATEMENT_INSIGHTS: 'statementInsights',
  JOURNAL: 'journal',
  NOTES: 'notes_module',
  FOCUS: 'focus',
  FOCUS_RUN: 'focusRun',
  TIMERS: 'timers',
  CYCLE: 'cycle',
  PETS: 'pets',
  PROFESSIONALS: 'professionals',
  PET_SYMPTOMS: 'pet_symptoms',
  PET_MEDS: 'pet_meds',
  PET_APPOINTMENTS: 'pet_appointments',
  COURSES: 'courses',
  ASSIGNMENTS: 'assignments',
  FLASH_DECKS: 'flashDecks',
  PROJECTS: 'projects',
  TIMEBLOCKS: 'timeblocks',
  TRIPS: 'trips',
  FREE_TIME: 'freeTime',
  EVENTS: 'events',
  FASTING: 'fasting',
  PANTRY: 'pantry',
  HEALTH_EVENTS: 'health_events',
  HEALTH_LIVE: 'health_live',
  HEALTH_DAILY: 'health_daily',
  HEALTH_SCORE_NUDGE: 'healthScoreNudge',
  DOCUMENTS: 'documents',
  CONTACTS: 'contacts',
  SAVED_RECIPES: 'saved_recipes',
  RECIPE_FROM_PANTRY_CACHE: 'recipe_from_pantry_cache',
  USER_FOODS: 'user_foods',
  PERSONALIZATION: 'personalization',
  MODULE_ORDER: 'module_order',
  HIDDEN_MODULES: 'hidden_modules',
  ACTIVATED_MODULES: 'activated_modules',
  DISCOVERY_STATE: 'discovery_state',
  USER_BLUEPRINT: 'user_blueprint',
  VEHICLES: 'vehicles',
  REGISTROS: 'registros',
  RECORDINGS: 'recordings',
  READ_TASKS: 'read_tasks',
  BRAIN_MEMORY: 'brain_memory',
  PROCESSES: 'processes',
  VISION_SCANS: 'vision_scans',
  SUGGESTIONS: 'suggestions',
  ACTIVITY_LOG: 'activity_log',
  ACTIVE_DAYS: 'active_days',
  DONE_DAYS: 'done_days',
  HOME_AFFINITY: 'home_affinity',
  ORCH_HISTORY: 'orch_history_v1',
  DOC_SUMMARIES: 'doc_summaries',
  REMINDERS: 'reminders_v1',
  FOOD_LOG: 'food_log',
  MIPLAN_INTAKE: 'miplan_intake',
  TRAINING_INTAKE: 'training_intake',
  TRAINING_PLAN: 'training_plan',
} as const;

export type StorageName = (typeof STORAGE_KEYS)[keyof typeof STORAGE_KEYS];

/** Sessions of people who have left this phone, until their pushes are deleted. */
export const FORMER_SESSION = '@gavro:formerSession:';

/** Whether such a person has a copy in the cloud, which would bring them back: "1" or "0". */
export const FORMER_COPY = '@gavro:formerCopy:';

/** The couple's space that was left, for when the user comes back. */
export const LEFT_COUPLE_GROUP = 'coupleLeft';

/** What was last seen of each group, for when there is no connection. */
export const COMMUNITY_SEEN = 'gavro.community.seen.';

/**
 * What belongs to the device and not to its user: how it shows the app, whether it counts, what was migrated on it.
 * Everything else is erased with the user's data.
 */
const OF_THE_DEVICE: ReadonlySet<string> = new Set([
  '@gavro:deviceId',
  '@gavro:updateDismissedCode',
  '@gavro:usageOptOut',
  'gavro.clockPref',
  'gavro.flags',
  'gavro.langPref',
  'gavro.legacyChannelsDeleted.v2',
  'gavro.themePref',
]);

export const isOfDevice = (key: string): boolean =>
  OF_THE_DEVICE.has(key) || key.startsWith(FORMER_SESSION) || key.startsWith(FORMER_COPY);
