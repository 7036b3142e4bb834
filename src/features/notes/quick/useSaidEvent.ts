import { useRef, useState } from 'react';
import { clockText, type DayKey } from '#/core/days';
import { instead } from '#/core/failure';
import { t } from '#/i18n/t';
import { isHourOpen } from '#/rules/agenda/filed';
import { movedEvent } from '#/rules/agenda/move';
import { eachText, whenText } from '#/rules/agenda/often';
import { DEFAULT_TIME, localText, momentOf } from '#/rules/agenda/record';
import { nextOccurrence } from '#/rules/agenda/recurrence';
import { ownCategory } from '#/rules/agenda/titles';
import { isOneSeries, type TypedEvent } from '#/rules/agenda/typedEvent';
import { mayAskUnasked } from '#/services/ai/consent';
import { aiParseEvent } from '#/services/ai/prompts/day';
import { helpIfWorrying } from '#/services/crisisHelp';
import { leave } from '#/services/navigation';
import { showToast } from '#/services/toast';
import { tickDeed } from '#/state/actions/activity';
import { addEvents, moveEvent, type NewEvent } from '#/state/actions/agenda';
import { useApp } from '#/state/app';
import { withUndo } from '#/state/undo';
import { savedNote, useRemindersOff } from '#/ui/mayRemind';
import { useToday } from '#/ui/useToday';
import type { Reading, Said } from './reading';

/** If the AI takes longer than this, what the app has understood by itself is used. */
const PATIENCE_MS = 6000;

type Corrections = { day?: DayKey | null; time?: string };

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
export function useSaidEvent({ said, saidNow, saidAt, clear, setText }: Reading) {
  const app = useApp();
  const today = useToday();
  const nobodyReminds = useRemindersOff();
  const [corrections, setCorrections] = useState<Corrections>({});
  const [isBusy, setBusy] = useState(false);
  const isCorrected = corrections.day !== undefined || corrections.time !== undefined;
  /** What was chosen on the calendar below belongs to the first event, which stands there. */
  const asShown = ({ move, events }: Said): TypedEvent[] => {
    const [first, ...others] = move ? [movedEvent(move)] : events;
    // What stands in the agenda already keeps a day.
    const chosen = move ? { ...corrections, day: corrections.day ?? undefined } : corrections;
    return [isCorrected ? correctedBy(first!, chosen) : first!, ...others];
  };
  const events = asShown(said);
  const event = events[0]!;
  const day = event.date.slice(0, 10) || null;

  /**
   * The AI may find more events in a sentence than the app, and is asked once the user has said yes to it. Where it finds as
   * many, what the user has seen on the screen counts.
   */
  async function eventsOf(text: string): Promise<NewEvent[]> {
    const own = asShown(saidNow());
    if (isCorrected) return own;
    const late = new Promise<[]>((resolve) => setTimeout(() => resolve([]), PATIENCE_MS));
    const parsed = (await mayAskUnasked())
      ? await Promise.race([aiParseEvent(text, saidAt()).catch(instead([])), late])
      : [];
    const findsMore =
      (parsed.length > own.length && !isOneSeries(own[0]!, parsed)) ||
      (parsed.length === 1 && !own[0]!.date && parsed[0]!.date);
    if (!findsMore) return own;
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
    const now = saidNow();
    const { move } = now;
    if (move) {
      const [event] = asShown(now);
      setCorrections({});
      setText(move.rest ?? '');
      withUndo(app, t('quickAdd.saved', { title: event!.title, when: whenText(event!) }), () =>
        moveEvent(app, move.event, event!.date),
      );
      return move.rest ? undefined : leave('QuickAdd');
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
      // The form does the same: what has a date is the next appointment.
      if (events.some(({ date }) => date)) tickDeed(app, 'agenda.event.add');
    });
    if (!added) return showToast({ message: t('quickAdd.lost'), tone: 'error' });
    const placed = events.map((one) => ({ ...one, date: one.date ?? '' }));
    const [only] = placed;
    const saved =
      events.length > 1
        ? t('quickAdd.savedMany', { events: eachText(placed) })
        : only!.date
          ? t('quickAdd.saved', { title: only!.title, when: whenText(only!) })
          : t('quickAdd.savedUndated', { title: only!.title });
    const isSilent = nobodyReminds && placed.some(({ date }) => date > localText(new Date()));
    clear();
    showToast({
      tone: isSilent ? 'warn' : 'success',
      message: savedNote(saved, isSilent),
      action: { label: t('common.undo'), onPress: takeBack },
    });
    leave('QuickAdd');
  }

  return {
    event,
    events,
    isMoved: said.move !== null,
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
