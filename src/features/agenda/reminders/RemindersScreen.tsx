import { useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { parseDay } from '#/core/days';
import { capitalise, facts } from '#/core/text';
import { t } from '#/i18n/t';
import { fmtTime, longDate, shortDay } from '#/i18n/time';
import type { Reminder } from '#/rules/agenda/record';
import { comesAgain, isReminderDone, nextTimeOf, shownTimeOf } from '#/rules/agenda/reminder';
import { untilReminder } from '#/rules/agenda/untilText';
import { removeReminder, toggleReminder } from '#/state/actions/reminders';
import { useApp, useLoaded } from '#/state/app';
import { withUndo } from '#/state/undo';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { Tappable } from '#/ui/buttons/ScalePressable';
import { Rows } from '#/ui/lists/Rows';
import { FadeInUp } from '#/ui/motion';
import { useFrame } from '#/ui/screen/frame';
import { Screen } from '#/ui/screen/Screen';
import { Fold } from '#/ui/surfaces/Fold';
import { Hill } from '#/ui/surfaces/Hill';
import { FlatPanel, Panel } from '#/ui/surfaces/Panel';
import { RowActions } from '#/ui/surfaces/RowActions';
import { Heading } from '#/ui/text/Heading';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useNow } from '#/ui/useNow';
import { useToday } from '#/ui/useToday';
import { ModuleHistory } from '#/ui/widgets/ModuleHistory';
import { Bow, threadPath } from './Bow';
import { ReminderSheet, type Writing } from './ReminderSheet';

const VIOLET = '#6D4BD0';
const THREAD = '#FFD489';

/** The font sizes from the first to the last reminder: the sooner one is due, the larger it is. */
const SIZES = [28, 24, 20, 17, 15];
const HEIGHTS = [65, 62, 57, 53, 50];
const MOST_PAST = 3;
/** The width of the column with the times, and the average width of a letter relative to its height. */
const UNTIL = 124;
const LETTER = 0.56;

export type Ahead = { reminder: Reminder; when: Date };

/** Coming reminders, the next first, and past ones, the latest first. */
function sorted(reminders: readonly Reminder[], now: Date): { ahead: Ahead[]; past: Reminder[] } {
  const ahead: Ahead[] = [];
  const past: Reminder[] = [];
  for (const reminder of reminders) {
    const when = shownTimeOf(reminder, now);
    const isOver = !when || (!comesAgain(reminder) && (reminder.done || when <= now));
    if (isOver) past.push(reminder);
    else ahead.push({ reminder, when });
  }
  const timeOf = ({ dateISO }: Reminder) => Date.parse(dateISO ?? '') || 0;
  return {
    ahead: ahead.sort((a, b) => a.when.getTime() - b.when.getTime()),
    past: past.sort((a, b) => timeOf(b) - timeOf(a)),
  };
}

function noteOf({ reminder, when }: Ahead): string {
  if (reminder.kind === 'birthday') return t('reminders.birthdayOn', { day: shortDay(when) });
  return reminder.repeat === 'daily'
    ? t('reminders.dailyAt', { time: fmtTime(when) })
    : facts(shortDay(when), fmtTime(when));
}

/** Reminders and birthdays, each with the time left until then. */
export function RemindersScreen({ embedded = false }: { embedded?: boolean }) {
  const { reminders } = useApp();
  const isRead = useLoaded('reminders');
  const today = useToday();
  const now = useNow();
  const [writing, setWriting] = useState<Writing | null>(null);
  const [open, setOpen] = useState<string | null>(null);
  const { ahead, past } = sorted(reminders, now);
  const [next, ...later] = ahead;
  const toggle = (id: string) => setOpen(open === id ? null : id);
  return (
    <Screen
      embedded={embedded}
      accent={VIOLET}
      title={t('reminders.title')}
      subtitle={capitalise(longDate(parseDay(today)!))}
    >
      {isRead ? (
        <Hill embedded={embedded}>
          <Next
            next={next}
            now={now}
            embedded={embedded}
            isOpen={open === next?.reminder.id}
            onPress={() => next && toggle(next.reminder.id)}
          />
          {next && open === next.reminder.id ? (
            <Panel>
              <Actions
                reminder={next.reminder}
                onEdit={setWriting}
                onToggle={() => toggle(next.reminder.id)}
              />
            </Panel>
          ) : null}
          <View style={styles.buttons}>
            <PrimaryButton
              tone="white"
              leadingIcon="add"
              title={t('reminders.add')}
              onPress={() => setWriting({ kind: 'reminder' })}
              style={styles.button}
            />
            <PrimaryButton
              variant="secondary"
              leadingIcon="gift"
              title={t('reminders.addBirthday')}
              onPress={() => setWriting({ kind: 'birthday' })}
              style={styles.button}
            />
          </View>
        </Hill>
      ) : null}
      {later.length > 0 ? (
        <>
          <Heading>{t('reminders.later')}</Heading>
          <Panel>
            <View style={styles.rows}>
              <Rows>
                {later.map((one, at) => (
                  <Row
                    key={one.reminder.id}
                    one={one}
                    now={now}
                    place={Math.min(at, SIZES.length - 1)}
                    isOpen={open === one.reminder.id}
                    onToggle={() => toggle(one.reminder.id)}
                    onEdit={setWriting}
                  />
                ))}
              </Rows>
            </View>
          </Panel>
        </>
      ) : null}
      {past.length > 0 ? <Past reminders={past} open={open} onToggle={toggle} onEdit={setWriting} /> : null}
      {isRead ? <ModuleHistory module="reminders" folded /> : null}
      <ReminderSheet writing={writing} onClose={() => setWriting(null)} />
    </Screen>
  );
}

