import { noteFailure } from '#/core/failure';
import { readMap, readText, recordOr } from '#/core/read';
import { getLang } from '#/i18n/language';
import { removeValue } from '#/storage/device';
import { createStored } from '#/storage/stored';

/** The tips of one day, by day, signal and language. */
const tips = createStored<Record<string, string>>({
  key: 'lia_day_tip_v2',
  initial: {},
  read: (stored) => readMap(stored, readText),
});
const FORMER_KEY = 'lia_day_tip_v1';

/** Asks the AI coach for a tip, given the signals of the plan. */
type Coach = (flags: object) => Promise<{ mensaje?: unknown } | null>;
export type DayTip = { text: string };

const asked = new Map<string, Promise<DayTip | null>>();

async function keep(key: string, dateKey: string, text: string): Promise<void> {
  const isOfDay = ([known, value]: [string, unknown]) => known.startsWith(dateKey) && readText(value);
  await tips.set((all) => ({ ...Object.fromEntries(Object.entries(all).filter(isOfDay)), [key]: text }));
  await removeValue(FORMER_KEY);
}

async function ask(coach: Coach, flags: object, dateKey: string, key: string): Promise<DayTip | null> {
  try {
    const said = (await coach(flags))?.mensaje;
    const text = typeof said === 'string' ? readText(said) : null;
    if (!text) return null;
    keep(key, dateKey, text).catch((error) => console.warn('The tip of the day could not be kept', error));
    return { text };
  } catch (error) {
    noteFailure(error);
    return null;
  }
}

/** The coach's tip of the day: asked for once a day, signal and language. Null when there is none. */
export async function getLiaDayTip({
  flags,
  dateKey,
  coach,
}: {
  flags: object | null;
  dateKey: string;
  coach: Coach;
}): Promise<DayTip | null> {
  const flag = readText(recordOr(flags).flag);
  if (!flags || !flag || !dateKey) return null;
  const key = `${dateKey}|${flag}|${getLang()}`;
  const known = readText((await tips.get())[key]);
  if (known) return { text: known };
  const request = asked.get(key) ?? ask(coach, flags, dateKey, key).finally(() => asked.delete(key));
  asked.set(key, request);
  return request;
}
