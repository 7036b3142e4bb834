import { dayKey } from '#/core/days';
import { readText } from '#/core/read';
import { facts } from '#/core/text';
import type { AgendaMove } from '#/rules/agenda/move';
import { buildCoachContext } from '#/rules/coach/context';
import { coachContextLine } from '#/rules/coach/contextLine';
import { memorySummary, sessionInsights } from '#/rules/coach/learned';
import { type CoachJournalEntry, type CoachSessionRecord, withDay } from '#/rules/coach/record';
import { withoutMarks } from '#/rules/coach/sentences';
import { detectCrisisRiskSync, type Worry, worryIn } from '#/rules/mood/crisis';
import { ofHardDay } from '#/services/ai/facts';
import { heedLimits, limitsFact } from '#/services/ai/person';
import type { SessionContext } from '#/services/ai/prompts/session';
import { appendCoachEntry, dailyCoach, getCoachJournal } from '#/services/coach/dailyCoach';
import { bodyCareLine } from '#/services/therapy/inWords';
import type { AppState } from '../running';
import { moveEvent } from './agenda';

/** What the coach knows of this moment. */
export async function coachContext(app: AppState): Promise<SessionContext> {
  const [journal, known] = [await getCoachJournal(), await limitsFact()];
  const { name: _, mood, ...figures } = buildCoachContext(app);
  // The line says where the mood is going, as the home does. A second reckoning could contradict it.
  const { trend: _trend, ...moodFigures } = mood;
  const isCalm = (text: unknown) => detectCrisisRiskSync(readText(text)).level === 'none';
  const insights = app
    .topInsights(3)
    .map(({ text }) => text)
    .filter(isCalm);
  return {
    profile: app.safeProfile,
    pack: {
      ...figures,
      mood: moodFigures,
      insights,
      dailyTargets: app.targetsToTell,
      eatenToday: app.eatenToday,
    },
    line: facts(app.dayNow.isHard && ofHardDay(), await bodyCareLine(), coachContextLine(app, journal)),
    memory: memorySummary(journal),
    limits: known ? `${known} ${heedLimits()}` : '',
  };
}

type Turn = {
  /** What the user says in it. Looked at before anything leaves the device. */
  said?: string;
  /** A life is in danger: what sounds like a cry for help then isn't one. */
  isUrgent?: boolean;
  /** Asks for the coach's answer. */
  ask: (context: SessionContext) => Promise<string>;
  /** As what the answer is kept. */
  kind: CoachJournalEntry['kind'];
  /** What the exchange was about, where there is something to learn from it. */
  about?: string;
  /** False once the screen was left: the answer is dropped then. */
  isWanted?: () => boolean;
};

/** What came of it. "worrying": somebody may need help, and neither line is kept or sent on. */
export type TurnEnd = { text: string } | { worrying: Worry } | null;

/**
 * One turn of the coach: look at what was said, ask, look at the answer, keep both, learn. A failure of the connection
 * is thrown, and then nothing is kept.
 */
export async function coachTurn(
  app: AppState,
  { said = '', isUrgent = false, ask, kind, about, isWanted = () => true }: Turn,
): Promise<TurnEnd> {
  const worry = isUrgent ? null : worryIn(said);
  if (worry && !worry.isGuess) return { worrying: worry };
  const text = withoutMarks(await ask(await coachContext(app)));
  if (!isWanted()) return null;
  // What to do after "toddler drank bleach" is told in the same words.
  if (!isUrgent && detectCrisisRiskSync(text).level === 'severe') return { worrying: { level: 'severe' } };
  if (!text) return { text };
  if (said.trim()) await appendCoachEntry({ kind: 'chat-user', text: said });
  await appendCoachEntry({ kind, text });
  if (about) learn(app, { kind: about, userText: said, coachText: text });
  return { text };
}

/** The oldest make room for new ones. */
const MOST_INSIGHTS = 100;

function learn(app: AppState, exchange: Parameters<typeof sessionInsights>[0]): void {
  const createdISO = new Date().toISOString();
  const learned = sessionInsights(exchange).map((insight) => ({ ...insight, createdISO }));
  if (!learned.length) return;
  const texts = learned.map(({ text }) => text);
  app.setInsights((known) =>
    [...learned, ...known.filter(({ text }) => !(text && texts.includes(text)))].slice(0, MOST_INSIGHTS),
  );
}

/** Moves an appointment for the user. Returns a function that takes it back. */
export const moveByCoach = (app: AppState, { event, date }: AgendaMove): (() => void) =>
  app.undoable(() => moveEvent(app, event, date));

/** Notes how a session went. A day has one: the last. */
export const noteSession = (session: Omit<CoachSessionRecord, 'date'>): Promise<boolean> =>
  dailyCoach.set((state) => ({
    ...state,
    sessions: withDay(state.sessions ?? [], { date: dayKey(), ...session }),
  }));