const KNOT_Y = 66;
const DRAWING = 150;
/** Half of the bow's width. */
const BOW = 70;
/** How far the loose end of the ribbon extends to the left. */
const TAIL = 48;
/** The font size of the text beside the bow, if it is short. */
const GIGA = 64;
const LINE = 74;

function Next({
  next,
  now,
  embedded,
  isOpen,
  onPress,
}: {
  next?: Ahead;
  now: Date;
  embedded: boolean;
  isOpen: boolean;
  onPress: () => void;
}) {
  const { width } = useWindowDimensions();
  const { gutter } = useFrame();
  const out = embedded ? spacing.cardPad : gutter + spacing.cardPad;
  const [room, setRoom] = useState(width - 2 * (gutter + spacing.cardPad));
  const all = room + 2 * out;
  const knot = all - 97;
  const text = next && untilReminder(next.reminder, next.when, now);
  // The text must end before the bow begins.
  const size = Math.min(GIGA, Math.floor((knot - out - BOW) / ((text?.length ?? 1) * LETTER)));
  return (
    <FadeInUp key={next?.reminder.id ?? 'none'} distance={6}>
      <View onLayout={({ nativeEvent }) => setRoom(nativeEvent.layout.width)}>
        <View style={[styles.drawing, { left: -out }]}>
          <Svg width={all} height={DRAWING} aria-hidden>
            <Path
              d={threadPath(all, next ? KNOT_Y : KNOT_Y + 6, next && knot)}
              stroke={THREAD}
              strokeWidth={3.5}
              fill="none"
            />
            {next ? <Bow x={knot} y={KNOT_Y} color={THREAD} fill="rgba(255,255,255,0.14)" /> : null}
          </Svg>
        </View>
        {next && text ? (
          <Tappable
            onPress={onPress}
            aria-expanded={isOpen}
            accessibilityLabel={facts(text, next.reminder.title, noteOf(next))}
            scaleTo={0.99}
          >
            <Words
              as="numericGiga"
              lines={1}
              maxFontSizeMultiplier={1}
              style={{ fontSize: size, lineHeight: LINE }}
            >
              {text}
            </Words>
            <Words as="h2" lines={2} style={[styles.title, { width: knot - out - TAIL }]}>
              {next.reminder.title}
            </Words>
            <Words tone="secondary">
              {comesAgain(next.reminder) ? noteOf(next) : whenOf(next.when, now)}
            </Words>
          </Tappable>
        ) : (
          <View style={styles.none}>
            <Words as="displayMedium">{t('reminders.empty')}</Words>
          </View>
        )}
      </View>
    </FadeInUp>
  );
}

const whenOf = (when: Date, now: Date) =>
  when.toDateString() === now.toDateString()
    ? t('reminders.todayAt', { time: fmtTime(when) })
    : facts(capitalise(longDate(when)), fmtTime(when));

type Opening = { isOpen: boolean; onToggle: () => void; onEdit: (writing: Writing) => void };

