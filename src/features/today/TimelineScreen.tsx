/*
 * Shows the day as a list along a ribbon of sky colours, with a sun at the current time, and puts
 * entries without a time in panels below. useDay gathers the stored records and builds the
 * entries, the totals and the current minute in one go, so that they agree with each other. Times
 * decides where the sun stands among the sorted entries. The sun then reports its measured height,
 * and Ribbon uses it to pale the part still to come. Nothing of the day is shown until the
 * collections named in TimelineScreen are loaded.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { dayKey } from '#/core/days';
import { capitalise, facts } from '#/core/text';
import { MODULES } from '#/data/modules';
import { fmtMoney } from '#/i18n/money';
import { t } from '#/i18n/t';
import { fmtMinute, longDate } from '#/i18n/time';
import { filterChecklistByInterest } from '#/rules/profile/interests';
import { getTodayItems } from '#/rules/today/checklist';
import { buildDayTimeline, routeOf, type TimelineItem } from '#/rules/today/timeline';
import { open } from '#/services/navigation';
import { useApp, useLived, useLoaded } from '#/state/app';
import { contrast, mix } from '#/theme/colour';
import { skyAt } from '#/theme/ground';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { FILL } from '#/ui/screen/layout';
import { Screen } from '#/ui/screen/Screen';
import { EmptyState } from '#/ui/surfaces/EmptyState';
import { FlatPanel, Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Heading } from '#/ui/text/Heading';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useTheme } from '#/ui/theme';
import { useTimeColumn } from '#/ui/time/timeWidth';
import { useHour } from '#/ui/useHour';
import { useNow } from '#/ui/useNow';
import { useToday } from '#/ui/useToday';

const RIBBON = 36;
/**
 * The size of the visible disc. The style adds 8 for a border of 4 on both sides, so the disc is
 * exactly as wide as the ribbon.
 */
const SUN = 36;
/** The distance between a time and the ribbon. */
const GAP = 6;
/** The hours whose sky colours the ribbon has, from top to bottom. */
const LIGHTS = [7, 12, 16, 20, 22.5];
/**
 * Five points for an hour: 90 minutes add 7.5, and from six hours on the gap stays at 30, so a
 * quiet afternoon doesn't stretch the list.
 */
const FURTHER_A_MINUTE = 5 / 60;
const FURTHEST = 30;

/**
 * The route also picks the icon, so whatever routeOf returns must have an entry in MODULES.
 */
const signOf = (item: TimelineItem) => MODULES[routeOf(item)].icon;

/**
 * Takes the records out of the state one by one, so that the memo depends on those it uses and not
 * on the whole state. A record that is newly used in here must be added to the list of
 * dependencies too, or the day would stay as it was when that record changes.
 */
function useDay() {
  const app = useLived(useToday());
  const { agenda, meals, meds, habits, water, selfcare, savedPlans, reminders, cleaning } = app;
  const { profile, limits, exercise, fasting, emptyStomach } = app;
  const { payments, school, budget, subscriptions, debts, assignments, activeDays } = app;
  const now = useNow();
  return useMemo(() => {
    const records = {
      agenda,
      meals,
      meds,
      habits,
      water,
      selfcare,
      savedPlans,
      reminders,
      cleaning,
      profile,
    };
    // The checklist is built once and used twice: in full for the timeline, and filtered by
    // interest for the totals. The subtitle can therefore count fewer things than the list shows.
    const todayItems = getTodayItems({ ...records, limits, emptyStomach }, now);
    const dues = { payments, school, budget, subscriptions, debts, activeDays };
    return {
      ...buildDayTimeline(
        { todayItems, exercise, fasting, limits, emptyStomach, assignments, agenda, ...dues },
        now,
      ),
      // Hours for eating and bills aren't counted, as on the home.
      totals: filterChecklistByInterest(todayItems, profile).totals,
    };
  }, [
    agenda,
    meals,
    meds,
    habits,
    water,
    selfcare,
    savedPlans,
    reminders,
    cleaning,
    profile,
    limits,
    activeDays,
    emptyStomach,
    exercise,
    fasting,
    payments,
    school,
    budget,
    subscriptions,
    debts,
    assignments,
    now,
  ]);
}

