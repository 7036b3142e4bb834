/*
 * Shows the entries of the last fourteen days as a curtain of beads, a legend of areas and a list
 * of days that can be expanded. The screen builds one list of entries from the app's state and the
 * coach's journal; the curtain and the legend work on that whole list, while the days use the part
 * that belongs to the chosen area. The screen also holds which days the user has opened or closed,
 * where each day lies on the page and which single text is being played. The smaller components
 * get these as props and report taps back, so one tap can change several of them.
 */
import { useMemo, useRef, useState } from 'react';
import { type ScrollView, StyleSheet, View } from 'react-native';
import { type DayKey, lastDays } from '#/core/days';
import type { ActivityCategory } from '#/data/modules';
import { dayName } from '#/i18n/dayName';
import { figure } from '#/i18n/figure';
import { t } from '#/i18n/t';
import { fmtTime } from '#/i18n/time';
import {
  type ActivityEvent,
  areaName,
  buildActivity,
  categoriesOf,
  eventDay,
  isDeed,
  isIn,
} from '#/rules/today/feed';
import { dailyCoach } from '#/services/coach/dailyCoach';
import { navigate, open } from '#/services/navigation';
import { keepInJournal } from '#/state/actions/journal';
import { useApp, useLoaded } from '#/state/app';
import { useStored } from '#/storage/stored';
import { mix } from '#/theme/colour';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PillButton } from '#/ui/buttons/PillButton';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { InColumn, Screen } from '#/ui/screen/Screen';
import { AudioPlayer } from '#/ui/sound/AudioPlayer';
import { EmptyState } from '#/ui/surfaces/EmptyState';
import { FlatPanel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useToday } from '#/ui/useToday';
import { BeadSign, Curtain, KINDS, type Kind, useKindColours } from './Curtain';

const DAYS = 14;
/** More entries than anybody makes in that time, so that the number in the heading is right. */
const MOST = 2000;
/** Shorter texts can be read completely in the list, so there is no button to save them. */
const WORTH_KEEPING = 24;

/** The area of an entry; "other" if it belongs to none. */
const kindOf = (event: ActivityEvent): Kind =>
  KINDS.find((kind) => kind !== 'other' && isIn(kind, event)) ?? 'other';

/** The areas with their numbers of entries. A tap shows only one area. */
function Legend({
  events,
  chosen,
  onChoose,
}: {
  /**
   * These are the entries of all areas, not only the chosen one, so the other areas and their
   * numbers stay in place after a tap.
   */
  events: readonly ActivityEvent[];
  chosen: ActivityCategory | 'all';
  onChoose: (category: ActivityCategory | 'all') => void;
}) {
  // An area without entries is left out, and "other" can't be chosen at all. The number uses the
  // same test as the list, so it equals the number of rows that a tap brings up.
  return (
    <View style={styles.legend}>
      {KINDS.filter((kind) => kind !== 'other')
        .filter((kind) => categoriesOf(events).includes(kind))
        .map((kind) => (
          <Area
            key={kind}
            kind={kind}
            count={events.filter((event) => isIn(kind, event)).length}
            isChosen={chosen === kind}
            onPress={() => onChoose(chosen === kind ? 'all' : kind)}
          />
        ))}
    </View>
  );
}

function Area({
  kind,
  count,
  isChosen,
  onPress,
}: {
  kind: ActivityCategory;
  count: number;
  isChosen: boolean;
  onPress: () => void;
}) {
  // Only a chosen area shows its accent as a border. The others have a transparent one of the same
  // width, so the border takes no extra room when it appears.
  const { accent, ink, soft } = useKindColours(kind);
  return (
    <ScalePressable
      onPress={onPress}
      hitSlop={4}
      aria-pressed={isChosen}
      accessibilityLabel={`${t(`activity.category.${kind}`)}, ${figure(count, 0)}`}
      style={[styles.area, isChosen && { backgroundColor: soft, borderColor: accent }]}
    >
      <BeadSign kind={kind} />
      <Words as="bodySmall" tone="text">
        {t(`activity.category.${kind}`)}
      </Words>
      <Words as="h4" color={ink} style={styles.count}>
        {figure(count, 0)}
      </Words>
      {isChosen && <Icon name="close" size={16} color={ink} />}
    </ScalePressable>
  );
}

/**
 * A text of 23 characters gets no tools, one of 24 does. Entries without a coach part drop out at
 * the first test, before its kind is read.
 */
const isWorthKeeping = ({ title, coach }: ActivityEvent) =>
  coach && ['reflection', 'story', 'note'].includes(coach.kind) && title.length >= WORTH_KEEPING;

