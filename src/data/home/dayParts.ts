/** The parts of a day in which different blocks of a page are of use. */
export type DayPart = 'morning' | 'midday' | 'afternoon' | 'evening' | 'night';

type Boosts = Readonly<Partial<Record<DayPart, Readonly<Record<string, number>>>>>;

/** By how much a block moves up at its time of day, counted in recent uses: 1 is worth a tap of today. */
export const DAY_PART_BOOSTS: Readonly<Record<string, Boosts>> = {
  home: {
    morning: { agenda: 0.75, progress: 0.5, hogar: 0.25 },
    midday: { glance: 0.5, agenda: 0.5 },
    afternoon: { rings: 0.5, estudio: 0.25 },
    evening: { progress: 0.75, companion: 0.5 },
    night: { agenda: 0.5, companion: 0.25 },
  },
  bienestar: {
    morning: { 'health-readiness': 1, sleep: 0.75, 'day-score': 0.5, mood: 0.5 },
    midday: { hydration: 0.75, mood: 0.5 },
    afternoon: { hydration: 0.5, breathe: 0.5, 'health-trends': 0.25 },
    evening: { journal: 0.75, selfcare: 0.75, mood: 0.5 },
    night: { sleep: 1, journal: 0.5, breathe: 0.5 },
  },
  economia: {
    morning: { 'upcoming-payments': 0.75, available: 0.5 },
    midday: { 'budget-categories': 0.5 },
    afternoon: { 'budget-categories': 0.25, 'goals-funds': 0.25 },
    evening: { 'economist-analysis': 0.75, 'proactive-recommendations': 0.5 },
    night: { 'subscriptions-audit': 0.25, 'net-worth': 0.25 },
  },
};
