import { type DayKey, dayKey } from '#/core/days';
import { noteFailure } from '#/core/failure';
import { recordOr, textList, textOr } from '#/core/read';
import { createStored } from '#/storage/stored';
import { callOpen, isCommunityConfigured } from './backend';
import { APP_VERSION_NAME, uuid } from './device';

/** Running one tool several times in a row is one use. */
const SAME_USE_MS = 2000;

/** An id for these counts alone, unrelated to the device's: nobody can tell from them who it was. */
const anonymousId = createStored({ key: '@gavro:telemetryId', initial: '', bare: true, read: String });

/** The modules opened on a day, each counted once. */
type Opened = { day: DayKey; keys: string[] };
const opened = createStored<Opened>({
  key: '@gavro:usageSentDay',
  initial: { day: '', keys: [] },
  read: (value) => {
    const { day, keys } = recordOr(value);
    return { day: textOr(day), keys: textList(keys) };
  },
});

const optOut = createStored({ key: '@gavro:usageOptOut', initial: '0', bare: true, read: String });

export const isUsageOptOut = (): boolean => optOut.peek() === '1';
export const getUsageOptOut = async (): Promise<boolean> => (await optOut.get()) === '1';
export const setUsageOptOut = async (off: boolean): Promise<void> => void (await optOut.set(off ? '1' : '0'));

const lastSent = new Map<string, number>();

function isRepeated(key: string, now: number): boolean {
  if (now - (lastSent.get(key) ?? Number.NEGATIVE_INFINITY) < SAME_USE_MS) return true;
  lastSent.set(key, now);
  return false;
}

const openedOn = ({ day, keys }: Opened, today: DayKey) => (day === today ? keys : []);

/**
 * Counts one use of a module, anonymously: an opening once a day, anything else each time. Nobody waits for it,
 * and it never fails; an opening that didn't arrive is counted at the next one.
 */
export async function trackUsage(module: string, action?: string): Promise<void> {
  const name = textOr(module);
  const what = textOr(action, 'open');
  if (!name || !isCommunityConfigured() || (await getUsageOptOut())) return;

  const today = dayKey();
  const key = `${name}|${what}`;
  const isOpening = what === 'open';
  const isCounted = isOpening
    ? openedOn(await opened.get(), today).includes(key)
    : isRepeated(key, Date.now());
  if (isCounted) return;

  if (!(await anonymousId.get())) void anonymousId.set((known) => known || uuid());
  try {
    const isDone = await callOpen('bump_usage', {
      p_anon: anonymousId.peek(),
      p_module: name,
      p_action: what,
      p_day: today,
      p_version: APP_VERSION_NAME,
    });
    if (!isDone || !isOpening) return;
    await opened.set((known) => ({ day: today, keys: [...new Set([...openedOn(known, today), key])] }));
  } catch (error) {
    noteFailure(error);
    // Without a connection there is nothing to count.
  }
}