/** Plays a text of the coach again, or saves it in the journal. */
function CoachTools({
  event,
  isOpen,
  onOpen,
}: {
  event: ActivityEvent;
  /**
   * The parent decides this, since opening one player must close the one in another row.
   */
  isOpen: boolean;
  onOpen: (open: boolean) => void;
}) {
  const app = useApp();
  // Stands before the early return below, as hooks must run in the same order each time. The mark
  // also outlasts the player, because the component stays mounted while it switches between player
  // and buttons.
  const [isKept, setKept] = useState(false);
  const { title, coach } = event;
  if (isOpen)
    return (
      <AudioPlayer
        text={title}
        source={coach?.audioUri ? { uri: coach.audioUri } : null}
        autoPlay
        onClose={() => onOpen(false)}
      />
    );
  const keep = () => {
    // Saved under the day of the entry, which may be up to two weeks back, and not under today.
    // Afterwards the button loses its handler, so a second tap doesn't save the text twice.
    keepInJournal(app, title, eventDay(event));
    setKept(true);
  };
  return (
    <View style={styles.tools}>
      <PillButton icon="volume-medium-outline" title={t('activity.listen')} onPress={() => onOpen(true)} />
      <PillButton
        icon={isKept ? 'checkmark' : 'book-outline'}
        title={t(isKept ? 'activity.savedToDiary' : 'activity.saveToDiary')}
        onPress={isKept ? undefined : keep}
      />
    </View>
  );
}

function Row({
  event,
  heard,
  setHeard,
}: {
  event: ActivityEvent;
  /**
   * The id of the entry that is being played in the whole list, or null. A row compares it with
   * its own id.
   */
  heard: string | null;
  setHeard: (id: string | null) => void;
}) {
  const { id, title, note, ts, noClock, module, route } = event;
  const { hill, flat } = useAccentColours();
  const time = noClock ? '' : fmtTime(ts);
  // Empty parts are dropped before joining, so an entry without a note shows just its area, with
  // no separator left over.
  const about = [areaName(module), note].filter(Boolean).join(' · ');
  // The thread is drawn before the bead and so lies behind it. Without a route the row gets no
  // handler for taps.
  return (
    <Thing
      leading={
        <View style={styles.sign}>
          <View style={[styles.thread, { backgroundColor: mix(hill, flat, 0.45) }]} />
          <BeadSign kind={kindOf(event)} size={20} />
        </View>
      }
      title={title}
      note={about}
      onPress={route && (() => open(route))}
      trailing={
        <Words as="numeric" tone="secondary">
          {time}
        </Words>
      }
    >
      {isWorthKeeping(event) && (
        <CoachTools event={event} isOpen={heard === id} onOpen={(isOpen) => setHeard(isOpen ? id : null)} />
      )}
    </Thing>
  );
}

/**
 * A day with its heading and, if expanded, its rows. What it doesn't need itself, the text being
 * played and its setter, is collected in `hearing` and handed on to each row.
 */
function Day({
  day,
  events,
  countOf,
  isOpen,
  onToggle,
  onPlace,
  ...hearing
}: {
  day: DayKey;
  events: readonly ActivityEvent[];
  countOf: (events: readonly ActivityEvent[]) => number;
  isOpen: boolean;
  onToggle: () => void;
  /**
   * Called on each layout, as the place of a day changes when one above it is opened or closed.
   */
  onPlace: (top: number) => void;
  heard: string | null;
  setHeard: (id: string | null) => void;
}) {
  const colors = useColors();
  const today = useToday();
  return (
    <View style={styles.day} onLayout={({ nativeEvent }) => onPlace(nativeEvent.layout.y)}>
      <ScalePressable onPress={onToggle} aria-expanded={isOpen} hitSlop={6}>
        <InColumn>
          <View style={styles.head}>
            <Words as="h3" style={styles.name}>
              {dayName(day, today)}
            </Words>
            <Words as="numeric" tone="secondary">
              {figure(countOf(events), 0)}
            </Words>
            <Icon name={isOpen ? 'chevron-up' : 'chevron-down'} size={18} color={colors.textTertiary} />
          </View>
        </InColumn>
      </ScalePressable>
      {isOpen && (
        <FlatPanel>
          {events.map((event) => (
            <Row key={event.id} event={event} {...hearing} />
          ))}
        </FlatPanel>
      )}
    </View>
  );
}

