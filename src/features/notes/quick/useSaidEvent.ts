import { useRef, useState } from 'react';
import { clockText, type DayKey } from '#/core/days';
import { instead } from '#/core/failure';
import { onDay } from '#/i18n/dayName';
import { t } from '#/i18n/t';
import { formatTime } from '#/i18n/time';
import { isHourOpen } from '#/rules/agenda/filed';
import { endText, oftenText } from '#/rules/agenda/often';
import { DEFAULT_TIME, localText, momentOf } from '#/rules/agenda/record';
import { nextOccurrence } from '#/rules/agenda/recurrence';
import { ownCategory } from '#/rules/agenda/titles';
import { isOneSeries, type TypedEvent } from '#/rules/agenda/typedEvent';
import { mayAskUnasked } from '#/services/ai/consent';
import { aiParseEvent } from '#/services/ai/prompts/day';
import { helpIfWorrying } from '#/services/crisisHelp';
import { leave } from '#/services/navigation';
import { showToast } from '#/services/toast';
import { addEvents, type NewEvent } from '#/state/actions/agenda';
import { useApp } from '#/state/app';
import { useToday } from '#/ui/useToday';
import type { Reading } from './reading';

/** If the AI takes longer than this, what the app has understood by itself is used. */
const PATIENCE_MS = 6000;

type Corrections = { day?: DayKey | null; time?: string };
type Placed = Pick<TypedEvent, 'date' | 'recur' | 'placedBy'>;

/** "mañana a las 17:00", "cada martes a las 19:30 hasta el 30 de junio"; without an hour only the day. */
export const whenOf = (event: Placed): string => {
  const { date, recur } = event;
  const days = recur ? oftenText(recur, date) : onDay(date.slice(0, 10));
  const hour = isHourOpen(event) ? '' : t('quickAdd.at', { time: formatTime(date) });
  return [days, hour, recur && endText(recur)].filter(Boolean).join(' ');
};

/** The same event on the day and at the hour that the user has chosen instead. */
function correctedBy(event: TypedEvent, { day, time }: Corrections): TypedEvent {
  const on = day === undefined ? event.date.slice(0, 10) : day;
  if (!on) {
    const { recur: _, placedBy: _by, ...undated } = event;
    return { ...undated, date: '' };
  }
  const isHourSaid = time !== undefined || (event.date !== '' && !isHourOpen(event));
  const chosen: TypedEvent = {
    ...event,
    date: `${on}T${time ?? (event.date.slice(11) || DEFAULT_TIME)}`,
    placedBy: isHourSaid ? undefined : 'app',
  };
  // What takes place on certain weekdays begins on the first of them.
  const first = chosen.recur?.byweekday && nextOccurrence(chosen, momentOf(chosen.date)!);
  return first ? { ...chosen, date: localText(first) } : chosen;
}

/** The event that a sentence speaks of. */
export function useSaidEvent({ said, saidNow, saidAt, clear }: Reading) {
  const app = useApp();
  const today = useToday();
  const [corrections, setCorrections] = useState<Corrections>({});
  const [isBusy, setBusy] = useState(false);
  const isCorrected = corrections.day !== undefined || corrections.time !== undefined;
  const asShown = (event: TypedEvent) => (isCorrected ? correctedBy(event, corrections) : event);
  const event = asShown(said.event);
  const day = event.date.slice(0, 10) || null;

  /**
   * The app finds one event in a sentence. The AI can find several, and is asked once the user has said yes to it. Where it
   * finds one as well, what the user has seen on the screen counts.
   */
  async function eventsOf(text: string): Promise<NewEvent[]> {
    const own = asShown(saidNow().event);
    if (isCorrected) return [own];
    const late = new Promise<[]>((resolve) => setTimeout(() => resolve([]), PATIENCE_MS));
    const parsed = (await mayAskUnasked())
      ? await Promise.race([aiParseEvent(text, saidAt()).catch(instead([])), late])
      : [];
    const findsMore =
      (parsed.length > 1 && !isOneSeries(own, parsed)) ||
      (parsed.length === 1 && !own.date && parsed[0]!.date);
    if (!findsMore) return [own];
    return parsed.map(({ childName: _, location, ...one }) => ({
      ...one,
      date: one.date ?? '',
      location: location ?? '',
    }));
  }

  /** The sentence that has brought up help lines. */
  const cry = useRef('');

  async function saveEvent(text: string): Promise<void> {
    if (isBusy) return;
    // A cry for help is no appointment. Its words stay in the field, and whoever means one taps again.
    if (text !== cry.current && helpIfWorrying(text)?.isGuess === false) {
      cry.current = text;
      return;
    }
    setBusy(true);
    const events = await eventsOf(text);
    setBusy(false);
    let added = 0;
    const takeBack = app.undoable(() => {
      added = addEvents(
        app,
        events.map((one) => ({
          ...one,
          category: ownCategory(one, app.pets),
          childId: null,
          notes: '',
        })),
      ).length;
    });
    if (!added) return showToast({ message: t('quickAdd.lost'), tone: 'error' });
    const [only] = events;
    clear();
    showToast({
      tone: 'success',
      message:
        events.length > 1
          ? t('quickAdd.savedMany', { count: events.length })
          : only!.date
            ? t('quickAdd.saved', { title: only!.title, when: whenOf(only as Placed) })
            : t('quickAdd.savedUndated', { title: only!.title }),
      action: { label: t('common.undo'), onPress: takeBack },
    });
    leave('QuickAdd');
  }

  return {
    event,
    day,
    time: event.date.slice(11) || DEFAULT_TIME,
    setDay: (next: DayKey | null) => setCorrections((now) => ({ ...now, day: next })),
    setHour: (minutes: number) =>
      setCorrections((now) => ({ ...now, day: day ?? today, time: clockText(minutes) })),
    forgetDay: () => setCorrections({}),
    isBusy,
    saveEvent,
  };
}
