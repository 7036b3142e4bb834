import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { clockText, parseDay } from '#/core/days';
import { isGiven } from '#/core/read';
import { facts } from '#/core/text';
import { CATEGORY_LOOKS } from '#/data/agenda/categories';
import { onDay } from '#/i18n/dayName';
import { t, weekdays } from '#/i18n/t';
import { fmtDuration, fmtTime } from '#/i18n/time';
import { durationOf, minutesOfDay } from '#/rules/agenda/day';
import { oftenText } from '#/rules/agenda/often';
import { prepareToRead } from '#/rules/agenda/phrases';
import type { AgendaEvent } from '#/rules/agenda/record';
import { isRecurring } from '#/rules/agenda/recurrence';
import { eventBlocks } from '#/rules/agenda/timeline';
import { agendaOn } from '#/rules/travel/away';
import { showToast } from '#/services/toast';
import { addEvent, afterSleep, changeEvent } from '#/state/actions/agenda';
import { useApp } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { ChoicePill, PillChoice } from '#/ui/choices/PillChoice';
import { Stepper } from '#/ui/fields/Stepper';
import { type RecordField, RecordSheet } from '#/ui/forms/RecordSheet';
import { useRemindersOff } from '#/ui/mayRemind';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useKept } from '#/ui/useKept';
import { categoryName, nameOf, useCategoryColour } from '../looks';
import { isToCome, scheduleEventReminder } from '../scheduleEventReminder';
import { useEventActions } from '../useEventActions';
import { asSaid, changesOf, classesOn, type Editing, type EventDraft, onFirstDay, titled } from './draft';
import { Repeat } from './Repeat';
import { askScope } from './scope';
import { nearDayName, When } from './When';

const QUARTER = 15;
/** Whoever enters a whole day at work needn't tap for each quarter of an hour. */
const stepAt = (minutes: number): number => (minutes < 120 ? QUARTER : minutes < 240 ? 30 : 60);

type Saved = Pick<AgendaEvent, 'title' | 'date' | 'recur'>;

/** Confirms the new date, and warns if reminders are turned off. */
async function confirmSaved(event: Saved): Promise<void> {
  const when = event.date && facts(nearDayName(event.date.slice(0, 10)), fmtTime(event.date));
  const isReminded = await scheduleEventReminder(event);
  showToast({
    tone: isReminded ? 'success' : 'warn',
    title: t('agendaViews.editor.saved'),
    message: isReminded ? when : [when && `${when}.`, t('agenda.nobodyReminds')].filter(Boolean).join(' '),
  });
}

/** The form of an event. `onChildren` opens the list of children, to add one that is missing. */
export function EventSheet({
  editing,
  onClose,
  onChildren,
}: {
  editing: Editing | null;
  onClose: () => void;
  onChildren: () => void;
}) {
  const shown = useKept(editing);
  return shown ? (
    <Form visible={editing !== null} editing={shown} onClose={onClose} onChildren={onChildren} />
  ) : null;
}