/** Everything that the user has done in the last two weeks, day by day. */
export function ActivityScreen() {
  const { fasting, body, habits, mood, water, meds, activityLog, profile, doneDays } = useApp();
  const { journal } = useStored(dailyCoach);
  // Until all of these are loaded, neither the list nor the empty state appears, so nobody is told
  // too early that there is nothing.
  const isRead = useLoaded('activityLog', 'body', 'fasting', 'habits', 'meds', 'mood', 'water', 'doneDays');
  const today = useToday();
  const [category, setCategory] = useState<ActivityCategory | 'all'>('all');
  // Holds only the days that the user has opened or closed. A missing day follows the default,
  // which is why false and missing must stay different.
  const [touched, setTouched] = useState<Record<DayKey, boolean>>({});
  const [heard, setHeard] = useState<string | null>(null);
  const page = useRef<ScrollView>(null);
  // A ref, because new places come with each layout and needn't draw the screen again.
  const places = useRef<Record<DayKey, number>>({});

  const all = useMemo(
    () =>
      buildActivity({ fasting, body, habits, mood, water, meds, activityLog, profile }, journal, {
        days: DAYS,
        max: MOST,
        perSource: MOST,
        today,
      }),
    [fasting, body, habits, mood, water, meds, activityLog, profile, journal, today],
  );
  // A year of entries isn't lost because of two weeks without any.
  const hasOlder = !all.length && doneDays.length > 0;
  const shown = all.filter((event) => isIn(category, event));
  const isTalk = category === 'coach';
  // Outside the coach's area only deeds are counted, though the other entries are listed too. A
  // heading can therefore show a smaller number than there are rows.
  const countOf = (events: readonly ActivityEvent[]) => (isTalk ? events : events.filter(isDeed)).length;
  // The set keeps the order in which the days first appear among the entries, and the defaults
  // below rely on it.
  const days = isRead ? [...new Set(shown.map(eventDay))] : [];
  // How many days are expanded at first: one, or two if only one area is shown.
  const begun = days.slice(0, category === 'all' ? 1 : 2);
  // With all areas shown, only the first of three days starts open; with one area, the first two
  // do. A day that the user has closed stays closed in both cases, because `??` lets false
  // through.
  const isOpen = (day: DayKey) => touched[day] ?? begun.includes(day);
  const curtain = useMemo(
    () =>
      lastDays(today, DAYS).map((day) => {
        const kinds = all.filter((event) => eventDay(event) === day && (isTalk || isDeed(event))).map(kindOf);
        // Sorted by area, so beads of one kind lie together. The sort works in place, but on the
        // new array from `map`, so the shared list keeps its order.
        return { day, kinds: kinds.sort((one, other) => KINDS.indexOf(one) - KINDS.indexOf(other)) };
      }),
    [all, today, isTalk],
  );

  function show(day: DayKey) {
    setTouched((known) => ({ ...known, [day]: true }));
    // Stops a little above the heading. A day whose place was never recorded counts as 0, which
    // leads to the top of the page.
    page.current?.scrollTo({ y: (places.current[day] ?? 0) - spacing.sm });
  }

  return (
    <Screen
      ref={page}
      title={t('activity.title')}
      subtitle={
        !isRead
          ? undefined
          : shown.length
            ? t(isTalk ? 'activity.said' : 'activity.subtitle', { count: countOf(shown) })
            : t('activity.subtitleEmpty')
      }
    >
      {isRead && all.length > 0 && (
        <>
          <Curtain days={curtain} only={category === 'all' ? null : category} onDay={show} />
          <Legend
            events={all}
            chosen={category}
            onChoose={(next) => {
              setCategory(next);
              // The row with the player may be gone in the new area. Without this, the player
              // would start by itself when the row came back.
              setHeard(null);
            }}
          />
        </>
      )}
      {isRead && days.length === 0 && (
        <EmptyState
          icon="time-outline"
          title={t(hasOlder ? 'activity.pausedTitle' : 'activity.emptyTitle')}
          description={t(hasOlder ? 'activity.pausedBody' : 'activity.emptyBody')}
          action={{ label: t('activity.firstGlass'), onPress: () => navigate('Water') }}
        />
      )}
      {days.map((day) => (
        <Day
          key={day}
          day={day}
          events={shown.filter((event) => eventDay(event) === day)}
          countOf={countOf}
          isOpen={isOpen(day)}
          onPlace={(top) => {
            places.current[day] = top;
          }}
          onToggle={() => {
            // Turns round what is visible, not the stored value: a day that is open by default has
            // none yet, and its first tap must store false.
            setTouched((known) => ({ ...known, [day]: !isOpen(day) }));
            setHeard(null);
          }}
          heard={heard}
          setHeard={setHeard}
        />
      ))}
      {days.length > 0 && (
        <InColumn>
          <Words as="caption" tone="secondary">
            {t('activity.privacyNote')}
          </Words>
        </InColumn>
      )}
    </Screen>
  );
}

/**
 * The thread reaches beyond its row at both ends to bridge the gap to its neighbours. The legend's
 * padding is 10 smaller because each area brings 10 of its own.
 */
const styles = StyleSheet.create({
  day: { gap: spacing.sm },
  head: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm, minHeight: 32 },
  name: { flex: 1 },
  legend: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 4, paddingHorizontal: spacing.cardPad - 10 },
  area: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: 36,
    paddingHorizontal: 10,
    borderRadius: 18,
    borderWidth: 1.5,
    borderColor: 'transparent',
  },
  count: { fontSize: 14 },
  sign: { width: 24, alignItems: 'center', justifyContent: 'center', alignSelf: 'stretch' },
  thread: { position: 'absolute', top: -spacing.md, bottom: -spacing.md, width: 2 },
  tools: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm, marginTop: spacing.sm },
});
