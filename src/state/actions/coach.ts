import { dayKey } from '#/core/days';
import { readText } from '#/core/read';
import { getLang } from '#/i18n/language';
import { pick } from '#/i18n/pick';
import { resolveTempUnit } from '#/i18n/temperature';
import { buildCoachContext } from '#/rules/coach/context';
import { coachContextLine, firstNameOf } from '#/rules/coach/contextLine';
import { memorySummary, sessionInsights } from '#/rules/coach/learned';
import type { AgendaMove } from '#/rules/coach/move';
import { type CoachJournalEntry, type CoachSessionRecord, withDay } from '#/rules/coach/record';
import { type CrisisLevel, detectCrisisRiskSync } from '#/rules/mood/crisis';
import { moodOn, recentMoods } from '#/rules/mood/day';
import type { ReflectionFacts } from '#/services/ai/prompts/reflection';
import type { SessionContext } from '#/services/ai/prompts/session';
import {
  appendCoachEntry,
  dailyCoach,
  getCoachJournal,
  getTodayMessage,
  saveTodayMessage,
} from '#/services/coach/dailyCoach';
import type { AppState } from '../running';
import { changeEvent } from './agenda';

/** What the coach knows of this moment. */
export async function coachContext(app: AppState): Promise<SessionContext> {
  const journal = await getCoachJournal();
  const { name: _, ...figures } = buildCoachContext(app);
  const isCalm = (text: unknown) => detectCrisisRiskSync(text).level === 'none';
  const insights = app
    .topInsights(3)
    .map(({ text }) => text)
    .filter(isCalm);
  return {
    profile: app.profile,
    pack: { ...figures, insights, dailyTargets: app.dailyTargets, eatenToday: app.todayFoodTotals },
    line: coachContextLine(app, journal),
    memory: memorySummary(journal),
  };
}

type Turn = {
  /** What the user says in it. Looked at before anything leaves the device. */
  said?: string;
  /** Asks for the coach's answer. */
  ask: (context: SessionContext) => Promise<string>;
  /** As what the answer is kept. */
  kind: CoachJournalEntry['kind'];
  /** What the exchange was about, where there is something to learn from it. */
  about?: string;
  /** Whether it is still wanted: the answer to a screen that was left is nobody's. */
  isWanted?: () => boolean;
};

/** What came of it. "worrying": somebody may need help, and neither line is kept or sent on. */
export type TurnEnd = { text: string } | { worrying: Exclude<CrisisLevel, 'none'> } | null;

/**
 * One turn of the coach: look at what was said, ask, look at the answer, keep both, learn. A failure of the connection
 * is thrown, and then nothing is kept.
 */
export async function coachTurn(
  app: AppState,
  { said = '', ask, kind, about, isWanted = () => true }: Turn,
): Promise<TurnEnd> {
  const { level } = detectCrisisRiskSync(said);
  if (level !== 'none') return { worrying: level };
  const text = (await ask(await coachContext(app))).trim();
  if (!isWanted()) return null;
  if (detectCrisisRiskSync(text).level === 'severe') return { worrying: 'severe' };
  if (!text) return { text };
  if (said.trim()) await appendCoachEntry({ kind: 'chat-user', text: said });
  await appendCoachEntry({ kind, text });
  if (about) learn(app, { kind: about, userText: said, coachText: text });
  return { text };
}

/** As many as are ever asked for, and then some. */
const MOST_INSIGHTS = 100;

function learn(app: AppState, exchange: Parameters<typeof sessionInsights>[0]): void {
  const createdISO = new Date().toISOString();
  const learned = sessionInsights(exchange).map((insight) => ({ ...insight, createdISO }));
  if (!learned.length) return;
  const texts = learned.map(({ text }) => text);
  app.setInsights((known) =>
    [...learned, ...known.filter(({ text }) => !texts.includes(text as string))].slice(0, MOST_INSIGHTS),
  );
}

/** Moves an appointment for the user. Answers how to take it back. */
export const moveByCoach = (app: AppState, { event, date }: AgendaMove): (() => void) =>
  app.undoable(() =>
    changeEvent(app, event, { date, placedBy: 'coach', deferred: undefined, deferredBy: undefined }),
  );

