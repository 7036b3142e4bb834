import { dayKey } from '#/core/days';
import { noteFailure } from '#/core/failure';
import { getLang } from '#/i18n/language';
import { deleteSound } from '#/platform/soundFiles';
import {
  type CoachJournalEntry,
  coachEntry,
  DAILY_COACH_DEFAULTS,
  DAILY_MSG_V,
  type DailyCoachState,
  messageOf,
  readDailyCoach,
  reflectionsOn,
  withCoachEntry,
  withDay,
} from '#/rules/coach/record';
import { STORAGE_KEYS } from '#/storage/keys';
import { keyOf } from '#/storage/storage';
import { createStored } from '#/storage/stored';
import type { Update } from '#/storage/vault';

/** What the daily coach keeps from one talk to the next. Changes made at the same time all stay. */
export const dailyCoach = createStored<DailyCoachState>({
  key: keyOf(STORAGE_KEYS.DAILY_COACH),
  initial: DAILY_COACH_DEFAULTS,
  read: readDailyCoach,
});

export const getCoach = (): Promise<DailyCoachState> => dailyCoach.get();

async function change(update: Update<DailyCoachState>): Promise<DailyCoachState> {
  await dailyCoach.set(update);
  return dailyCoach.peek();
}

export const setCoach = (patch: Partial<DailyCoachState>): Promise<DailyCoachState> =>
  change((state) => ({ ...state, ...patch }));

/** Today's message, if it was made today and in the language in force. */
export const getTodayMessage = async (isHard: boolean): Promise<string | null> =>
  messageOf(await getCoach(), dayKey(), getLang(), isHard);

export function saveTodayMessage(message: string, isHard: boolean): Promise<DailyCoachState> {
  const date = dayKey();
  return change((state) => ({
    ...state,
    today: { date, message, v: DAILY_MSG_V, lang: getLang(), isHard },
    history: withDay(state.history, { date, message }),
  }));
}

export async function appendCoachEntry(entry: Partial<CoachJournalEntry>): Promise<DailyCoachState> {
  // Its id and time are settled here: the change may be made again on top of what was stored.
  const settled = coachEntry(entry);
  const before = await getCoachJournal();
  const state = await change((latest) => withCoachEntry(latest, settled));
  await deleteSoundsOf(before, state.journal);
  return state;
}

/** The sound of an entry goes with it. */
async function deleteSoundsOf(
  before: readonly CoachJournalEntry[],
  now: readonly CoachJournalEntry[],
): Promise<void> {
  // Only the oldest entries fall out of a full journal.
  const gone = before
    .slice(-2)
    .filter(({ id, audioUri }) => audioUri && !now.some((entry) => entry.id === id));
  for (const { audioUri } of gone) await deleteSound(audioUri!).catch(noteFailure);
}

export const getCoachJournal = async (): Promise<CoachJournalEntry[]> => (await getCoach()).journal;

export const getTodayReflections = async (): Promise<CoachJournalEntry[]> =>
  reflectionsOn(await getCoachJournal(), dayKey());

export const getLastNudgeAt = async (): Promise<number | null> => (await getCoach()).lastNudgeAt;

export const noteNudge = (): Promise<DailyCoachState> => setCoach({ lastNudgeAt: Date.now() });