function Form({
  visible,
  editing,
  onClose,
  onChildren,
}: {
  visible: boolean;
  editing: Editing;
  onClose: () => void;
  onChildren: () => void;
}) {
  const app = useApp();
  const { agenda, trips, children } = app;
  const colourOf = useCategoryColour();
  const nobodyReminds = useRemindersOff();
  const { remove } = useEventActions();
  const { event } = editing;
  useEffect(() => void prepareToRead(), []);
  // A date in the title is only read for new events. An existing one may be called "Cena del viernes".
  const said = (typed: EventDraft) =>
    event ? typed : afterSleep(onFirstDay(asSaid(typed, editing.draft)), agenda);

  const fields: RecordField<EventDraft>[] = [
    {
      key: 'title',
      kind: 'title',
      placeholder: t('agenda.field.titlePlaceholder'),
      label: t(event ? 'agenda.modal.editTitle' : 'agenda.modal.newTitle'),
      missing: t('agenda.alert.missingTitle'),
      sets: (_, draft) => (event ? {} : titled(draft)),
    },
    {
      key: 'category',
      kind: 'choice',
      short: true,
      label: t('agenda.field.category'),
      options: Object.entries(CATEGORY_LOOKS).map(([key, { icon, outline }]) => ({
        key,
        label: categoryName(key),
        icon: key === editing.draft.category ? icon : outline,
        accent: colourOf(key),
      })),
    },
    {
      key: 'date',
      kind: 'own',
      label: t('agenda.field.dateTime'),
      render: (_, change, draft) => (
        <When draft={said(draft as EventDraft)} ownId={event?.id} onChange={change} />
      ),
      sets: (date, typed) => {
        const before = said(typed);
        const isSameHour = minutesOfDay(date as string) === minutesOfDay(before.date);
        return { placedBy: isSameHour ? before.placedBy : undefined };
      },
    },
    {
      key: 'childId',
      kind: 'own',
      label: t('agenda.field.forWhom'),
      icon: 'people-outline',
      more: !children.length,
      render: (value, change) => (
        <View style={styles.whom}>
          <Words tone="secondary">{t('agenda.field.for')}</Words>
          <PillChoice
            label={t('agenda.field.forWhom')}
            value={(value as string | null) ?? null}
            options={[
              { key: null, label: t('agenda.field.familyOrMe') },
              ...children.map(({ id, name }) => ({ key: id, label: name })),
            ]}
            onChange={change}
          />
          <ChoicePill
            role="button"
            icon="add"
            label={children.length ? '' : t('common.add')}
            spoken={t('agenda.a11y.addKid')}
            onPress={onChildren}
          />
        </View>
      ),
    },
    {
      key: 'durationMin',
      kind: 'own',
      label: t('agenda.field.duration'),
      icon: 'hourglass-outline',
      more: true,
      render: (_, change, draft) => (
        <Length minutes={said(draft as EventDraft).durationMin ?? 60} onChange={change} />
      ),
    },
    {
      key: 'recur',
      kind: 'own',
      label: t('agenda.recur.label'),
      icon: 'repeat',
      more: true,
      render: (value, change, draft) => (
        <Repeat
          rule={value as EventDraft['recur']}
          weekday={parseDay(said(draft as EventDraft).date.slice(0, 10))?.getDay() ?? null}
          onChange={change}
        />
      ),
    },
    {
      key: 'location',
      kind: 'text',
      label: t('agenda.field.location'),
      icon: 'location-outline',
      placeholder: t('agenda.field.locationPlaceholder'),
      more: true,
    },
    {
      key: 'notes',
      kind: 'text',
      label: t('agenda.field.notes'),
      icon: 'document-text-outline',
      placeholder: t('agenda.field.notesPlaceholder'),
      multiline: true,
      more: true,
    },
  ];

  const follows = (typed: EventDraft): string => {
    const draft = said(typed);
    if (!draft.date) return t('agenda.follows.noDate');
    const day = draft.date.slice(0, 10);
    const start = minutesOfDay(draft.date) ?? 0;
    const isCrossed = (from: number, to: number) => from < start + durationOf(draft) && start < to;
    const other = eventBlocks(agendaOn(agenda, trips, day), day).find(
      ({ e, done, startMin, endMin }) => e.id !== event?.id && !done && isCrossed(startMin, endMin),
    );
    if (other) return t('agenda.follows.crosses', { title: nameOf(other.e), time: fmtTime(other.e.date) });
    const lesson = classesOn(app, day).find(({ span }) => isCrossed(...span));
    if (lesson) {
      const time = fmtTime(`${day}T${clockText(lesson.span[0])}`);
      return t('agenda.follows.crosses', { title: lesson.title, time });
    }
    if (!isToCome(draft)) return t('agenda.follows.past');
    if (nobodyReminds) return t('agenda.nobodyReminds');
    return t('agenda.follows.reminds', { day: onDay(draft.date.slice(0, 10)), time: fmtTime(draft.date) });
  };

  const action = (typed: EventDraft): string => {
    const { date, recur } = said(typed);
    const day = parseDay(date.slice(0, 10));
    if (event) return t('common.save');
    if (!day) return t('agenda.action.add');
    if (recur) return t('quickAdd.addTo', { day: oftenText(recur, date) });
    const name = nearDayName(date.slice(0, 10));
    return isGiven(name) && [t('agenda.day.today'), t('agenda.day.tomorrow')].includes(name)
      ? t('agenda.action.addNear', { day: name.toLowerCase() })
      : t('agenda.action.addOn', { day: weekdays('long')[day.getDay()] });
  };

  const save = async (typed: EventDraft) => {
    const { typedAt: _, ...draft } = said(typed);
    if (!event) {
      addEvent(app, { ...draft, title: draft.title.trim() });
      editing.onSaved?.();
      void confirmSaved(draft);
      return undefined;
    }
    const changes = changesOf(draft, editing.draft);
    if (!Object.keys(changes).length) return undefined;
    // A change of the repetition always applies to the whole series.
    const scope = 'recur' in changes || !isRecurring(event) ? 'all' : await askScope(event, 'change');
    // The user cancelled the question. An empty text keeps the form open without an error message.
    if (!scope) return '';
    changeEvent(app, event, changes, scope);
    if (changes.date !== undefined) void confirmSaved(draft);
    return undefined;
  };

  // A new one that came with a title, from a sentence, is another than an empty one at the same hour.
  const { date, title } = editing.draft;
  const opened = event ? `${event.id} ${date}` : `new ${date} ${title}`.trim();
  return (
    <RecordSheet<EventDraft>
      visible={visible}
      onClose={onClose}
      fields={fields}
      initial={editing.draft}
      action={action}
      follows={follows}
      onSave={save}
      draftName="event"
      edited={editing.isBlank ? null : opened}
      passing="date"
      onDelete={event && (() => void remove(event).then((isGone) => isGone && onClose()))}
    />
  );
}

function Length({ minutes, onChange }: { minutes: number; onChange: (minutes: number) => void }) {
  const { ink } = useAccentColours();
  const label = t('agenda.field.duration');
  return (
    <View style={styles.line}>
      <Icon name="hourglass-outline" size={20} color={ink} style={styles.icon} />
      <Words style={styles.grow}>{label}</Words>
      <Stepper
        label={label}
        value={minutes}
        step={stepAt}
        least={QUARTER}
        most={24 * 60}
        text={fmtDuration(minutes)}
        onChange={onChange}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.md, minHeight: 46 },
  icon: { width: 24 },
  grow: { flex: 1 },
  whom: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: spacing.sm,
    paddingVertical: spacing.xs,
  },
});
