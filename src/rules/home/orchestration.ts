import { dayKey } from '#/core/days';
import { remember } from '#/core/remember';
import type { RouteName } from '#/data/routes';
import { t } from '#/i18n/t';
import { buildBlueprint } from '#/rules/profile/blueprint';
import type { Blueprint, UserBlueprint, UserProfile } from '#/rules/profile/record';
import type { OrchHistory } from '#/rules/today/record';
import { buildMorningBrief } from './brief';
import { type Delight, pickDelight } from './delight';
import { type ActionId, type Choice, pickNextBestActions } from './nextActions';
import { collectSignals, type Signals } from './signals';
import type { HomeState, Outside } from './state';

const laidOut = remember((profile: UserProfile | null): Blueprint => buildBlueprint(profile));

/** The layout that the user's answers have led to; without one, what the profile suggests. */
export const blueprintOf = (stored: UserBlueprint | null, profile: UserProfile | null): Blueprint =>
  stored?.blueprint ?? laidOut(profile);

/** Under this name it is remembered that the user has closed the day in brief. */
export const BRIEF = 'brief';

/** What the line above a proposal would say a second time: what the hour is good for, and how long a streak is. */
const SAID_BY: Partial<Record<Delight['id'], readonly ActionId[]>> = {
  morning: ['planMorning'],
  evening: ['closeDayReflection'],
  streak: ['rescueStreak', 'streakRescue'],
};

/** What the home has to say at this moment. */
export type Orchestration = Choice & {
  signals: Signals;
  delight: Delight | null;
  /** In the morning only, until it is closed. */
  brief: string | null;
};

/** Whether it says that events overlap. What stands below it then doesn't say so again. */
export function saysOverlap({ primary, secondary, brief, signals }: Orchestration): boolean {
  const clause = t('home.brief.overlap', { count: signals.agenda.collisions });
  return (
    [primary, ...secondary].some((action) => action?.id === 'agendaOverlap') ||
    Boolean(brief?.toLowerCase().includes(clause))
  );
}

const EASING: readonly string[] = [
  'lowMoodSoftenDay',
  'easyDayLowMood',
  'sleepToTraining',
] satisfies ActionId[];

/** Whether it offers an easier day. */
export const offersEase = ({ primary, secondary }: Choice): boolean =>
  [primary, ...secondary].some((action) => action !== null && EASING.includes(action.id));

export function buildHomeOrchestration(
  state: HomeState & { userBlueprint: UserBlueprint | null },
  history: OrchHistory,
  options: {
    now: Date;
    weather?: Outside | null;
    canOpen?: (route: RouteName) => boolean;
    /** One of the user's groups meets today: the day isn't clear. */
    isMeeting?: boolean;
  },
): Orchestration {
  const signals = collectSignals(state, options.weather ?? null, options.now);
  const isClosed = history.nba.dismissed.some(({ id, ms }) => id === BRIEF && dayKey(ms) === signals.today);
  const blueprint = blueprintOf(state.userBlueprint, state.profile);
  const { canOpen, isMeeting } = options;
  const { primary, secondary } = pickNextBestActions(signals, blueprint, history.nba, { most: 2, canOpen });
  const brief = isClosed ? null : buildMorningBrief(signals, { proposed: primary?.id, isMeeting });
  const delight = pickDelight(signals, history.delight);
  // In the morning the day in one sentence takes the place of a second proposal.
  const others = brief ? [] : secondary;
  const proposed = [primary, ...others].flatMap((action) => action?.id ?? []);
  return {
    primary,
    secondary: others,
    signals,
    delight: delight && proposed.some((id) => SAID_BY[delight.id]?.includes(id)) ? null : delight,
    brief,
  };
}
