import { useEffect, useMemo, useRef, useState } from 'react';
import { PanResponder, StyleSheet, useWindowDimensions, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { addDays, clockText, dayKey, daysBetween, HOUR, minuteOfDay, parseDay } from '#/core/days';
import { clamp, readNumber } from '#/core/read';
import { onDay } from '#/i18n/dayName';
import { t } from '#/i18n/t';
import { fmtHour, fmtTime, longDate } from '#/i18n/time';
import { oftenText, whenText } from '#/rules/agenda/often';
import { prepareToRead } from '#/rules/agenda/phrases';
import { DEFAULT_TIME, localText, momentOf, type Reminder } from '#/rules/agenda/record';
import { nextTimeOf } from '#/rules/agenda/reminder';
import { categoryOfTitle } from '#/rules/agenda/titles';
import { nextHour, readTypedEvent } from '#/rules/agenda/typedEvent';
import { deliveryNeedsHelp } from '#/services/notifications/delivery';
import { showDeliveryCheck } from '#/services/notifications/deliverySlot';
import { getNotifPrefs } from '#/services/notifications/prefs';
import { showToast } from '#/services/toast';
import { addEvent } from '#/state/actions/agenda';
import { addReminder, updateReminder } from '#/state/actions/reminders';
import { useApp } from '#/state/app';
import { withUndo } from '#/state/undo';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { PillChoice } from '#/ui/choices/PillChoice';
import { DateDialog } from '#/ui/fields/DateDialog';
import { seedDate } from '#/ui/fields/dateValue';
import { type RecordField, RecordSheet } from '#/ui/forms/RecordSheet';
import { mayRemind, savedNote, useRemindersOff } from '#/ui/mayRemind';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useKept, useLatest } from '#/ui/useKept';
import { isDaily, reminderAsSaid, seriesAsSaid, titled } from '../event/draft';
import { nearDayName } from '../event/When';
import { Bow, threadPath } from './Bow';

type Draft = { title: string; date: string; repeat: Reminder['repeat']; typedAt?: number };
type Birthday = { title: string; day: string };

export type Writing = { kind: Reminder['kind']; reminder?: Reminder };

/** Waits until the form has closed before the next sheet opens. */
const AFTER_SHEET_MS = 600;

async function warnIfOff(): Promise<void> {
  const { masterEnabled } = await getNotifPrefs();
  if (masterEnabled && (await mayRemind())) {
    // Some phones stop apps in the background, which suppresses their reminders.
    if (await deliveryNeedsHelp()) setTimeout(showDeliveryCheck, AFTER_SHEET_MS);
    return;
  }
  showToast({ tone: 'warn', title: t('reminders.saved'), message: t('agenda.nobodyReminds') });
}

/** The form of a reminder or a birthday. */
export function ReminderSheet({ writing, onClose }: { writing: Writing | null; onClose: () => void }) {
  const shown = useKept(writing);
  const reminder = useLatest(shown?.reminder, useApp().reminders) ?? undefined;
  if (!shown) return null;
  const Form = shown.kind === 'birthday' ? BirthdayForm : ReminderForm;
  return <Form visible={writing !== null} reminder={reminder} onClose={onClose} />;
}

type Props = { visible: boolean; reminder?: Reminder; onClose: () => void };

const LATE = 23;

const proposed = (now: Date): string =>
  now.getHours() < LATE ? nextHour(now) : `${addDays(dayKey(now), 1)}T${DEFAULT_TIME}`;

const isPast = ({ date, repeat }: Draft) =>
  repeat === 'none' && (momentOf(date)?.getTime() ?? 0) <= Date.now();