const lightsOf = (isDark: boolean) =>
  LIGHTS.map((hour) => {
    // The evening colours, at 20 and 22.5, lean towards the horizon, the earlier ones towards the
    // sun.
    const { sun, horizon } = skyAt(hour, isDark);
    return mix(sun, horizon, hour > 19 ? 0.7 : 0.2);
  });

/** The colour of the ribbon at a given position. */
function lightAt(along: number, isDark: boolean): string {
  // Five colours make four equal stretches. At 0.3 the position is 1.2, which is a fifth of the
  // way from the colour of 12 to that of 16. At 1 there is no next colour, so the last is mixed
  // with itself.
  const lights = lightsOf(isDark);
  const at = along * (lights.length - 1);
  const before = Math.floor(at);
  return mix(lights[before]!, lights[before + 1] ?? lights[before]!, at - before);
}

/** The space above a row, which grows with the time since the previous row. */
const gapBefore = (minutes: number | null, before: number | null | undefined) =>
  minutes === null || before == null ? 0 : Math.min(FURTHEST, (minutes - before) * FURTHER_A_MINUTE);

/** With very large text the time stands above the words, and has no column. */
const widthOf = (column: number | undefined) => (column ? column + GAP : 0);

function Timed({
  item,
  gap,
  isPast,
  sameTime,
  along,
}: {
  /**
   * One row of the ribbon. Times works out all that depends on the neighbours, such as the gap and
   * whether the time was just written, so a row knows nothing of the others.
   */
  item: TimelineItem;
  gap: number;
  isPast: boolean;
  sameTime: boolean;
  /** The position on the ribbon, from 0 to 1. */
  along: number;
}) {
  // `along` comes from the row's number and not from its hour, because the gradient too is spread
  // over the height of the list. The colour behind the icon is therefore an estimate, as rows
  // differ in height.
  const { colors, isDark } = useTheme();
  const column = useTimeColumn();
  // In dark mode some parts of the ribbon are too bright for white text.
  const isBright = isDark && isPast && contrast(colors.text, lightAt(along, isDark)) < 3;
  const { title, subtitle, minutes, done } = item;
  const quiet = done || isPast;
  // With a column, an untimed or repeated time is still an empty text of full width, which keeps
  // the icons in line on the ribbon. Without a column a repeated time is left out altogether.
  const time = (
    <Words
      as="numeric"
      tone={quiet ? 'secondary' : 'text'}
      style={column ? { width: widthOf(column) } : null}
    >
      {minutes === null || sameTime ? '' : fmtMinute(minutes)}
    </Words>
  );
  // The label is put together separately from the visible words, so that a row whose time is left
  // blank still says it.
  return (
    <ScalePressable
      onPress={() => open(routeOf(item))}
      // The time is only written once for all that takes place then.
      accessibilityLabel={facts(
        minutes !== null && fmtMinute(minutes),
        title,
        subtitle,
        done && t('dayTimeline.actions.complete'),
      )}
      style={[styles.row, { marginTop: gap }]}
    >
      {column ? time : null}
      <View style={styles.onRibbon}>
        <Icon
          name={done ? 'checkmark' : signOf(item)}
          size={done ? 20 : 17}
          color={isBright ? colors.background : colors.text}
        />
      </View>
      <View style={styles.words}>
        {column || sameTime ? null : time}
        <Words as="h4" tone={quiet ? 'secondary' : 'text'}>
          {title}
        </Words>
        {subtitle ? (
          <Words as="bodySmall" tone="secondary">
            {subtitle}
          </Words>
        ) : null}
      </View>
    </ScalePressable>
  );
}

