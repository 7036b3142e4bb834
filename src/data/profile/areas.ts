import type { RouteName } from '#/data/routes';

export type InterestArea = {
  key: string;
  /** The module that serves the area. */
  route: RouteName;
  icon: string;
  labelKey: string;
  domains: readonly string[];
};

const area = (
  key: string,
  route: RouteName,
  icon: string,
  labelKey: string,
  domains: string,
): InterestArea => ({ key, route, icon, labelKey, domains: domains.split(' ') });

/** The parts of life a person can say they care about. */
export const AREA_CATALOG: readonly InterestArea[] = [
  area('nutrition', 'ComidasTab', 'restaurant', 'nav.meals', 'nutrition health'),
  area('fitness', 'Exercise', 'barbell', 'more.modules.exercise.title', 'fitness health'),
  area('fasting', 'Fasting', 'time', 'fasting.title', 'nutrition health'),
  area('water', 'Water', 'water', 'more.wellness.water.title', 'health'),
  area('habits', 'Habits', 'repeat', 'more.wellness.habits.title', 'productivity mind'),
  area('budget', 'Budget', 'wallet', 'more.homeMoney.budget.title', 'finance'),
  area('cobros', 'RideBilling', 'receipt', 'rides.title', 'finance'),
  area('mood', 'Mood', 'happy', 'more.wellness.mood.title', 'mind'),
  area('sleep', 'Sleep', 'moon', 'sleep.card.title', 'health mind'),
  area('journal', 'Journal', 'book', 'journal.card.title', 'mind'),
  area('pets', 'Pets', 'paw', 'pets.title', 'home'),
  area('study', 'University', 'school', 'study.title', 'study productivity'),
  area('work', 'Work', 'briefcase', 'work.title', 'productivity'),
  area('travel', 'Travel', 'airplane', 'travel.title', 'home'),
  area('cycle', 'Cycle', 'flower', 'cycle.card.title', 'health'),
  area('health', 'Health', 'fitness', 'health.title', 'health'),
  area('mindfulness', 'Breathing', 'leaf', 'breathing.title', 'mind'),
  area('nearby', 'Nearby', 'location', 'nearby.title', 'home'),
  area('vehicles', 'Vehicles', 'car-sport', 'vehicles.title', 'home finance'),
  area('voicenotes', 'Recorder', 'mic', 'recorder.title', 'productivity work'),
];

/** What someone who named nothing is taken to care about, where something must come first. */
export const DEFAULT_AREAS: readonly string[] = ['nutrition', 'fitness', 'habits', 'budget'];