function ReminderForm({ visible, reminder, onClose }: Props) {
  const app = useApp();
  const isOff = useRemindersOff('reminders');
  const areEventsOff = useRemindersOff();
  const when = momentOf(reminder?.dateISO);
  // The proposed time is the next full hour when the form opens; late in the evening the next morning.
  // biome-ignore lint/correctness/useExhaustiveDependencies: computed once for each opening
  const initial = useMemo<Draft>(
    () => ({
      title: reminder?.title ?? '',
      date: when ? localText(when) : proposed(new Date()),
      repeat: reminder?.repeat ?? 'none',
    }),
    [reminder, visible],
  );
  /** Whether the title says "every day". What was chosen below only changes with that. */
  const isSaidDaily = useRef(false);
  useEffect(() => void prepareToRead(), []);
  const seriesOf = (draft: Draft) => (reminder ? null : seriesAsSaid(draft, initial));
  const said = (draft: Draft): Draft =>
    reminder ? draft : { ...reminderAsSaid(draft, initial), ...seriesOf(draft) };
  const fields: RecordField<Draft>[] = [
    {
      key: 'title',
      kind: 'title',
      placeholder: t('reminders.form.placeholder'),
      label: t(reminder ? 'reminders.form.edit' : 'reminders.form.new'),
      missing: t('reminders.errors.title'),
      // "Regar las plantas todos los días" chooses the repetition below.
      sets: (title, draft) => {
        const isNow = !reminder && isDaily(readTypedEvent(String(title)).recur);
        const dated = reminder ? {} : titled(draft);
        if (isNow === isSaidDaily.current) return dated;
        isSaidDaily.current = isNow;
        return { ...dated, repeat: isNow ? 'daily' : 'none' };
      },
    },
    {
      key: 'date',
      kind: 'own',
      label: t('agenda.field.dateTime'),
      render: (_, change, draft) => <OnThread date={said(draft as Draft).date} onChange={change} />,
      problem: (draft) => (!seriesOf(draft) && isPast(said(draft)) ? t('reminders.errors.past') : null),
    },
    {
      key: 'repeat',
      kind: 'own',
      label: t('agenda.recur.label'),
      render: (value, change, draft) => (
        <PillChoice
          label={t('agenda.recur.label')}
          value={seriesOf(draft as Draft) ? undefined : (value as Draft['repeat'])}
          options={[
            { key: 'none' as const, label: t('reminders.repeat.once') },
            { key: 'daily' as const, icon: 'repeat', label: t('reminders.repeat.daily') },
          ]}
          onChange={change}
        />
      ),
    },
  ];
  const nextOf = (draft: Draft) => {
    const { date, repeat } = said(draft);
    return nextTimeOf({ kind: 'reminder', repeat, dateISO: date } as Reminder);
  };
  return (
    <RecordSheet<Draft>
      visible={visible}
      onClose={onClose}
      fields={fields}
      initial={initial}
      draftName="reminder"
      edited={reminder?.id}
      passing="date"
      follows={(draft) => {
        const next = nextOf(draft);
        if (seriesOf(draft) ? areEventsOff : isOff) return t('agenda.nobodyReminds');
        if (!next || isPast(said(draft))) return null;
        const hours = Math.round((next.getTime() - Date.now()) / HOUR);
        if (hours >= 48) return t('reminders.follows.days', { count: daysBetween(dayKey(), dayKey(next)) });
        return hours < 1 ? t('reminders.follows.soon') : t('reminders.follows.hours', { count: hours });
      }}
      action={(draft) => {
        if (reminder) return t('common.save');
        const series = seriesOf(draft);
        if (series) return t('reminders.form.toAgenda', { often: oftenText(series.recur, series.date) });
        const day = said(draft).date.slice(0, 10);
        return draft.repeat === 'daily'
          ? t('reminders.form.daily')
          : t('reminders.form.on', { day: onDay(day) });
      }}
      onSave={(typed) => {
        const series = seriesOf(typed);
        if (series) {
          const category = categoryOfTitle(series.title, app.pets);
          const note = t('quickAdd.saved', { title: series.title, when: whenText(series) });
          withUndo(app, savedNote(note, areEventsOff), () => addEvent(app, { ...series, category }));
          return;
        }
        const { title, date, repeat } = said(typed);
        const fieldsOf = { title: title.trim(), repeat, dateISO: date };
        // What is ticked stays so under another name.
        const isMoved = date !== initial.date || repeat !== initial.repeat;
        if (reminder)
          updateReminder(app, reminder.id, {
            ...fieldsOf,
            ...(isMoved && { done: false, doneOn: undefined }),
          });
        else addReminder(app, { kind: 'reminder', ...fieldsOf });
        void warnIfOff();
      }}
    />
  );
}

function BirthdayForm({ visible, reminder, onClose }: Props) {
  const app = useApp();
  const isOff = useRemindersOff('reminders');
  const { month, day } = reminder ?? {};
  const known = month && day ? nextTimeOf(reminder!) : null;
  const initial = { title: reminder?.title ?? '', day: known ? dayKey(known) : '' };
  const read = (draft: Birthday) => {
    const date = parseDay(draft.day);
    return date && { month: date.getMonth() + 1, day: date.getDate() };
  };
  return (
    <RecordSheet<Birthday>
      visible={visible}
      onClose={onClose}
      initial={initial}
      draftName="birthday"
      edited={reminder?.id}
      fields={[
        {
          key: 'title',
          kind: 'title',
          placeholder: t('reminders.form.whose'),
          label: t('reminders.form.birthday'),
          missing: t('reminders.errors.name'),
        },
        {
          key: 'day',
          kind: 'day',
          icon: 'gift-outline',
          label: t('reminders.form.day'),
          missing: t('reminders.errors.day'),
        },
      ]}
      follows={(draft) => {
        const on = read(draft);
        if (isOff) return t('agenda.nobodyReminds');
        if (!on) return t('reminders.follows.everyYear');
        const next = nextTimeOf({ kind: 'birthday', ...on } as Reminder);
        return next && t('reminders.follows.birthday', { day: longDate(next), time: fmtTime(next) });
      }}
      action={reminder ? t('common.save') : t('reminders.form.addBirthday')}
      onSave={(draft) => {
        // The form shows 29 February as the 28th in most years. The stored day only changes if the user changes it.
        const fields = { title: draft.title.trim(), ...(draft.day !== initial.day && read(draft)) };
        if (reminder) updateReminder(app, reminder.id, fields);
        else addReminder(app, { kind: 'birthday', repeat: 'yearly', ...fields });
        void warnIfOff();
      }}
    />
  );
}