/** The current time as a sun on the ribbon. */
function NowMarker({ min, gap, onPlace }: { min: number; gap: number; onPlace: (y: number) => void }) {
  // onLayout gives a position within the parent, which is the same view that holds the ribbon. The
  // middle of the marker can thus serve directly as the point where the pale part begins.
  const { isDark, colors } = useTheme();
  const column = useTimeColumn();
  const { sun } = skyAt(useHour(), isDark);
  return (
    <View
      style={[styles.row, styles.now, { marginTop: gap }]}
      onLayout={({ nativeEvent: { layout } }) => onPlace(layout.y + layout.height / 2)}
    >
      {column ? (
        <Words as="numeric" style={{ width: widthOf(column) }}>
          {fmtMinute(min)}
        </Words>
      ) : null}
      <View style={styles.onRibbon}>
        <View style={[styles.glow, { backgroundColor: sun }]} />
        <View style={[styles.sun, { backgroundColor: sun, borderColor: colors.background }]} />
      </View>
      <Words as="eyebrow" style={styles.words}>
        {column ? t('timeline.now') : `${t('timeline.now')} ${fmtMinute(min)}`}
      </Words>
    </View>
  );
}

/** The day as a ribbon in the colours of the sky. The part after the current time is pale. */
function Ribbon({ now }: { now: number | null }) {
  // With null nothing is paled, which is the case until the marker was measured. With 0 the whole
  // ribbon is pale, as the day's first entry is still to come.
  const { isDark, colors } = useTheme();
  // LinearGradient's type asks for at least two colours, which map() can't promise. The cast holds
  // as long as LIGHTS has two hours or more.
  const lights = lightsOf(isDark) as [string, string, ...string[]];
  return (
    <View style={[styles.ribbon, { left: spacing.cardPad + widthOf(useTimeColumn()) }]}>
      <LinearGradient colors={lights} style={FILL} />
      {now !== null && (
        <View
          style={[
            styles.ahead,
            { top: now, backgroundColor: colors.background, opacity: isDark ? 0.8 : 0.7 },
          ]}
        />
      )}
    </View>
  );
}

function Times({ timed, nowMinutes }: { timed: readonly TimelineItem[]; nowMinutes: number }) {
  // Filled by the marker after its first layout, and again whenever it moves, for example when the
  // time passes an entry.
  const [place, setPlace] = useState<number | null>(null);
  // The first entry that is due now or later. With entries at 480, 600 and 720 and the time at 600
  // this is 1, so the sun stands above the entry of 600. It relies on `timed` being sorted.
  const next = timed.findIndex(({ minutes }) => (minutes ?? Number.POSITIVE_INFINITY) >= nowMinutes);
  // Before the first entry of the day, the sun is above the ribbon.
  const nowAt = next === 0 ? -1 : next < 0 ? timed.length : next;
  // Made once and placed at one of two spots below. Before the first entry nowAt is -1, which fits
  // neither, so no marker is drawn.
  const marker = (
    <NowMarker
      key="now"
      min={nowMinutes}
      gap={gapBefore(nowMinutes, timed[nowAt - 1]?.minutes)}
      onPlace={setPlace}
    />
  );
  return (
    <View style={styles.times}>
      <Ribbon now={nowAt < 0 ? 0 : place} />
      {timed.map((item, at) => {
        // The row after the sun measures its gap from the sun. Between 480 and 720 with the time
        // at 600, both gaps are 10; measured from the previous entry, the second would count the
        // first two hours again.
        const before = at === nowAt ? nowMinutes : timed[at - 1]?.minutes;
        return [
          at === nowAt && marker,
          <Timed
            key={item.id}
            item={item}
            gap={gapBefore(item.minutes, before)}
            isPast={item.minutes !== null && item.minutes < nowMinutes}
            along={(at + 0.5) / timed.length}
            sameTime={at > 0 && at !== nowAt && item.minutes === timed[at - 1]!.minutes}
          />,
        ];
      })}
      {nowAt === timed.length && marker}
    </View>
  );
}

/**
 * Lists what has no time. Things already done lie in a flat panel, and the panel with the rest
 * overlaps its lower edge.
 */
