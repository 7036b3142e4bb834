import { useCallback, useEffect, useRef, useState } from 'react';
import { DAY, type DayKey, dayKey, readDate } from '#/core/days';
import { isRecord, numberOr, readMap, textOr } from '#/core/read';
import { typedSince } from '#/core/text';
import { hearAgain } from '#/services/crisisHelp';
import { createStored } from '#/storage/stored';
import { vault } from '#/storage/vault';
import { dayBegun } from '../sheets/useOpenings';

type Fields = Record<string, unknown>;
type Kept = {
  at: number;
  typed: Fields;
  /** What an edited record said in the fields that were changed. */
  before?: Fields;
  /** The form was filled in from elsewhere, and nobody has changed anything since. */
  isGiven?: boolean;
  /** What was half typed in the form before. It comes back once this is saved. */
  under?: Kept;
};

/** Older drafts are ignored, unless a form says otherwise. */
const KEPT_MS = 3 * DAY;
/** The draft is stored after a pause in typing, not after each letter. */
const PAUSE_MS = 400;

function readKept(kept: unknown): Kept | null {
  if (!isRecord(kept) || !isRecord(kept.typed)) return null;
  const under = readKept(kept.under);
  return {
    at: numberOr(kept.at, 0),
    typed: kept.typed,
    ...(isRecord(kept.before) && { before: kept.before }),
    ...(kept.isGiven === true && { isGiven: true }),
    ...(under && { under }),
  };
}

const drafts = createStored<Record<string, Kept>>({
  key: '@gavro:drafts',
  initial: {},
  read: (stored) => readMap(stored, readKept),
});

/** What was typed under names that begin like this and never saved, however long ago, by the rest of each name. */
export const draftsUnder = async <T extends object>(beginning: string): Promise<[string, Partial<T>][]> =>
  Object.entries(await drafts.get())
    .filter(([name]) => name.startsWith(beginning))
    .map(([name, { typed }]) => [name.slice(beginning.length), typed as Partial<T>]);

/** Resolves once the drafts have been read from the device. */
export const draftsRead = async (): Promise<void> => void (await drafts.get());

/** Fills a form before it is opened. What was half typed in it waits until this is saved. */
export function keepDraft(name: string, typed: Record<string, unknown>): void {
  const at = Date.now();
  void drafts.set(({ [name]: kept, ...others }) => {
    const under = kept?.isGiven ? kept.under : kept;
    return { ...others, [name]: { at, typed, isGiven: true, ...(under && { under }) } };
  });
}

export const dropDraft = (name: string): void => void drafts.set(({ [name]: _, ...others }) => others);

/** Nobody likes to write so much again. */
const MANY_LETTERS = 30;

/**
 * Somebody has added to a text, which says something else by now: the addition is put behind that, unless it was only a few
 * words. Null where nothing is added.
 */
function writtenOn(typed: unknown, before: unknown, now: unknown): string | null {
  const [text, known, newer] = [textOr(typed), textOr(before), textOr(now)];
  const added = typedSince(known, text).trim();
  if (text.length - known.length < MANY_LETTERS || newer.includes(added)) return null;
  return [newer, added].filter(Boolean).join(/\n/.test(newer + text) ? '\n' : ' ');
}

/** What was changed in a record. Where the record itself says something else by now, that counts. */
const stillMeant = (typed: Fields, before: Fields | undefined, now: Fields): Fields =>
  before
    ? Object.fromEntries(
        Object.entries(typed).flatMap(([key, value]) => {
          const isSame = JSON.stringify(before[key]) === JSON.stringify(now[key]);
          const meant = isSame ? value : writtenOn(value, before[key], now[key]);
          return isSame || meant ? [[key, meant]] : [];
        }),
      )
    : typed;

const without = (fields: Fields, others: Fields): Fields =>
  Object.fromEntries(Object.entries(fields).filter(([key]) => !Object.hasOwn(others, key)));

/** The fields that say the same in both. */
const sameIn = (fields: Fields, others: Fields): Fields =>
  Object.fromEntries(
    Object.entries(fields).filter(([key, value]) => JSON.stringify(value) === JSON.stringify(others[key])),
  );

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
 *
 * `keptFor` is how long they are worth anything: endless for what somebody has written at length. `passing` is a field with
 * a time, which isn't kept once it has passed. With `edits`, `initial` is a record, which may change elsewhere meanwhile.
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
  /** What was typed over something that the record itself says differently by now. */
  const [overtaken, setOvertaken] = useState<Partial<T>>({});
  const shown = useRef(initial as Fields);
  shown.current = initial as Fields;
  const latest = useRef(typed);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  /** Whether the stored draft is what the form shows. Somebody may type before it has been read. */
  const isShown = useRef(false);

  const keep = useCallback(() => {
    clearTimeout(timer.current);
    timer.current = undefined;
    if (!name) return;
    const now = latest.current as Fields;
    const before = edits && Object.fromEntries(Object.keys(now).map((key) => [key, shown.current[key]]));
    const at = Date.now();
    const isTyped = Object.keys(now).length > 0;
    const wasShown = isShown.current;
    isShown.current = isTyped;
    void drafts.set(({ [name]: kept, ...others }) => {
      const under = wasShown ? kept?.under : kept;
      if (isTyped)
        return { ...others, [name]: { at, typed: now, ...(before && { before }), ...(under && { under }) } };
      return under ? { ...others, [name]: under } : others;
    });
  }, [name, edits]);

  useEffect(() => {
    if (!name) return;
    let isHere = true;
    isShown.current = false;
    void drafts.get().then(({ [name]: kept }) => {
      // If the user has started typing before the stored draft was read, the draft waits until that is saved.
      if (!isHere || Object.keys(latest.current).length > 0) return;
      isShown.current = true;
      if (!kept || Date.now() - kept.at > keptFor) return;
      const typed = stillMeant(kept.typed, kept.before, shown.current);
      const { [passing ?? '']: when, ...others } = typed;
      const isPast = when !== undefined && (readDate(when)?.getTime() ?? 0) < Date.now();
      latest.current = (isPast ? others : typed) as Partial<T>;
      setTyped(latest.current);
      setRestored(Object.keys(latest.current).length > 0 ? kept.at : null);
      setOvertaken(without(kept.typed, { ...typed, ...sameIn(kept.typed, shown.current) }) as Partial<T>);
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
      setOvertaken((left) => (Object.keys(left).length > 0 ? (without(left, part) as Partial<T>) : left));
      clearTimeout(timer.current);
      timer.current = setTimeout(keep, PAUSE_MS);
    },
    [keep],
  );
  const clear = useCallback(() => {
    latest.current = {};
    setTyped({});
    setRestored(null);
    setOvertaken({});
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
    overtaken,
    change,
    clear,
    /** Stores the draft immediately, without waiting for a pause in typing. */
    keep,
  };
}