const [FIRST, LAST] = [7, 22];
const QUARTER = 15;
const HOURS = [9, 12, 15, 18, 21];
const THREAD_HEIGHT = 84;

/** Chooses the time by sliding a bow along a thread, in steps of fifteen minutes. */
function OnThread({ date, onChange }: { date: string; onChange: (date: string) => void }) {
  const { width: windowWidth } = useWindowDimensions();
  const { accent, soft, ink } = useAccentColours();
  const [open, setOpen] = useState<'date' | 'time' | null>(null);
  const [width, setWidth] = useState(0);
  const day = date.slice(0, 10);
  const moment = momentOf(date) ?? new Date();
  const minute = minuteOfDay(moment);
  const room = width || Math.min(windowWidth, 560) - 2 * spacing.xl;
  const xOf = (minutes: number) => (clamp(minutes / 60 - FIRST, 0, LAST - FIRST) / (LAST - FIRST)) * room;
  const at = (x: number) => {
    const minutes = FIRST * 60 + (clamp(x, 0, room) / room) * (LAST - FIRST) * 60;
    return Math.round(minutes / QUARTER) * QUARTER;
  };
  const slide = (minutes: number) => {
    const next = clamp(minutes, 0, 1425);
    if (next !== minute) onChange(`${day}T${clockText(next)}`);
  };
  const pull = PanResponder.create({
    onMoveShouldSetPanResponder: (_, { dx, dy }) => Math.abs(dx) > 4 && Math.abs(dx) > Math.abs(dy),
    onPanResponderMove: ({ nativeEvent }) => slide(at(readNumber(nativeEvent.locationX) ?? 0)),
    onPanResponderTerminationRequest: () => false,
  });
  const pick = (picked: Date | null) => {
    setOpen(null);
    if (!picked) return;
    onChange(
      open === 'date' ? `${dayKey(picked)}T${date.slice(11)}` : `${day}T${clockText(minuteOfDay(picked))}`,
    );
  };
  const time = fmtTime(date);
  return (
    <View style={styles.when} onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}>
      <View style={styles.line}>
        <ScalePressable
          accessibilityLabel={t('dateField.a11yDate', { value: nearDayName(day) })}
          haptic={8}
          dim={0.6}
          onPress={() => setOpen('date')}
          style={styles.day}
        >
          <Words as="h3">{nearDayName(day)}</Words>
          <Icon name="chevron-down" size={16} color={ink} />
        </ScalePressable>
        <ScalePressable
          accessibilityLabel={t('dateField.a11yTime', { value: time })}
          haptic={8}
          dim={0.6}
          onPress={() => setOpen('time')}
          style={styles.day}
        >
          <Words as="numericLarge">{time}</Words>
        </ScalePressable>
      </View>
      <View {...pull.panHandlers} style={styles.thread}>
        <View
          accessible
          role="slider"
          aria-label={t('reminders.form.time')}
          aria-valuetext={time}
          accessibilityActions={[{ name: 'increment' }, { name: 'decrement' }]}
          onAccessibilityAction={({ nativeEvent }) =>
            slide(minute + (nativeEvent.actionName === 'increment' ? QUARTER : -QUARTER))
          }
          style={styles.drawing}
        >
          <Svg width={room + 2 * spacing.xl} height={THREAD_HEIGHT}>
            <Path
              d={threadPath(room + 2 * spacing.xl, 40, xOf(minute) + spacing.xl)}
              stroke={accent}
              strokeWidth={3}
              fill="none"
            />
            <Bow x={xOf(minute) + spacing.xl} y={40} scale={0.62} color={accent} fill={soft} />
          </Svg>
        </View>
        {HOURS.filter((hour) => Math.abs(xOf(hour * 60) - xOf(minute)) > 32).map((hour) => (
          <ScalePressable
            key={hour}
            accessibilityLabel={t('quickAdd.moveTo', { time: fmtHour(hour) })}
            haptic={8}
            onPress={() => slide(hour * 60)}
            style={[styles.hour, { left: xOf(hour * 60) - 24 }]}
          >
            <Words as="caption" tone="secondary">
              {fmtHour(hour)}
            </Words>
          </ScalePressable>
        ))}
      </View>
      <DateDialog open={open} value={seedDate(date)} onDone={pick} />
    </View>
  );
}

const styles = StyleSheet.create({
  when: { paddingTop: spacing.sm },
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.lg },
  day: { flexDirection: 'row', alignItems: 'center', gap: 6, minHeight: 44 },
  thread: { height: THREAD_HEIGHT },
  drawing: { position: 'absolute', left: -spacing.xl, pointerEvents: 'none' },
  hour: { position: 'absolute', top: 50, width: 48, paddingVertical: 12, alignItems: 'center' },
});