function Row({
  one,
  now,
  place,
  isOpen,
  onToggle,
  onEdit,
}: { one: Ahead; now: Date; place: number } & Opening) {
  const { ink } = useAccentColours();
  const { warningInk } = useColors();
  const { reminder, when } = one;
  const text = untilReminder(reminder, when, now);
  // A long text like "en 12 días" is smaller, to fit into the same column as "ahora".
  const size = Math.min(SIZES[place]!, Math.floor(UNTIL / (text.length * LETTER)));
  return (
    <View>
      <Tappable
        accessibilityLabel={[text, reminder.title, noteOf(one)].join(', ')}
        aria-expanded={isOpen}
        onPress={onToggle}
        scaleTo={0.99}
        style={[styles.row, { minHeight: HEIGHTS[place] }]}
      >
        <Words
          as="numericHuge"
          color={ink}
          lines={1}
          maxFontSizeMultiplier={1}
          style={[styles.until, { fontSize: size, lineHeight: size + 6 }]}
        >
          {text}
        </Words>
        <View style={styles.words}>
          <Words as="h4" lines={isOpen ? undefined : 2}>
            {reminder.title}
          </Words>
          <Words as="bodySmall" tone="secondary">
            {noteOf(one)}
          </Words>
          {isOpen && reminder.note ? <Words as="bodySmall">{reminder.note}</Words> : null}
        </View>
        {reminder.kind === 'birthday' ? <Icon name="gift" size={20} color={warningInk} /> : null}
      </Tappable>
      {isOpen ? <Actions reminder={reminder} onEdit={onEdit} onToggle={onToggle} /> : null}
    </View>
  );
}

function Actions({ reminder, onEdit, onToggle }: { reminder: Reminder } & Omit<Opening, 'isOpen'>) {
  const app = useApp();
  const isDone = isReminderDone(reminder);
  return (
    <FadeInUp distance={6}>
      <RowActions
        actions={[
          {
            title: t(isDone ? 'dayTimeline.actions.again' : 'dayTimeline.actions.complete'),
            icon: isDone ? 'arrow-undo-outline' : 'checkmark',
            onPress: () => {
              onToggle();
              toggleReminder(app, reminder.id);
            },
          },
          {
            title: t('common.edit'),
            icon: 'pencil',
            onPress: () => onEdit({ kind: reminder.kind, reminder }),
          },
          {
            title: t('reminders.delete'),
            icon: 'trash-outline',
            danger: true,
            onPress: () =>
              withUndo(app, t('reminders.deleted', { name: reminder.title }), () =>
                removeReminder(app, reminder.id),
              ),
          },
        ]}
      />
    </FadeInUp>
  );
}

/** Past reminders. Only the latest ones are shown at first. */
function Past({
  reminders,
  open,
  onToggle,
  onEdit,
}: {
  reminders: readonly Reminder[];
  open: string | null;
  onToggle: (id: string) => void;
  onEdit: (writing: Writing) => void;
}) {
  const row = (reminder: Reminder) => {
    const when = nextTimeOf(reminder);
    return (
      <View key={reminder.id}>
        <Tappable
          onPress={() => onToggle(reminder.id)}
          aria-expanded={open === reminder.id}
          style={styles.past}
        >
          <Words as="bodySmall" tone="secondary" style={styles.until}>
            {t(reminder.done ? 'reminders.when.done' : 'reminders.when.past')}
          </Words>
          <Words as="h4" tone="secondary" lines={2} style={styles.words}>
            {reminder.title}
          </Words>
          <Words as="bodySmall" tone="secondary">
            {when ? (when.toDateString() === new Date().toDateString() ? fmtTime(when) : shortDay(when)) : ''}
          </Words>
        </Tappable>
        {open === reminder.id ? (
          <Actions reminder={reminder} onEdit={onEdit} onToggle={() => onToggle(reminder.id)} />
        ) : null}
      </View>
    );
  };
  const older = reminders.slice(MOST_PAST, 50);
  return (
    <>
      <FlatPanel>{reminders.slice(0, MOST_PAST).map(row)}</FlatPanel>
      {older.length ? (
        <Fold flat title={t('reminders.older', { count: reminders.length - MOST_PAST })}>
          {older.map(row)}
        </Fold>
      ) : null}
    </>
  );
}

const styles = StyleSheet.create({
  drawing: { position: 'absolute', top: 0, pointerEvents: 'none' },
  title: { marginTop: spacing.md },
  none: { paddingTop: 96 },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm, marginTop: spacing.sm },
  /** Side by side where both names have room. */
  button: { flexGrow: 1, flexBasis: 'auto', paddingHorizontal: spacing.md },
  rows: { paddingVertical: spacing.sm },
  row: {
    flexDirection: 'row',
    alignItems: 'baseline',
    paddingHorizontal: spacing.cardPad,
    paddingTop: spacing.sm,
  },
  until: { width: UNTIL },
  words: { flex: 1 },
  past: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    minHeight: 46,
    paddingVertical: spacing.sm,
    paddingHorizontal: spacing.cardPad,
  },
});