/** Notes how a session went. A day has one: the last. */
export const noteSession = (session: Omit<CoachSessionRecord, 'date'>): Promise<boolean> =>
  dailyCoach.set((state) => ({
    ...state,
    sessions: withDay(state.sessions ?? [], { date: dayKey(), ...session }),
  }));

// ---------- the line on the home ----------

/** A model that was asked for a sentence and spoke of its data instead. */
const REFUSAL =
  /no tengo acceso|sin acceso a tus datos|don['’]?t have access|no access to your|\bno\b.*datos personales/i;

const titlesOf = (goals: readonly Record<string, unknown>[], most: number) =>
  goals
    .flatMap((goal) => readText(goal.title) ?? readText(goal.text) ?? [])
    .slice(0, most)
    .join(', ');

let asked: { of: string; message: Promise<string | null> } | null = null;

/** Today's message: as kept, or written now. Null where nobody answers. It is asked for once a day and language. */
export function messageOfToday(app: AppState): Promise<string | null> {
  const of = `${dayKey()} ${getLang()}`;
  if (asked?.of !== of) {
    const message = findMessage(app);
    asked = { of, message };
    const again = (found: string | null) => {
      if (!found && asked?.message === message) asked = null;
    };
    message.then(again, () => again(null));
  }
  return asked!.message;
}

async function findMessage(app: AppState): Promise<string | null> {
  const known = await getTodayMessage();
  if (known && !REFUSAL.test(known)) return known;
  const [{ isProxyConfigured }, { aiDailyMotivation }] = await Promise.all([
    import('#/services/proxy'),
    import('#/services/ai/prompts/reflection'),
  ]);
  if (!isProxyConfigured()) return null;
  const { newest } = recentMoods(app.mood);
  const score = newest && moodOn(app.mood, newest)?.score;
  const message = (
    await aiDailyMotivation({
      name: firstNameOf(app) || undefined,
      goals: titlesOf(app.goals, 3) || undefined,
      recentMood: score ? `${score}/5` : undefined,
    })
  ).trim();
  if (!message || REFUSAL.test(message)) return null;
  void saveTodayMessage(message);
  return message;
}

// ---------- the spoken reflection ----------

const TREND = {
  up: { es: 'mejorando', en: 'improving' },
  down: { es: 'bajando', en: 'dipping' },
  flat: { es: 'estable', en: 'steady' },
};

const HOUR_MS = 3_600_000;

/** What somebody is going through these days, in half sentences. */
function needsOf({ fasting, budget, trips }: AppState, now: number): string[] {
  const since = fasting.startedAt ? now - new Date(fasting.startedAt).getTime() : -1;
  const hours = Math.floor(since / HOUR_MS);
  const isAhead = trips.some(({ startISO }) => new Date(String(startISO)).getTime() > now);
  return [
    hours >= 0 &&
      hours < 48 &&
      pick(`está en ayuno ahora (~${hours} h)`, `fasting right now (~${hours}h in)`),
    budget.expenses.length >= 5 && pick('lleva sus gastos al día', 'actively tracking their spending'),
    isAhead && pick('tiene un viaje próximo', 'has a trip coming up'),
  ].filter((need) => need !== false);
}

/** What a reflection is written from. One that may be shared with everybody knows nothing of anybody. */
export async function reflectionFacts(app: AppState, shareable: boolean): Promise<ReflectionFacts> {
  const tempUnit = resolveTempUnit(app.personalization.tempUnit);
  if (shareable) return { tempUnit };
  const { getCurrentEnv } = await import('#/services/weather');
  const weather = (await getCurrentEnv().catch(() => null))?.weather ?? null;
  const { newest, trend } = recentMoods(app.mood);
  const score = newest && moodOn(app.mood, newest)?.score;
  return {
    tempUnit,
    weather,
    name: firstNameOf(app) || undefined,
    recentMood: score ? `${score}/5` : undefined,
    trend: trend ? pick(TREND[trend].es, TREND[trend].en) : undefined,
    goals: titlesOf(app.goals, 2) || undefined,
    needs: needsOf(app, Date.now()).join('; ') || undefined,
  };
}
