import { useCallback, useEffect, useRef, useState } from 'react';
import { DAY, type DayKey, dayKey, readDate } from '#/core/days';
import { isRecord, numberOr, readMap } from '#/core/read';
import { hearAgain } from '#/services/crisisHelp';
import { createStored } from '#/storage/stored';
import { vault } from '#/storage/vault';
import { dayBegun } from '../sheets/useOpenings';

type Fields = Record<string, unknown>;
/** `before` is what an edited record said in the fields that were changed. */
type Kept = Record<string, { at: number; typed: Fields; before?: Fields }>;

/** Older drafts are ignored, unless a form says otherwise. */
const KEPT_MS = 3 * DAY;
/** The draft is stored after a pause in typing, not after each letter. */
const PAUSE_MS = 400;

const drafts = createStored<Kept>({
  key: '@gavro:drafts',
  initial: {},
  read: (stored) =>
    readMap(stored, (kept) =>
      isRecord(kept) && isRecord(kept.typed)
        ? {
            at: numberOr(kept.at, 0),
            typed: kept.typed,
            ...(isRecord(kept.before) && { before: kept.before }),
          }
        : null,
    ),
});

/** What was typed under names that begin like this and never saved, however long ago, by the rest of each name. */
export const draftsUnder = async <T extends object>(beginning: string): Promise<[string, Partial<T>][]> =>
  Object.entries(await drafts.get())
    .filter(([name]) => name.startsWith(beginning))
    .map(([name, { typed }]) => [name.slice(beginning.length), typed as Partial<T>]);

/** Resolves once the drafts have been read from the device. */
export const draftsRead = async (): Promise<void> => void (await drafts.get());

/** Fills a form before it is opened. */
export const keepDraft = (name: string, typed: Record<string, unknown>): void =>
  void drafts.set((others) => ({ ...others, [name]: { at: Date.now(), typed } }));

export const dropDraft = (name: string): void => void drafts.set(({ [name]: _, ...others }) => others);

/**
/** What was changed in a record, but for the fields that it says otherwise by now: the newer word counts. */
const stillMeant = (typed: Fields, before: Fields | undefined, now: Fields): Fields =>
  before
    ? Object.fromEntries(
        Object.entries(typed).filter(([key]) => JSON.stringify(before[key]) === JSON.stringify(now[key])),
      )
    : typed;

/** A form that was begun in the evening and is gone on with after midnight is still about that day. */
const suggestedOn = <T extends object>(initial: T, day: DayKey): T => {
  const today = dayKey();
  if (day === today) return initial;
  return Object.fromEntries(
    Object.entries(initial).map(([key, value]) => [key, value === today ? day : value]),
  ) as T;
};

/**
 * The values of a form while they are edited. With a `name` they are stored until the form is saved, so they survive
 * closing the sheet or the app. Only changed fields are stored, so that suggested values such as the date stay current.
 * `keptFor` is how long they are worth anything, and endless for what somebody has written at length. `passing` is a field with a time, which
 * isn't kept once it has passed. With `edits`, `initial` is a record, which may change elsewhere meanwhile.
 */
export function useDraft<T extends object>(
  initial: T,
  name?: string,
  {
    keptFor = KEPT_MS,
    passing,
    edits = false,
  }: { keptFor?: number; passing?: keyof T & string; edits?: boolean } = {},
) {
  const [typed, setTyped] = useState<Partial<T>>({});
  /** When it was typed, for the values of an earlier time. */
  const [restoredAt, setRestored] = useState<number | null>(null);
  const shown = useRef(initial as Fields);
  shown.current = initial as Fields;
  const latest = useRef(typed);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);

  const keep = useCallback(() => {
    clearTimeout(timer.current);
    timer.current = undefined;
    if (!name) return;
    const now = latest.current as Fields;
    const before = edits && Object.fromEntries(Object.keys(now).map((key) => [key, shown.current[key]]));
    void drafts.set(({ [name]: _, ...others }) =>
      Object.keys(now).length > 0
        ? { ...others, [name]: { at: Date.now(), typed: now, ...(before && { before }) } }
        : others,
    );
  }, [name, edits]);

  useEffect(() => {
    if (!name) return;
    let isHere = true;
    void drafts.get().then(({ [name]: kept }) => {
      // If the user has started typing before the stored draft was read, the draft is ignored.
      const isOld = kept && Date.now() - kept.at > keptFor;
      if (!isHere || !kept || isOld || Object.keys(latest.current).length > 0) return;
      const typed = stillMeant(kept.typed, kept.before, shown.current);
      const { [passing ?? '']: when, ...others } = typed;
      const isPast = when !== undefined && (readDate(when)?.getTime() ?? 0) < Date.now();
      latest.current = (isPast ? others : typed) as Partial<T>;
      setTyped(latest.current);
      setRestored(Object.keys(latest.current).length > 0 ? kept.at : null);
      for (const text of Object.values(latest.current)) if (typeof text === 'string') void hearAgain(text);
    });
    return () => {
      isHere = false;
      if (timer.current) keep();
    };
  }, [name, keep, keptFor, passing]);

  // On the phone no timer runs behind another app, and the phone may end this one there.
  useEffect(() => vault.beforeLeaving(() => timer.current && keep()), [keep]);

  const change = useCallback(
    (part: Partial<T>) => {
      latest.current = { ...latest.current, ...part };
      setTyped(latest.current);
      clearTimeout(timer.current);
      timer.current = setTimeout(keep, PAUSE_MS);
    },
    [keep],
  );
  const clear = useCallback(() => {
    latest.current = {};
    setTyped({});
    setRestored(null);
    keep();
  }, [keep]);

  /** The day of what was begun before midnight and is gone on with soon after it. */
  const begunOn = restoredAt === null || edits ? undefined : dayBegun(restoredAt);
  return {
    draft: { ...(begunOn ? suggestedOn(initial, begunOn) : initial), ...typed } as T,
    begunOn,
    isTouched: Object.keys(typed).length > 0,
    /** Whether the values are those of an earlier time, neither saved nor given up since. */
    isRestored: restoredAt !== null,
    change,
    clear,
    /** Stores the draft immediately, without waiting for a pause in typing. */
    keep,
  };
}