function Whenever({ items }: { items: readonly TimelineItem[] }) {
  const { budget } = useApp();
  const { ink } = useAccentColours();
  const row = (item: TimelineItem) => {
    const { id, title, subtitle, done, amount = 0, currency } = item;
    // Entries without an amount give false here, which becomes undefined for `trailing`. An entry
    // without its own currency uses that of the budget.
    const money = amount > 0 && <Words as="numeric">{fmtMoney(amount, currency ?? budget.currency)}</Words>;
    return (
      <Thing
        key={id}
        icon={signOf(item)}
        title={title}
        note={subtitle}
        done={done}
        onPress={() => open(routeOf(item))}
        trailing={done ? <Icon name="checkmark" size={20} color={ink} /> : money || undefined}
      />
    );
  };
  // Both filters keep the given order, so ticking something off moves it to the other panel
  // without mixing up the rest.
  const [done, waiting] = [items.filter((item) => item.done), items.filter((item) => !item.done)];
  return (
    <View>
      {done.length > 0 && <FlatPanel style={waiting.length > 0 && styles.tucked}>{done.map(row)}</FlatPanel>}
      {waiting.length > 0 && <Panel style={done.length > 0 && styles.over}>{waiting.map(row)}</Panel>}
    </View>
  );
}

/** Today's entries in order of time, followed by those without a time. */
export function TimelineScreen() {
  const isRead = useLoaded(
    'agenda',
    'meals',
    'meds',
    'habits',
    'selfcare',
    'savedPlans',
    'payments',
    'school',
    'budget',
    'reminders',
    'cleaning',
  );
  // Runs before everything is loaded as well, since a hook can't be skipped. For that reason each
  // part below checks isRead first, or an empty state could flash up while records are still being
  // read.
  const { timed, anytime, count, totals, nowMinutes } = useDay();
  const counts = isRead && totals.total ? ` · ${t('today.progress.label', totals)}` : '';
  // The exact opposite of the case in which Times sets nowAt to -1: the time has to be later than
  // the first entry, not equal to it. Change both together, or the screen and the ribbon would
  // disagree on where the sun is.
  const isOnRibbon = timed.length > 0 && nowMinutes > (timed[0]!.minutes ?? Number.POSITIVE_INFINITY);
  return (
    <Screen
      title={t('timeline.title')}
      subtitle={capitalise(longDate(new Date())) + counts}
      sun={isOnRibbon ? 'glow' : undefined}
    >
      {isRead && count === 0 && (
        <EmptyState icon="sunny-outline" title={t('timeline.empty')} description={t('timeline.emptyWhy')} />
      )}
      {isRead && timed.length > 0 && <Times key={dayKey()} timed={timed} nowMinutes={nowMinutes} />}
      {isRead && anytime.length > 0 && (
        <>
          <Heading>{t('timeline.anytime')}</Heading>
          <Whenever items={anytime} />
        </>
      )}
    </Screen>
  );
}

/**
 * `ribbon` takes back the left and right of FILL, so that its width and the left given by Ribbon
 * apply. The 24 of `tucked` and `over` belong together: the padding makes room for exactly the
 * part that the second panel covers.
 */
const styles = StyleSheet.create({
  times: { paddingHorizontal: spacing.cardPad, paddingVertical: spacing.xs },
  ribbon: {
    ...FILL,
    left: undefined,
    right: undefined,
    width: RIBBON,
    borderRadius: RIBBON / 2,
    overflow: 'hidden',
  },
  ahead: { position: 'absolute', left: 0, right: 0, bottom: 0 },
  row: { flexDirection: 'row', alignItems: 'flex-start', minHeight: 47, paddingVertical: 4 },
  now: { alignItems: 'center' },
  onRibbon: { width: RIBBON, minHeight: 24, alignItems: 'center', justifyContent: 'center' },
  glow: { position: 'absolute', width: 92, height: 92, borderRadius: 46, opacity: 0.16 },
  sun: { width: SUN + 8, height: SUN + 8, borderRadius: SUN, borderWidth: 4 },
  words: { flex: 1, paddingLeft: spacing.lg },
  tucked: { paddingBottom: 24 },
  over: { marginTop: -24 },
});
