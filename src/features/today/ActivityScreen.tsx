import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { DayKey } from '#/core/days';
import { AREA_LABEL } from '#/data/areas';
import { moduleByLog } from '#/data/modules';
import { dayName } from '#/i18n/dayName';
import { figure } from '#/i18n/figure';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { fmtTime } from '#/i18n/time';
import {
  type ActivityCategory,
  type ActivityEvent,
  areaName,
  buildActivity,
  categoriesOf,
  eventDay,
  isIn,
} from '#/rules/today/feed';
import { dailyCoach } from '#/services/coach/dailyCoach';
import { navigate, open } from '#/services/navigation';
import { keepInJournal } from '#/state/actions/journal';
import { useApp, useLoaded } from '#/state/app';
import { useStored } from '#/storage/stored';
import { SECTION_ACCENTS, type SectionId } from '#/theme/accents';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PillButton } from '#/ui/buttons/PillButton';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { FilterLine } from '#/ui/lists/FilterLine';
import { InColumn, Screen } from '#/ui/screen/Screen';
import { AudioPlayer } from '#/ui/sound/AudioPlayer';
import { EmptyState } from '#/ui/surfaces/EmptyState';
import { Lying } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useToday } from '#/ui/useToday';

const DAYS = 14;
/** More than anybody does in that time: the count in the heading is to be true. */
const MOST = 2000;
/** Shorter ones are read at a glance. */
const WORTH_KEEPING = 24;

const placeOf = ({ module }: ActivityEvent) => moduleByLog(module);
const sectionOf = (event: ActivityEvent): SectionId => placeOf(event)?.section ?? 'inicio';
const accentOf = (event: ActivityEvent) => SECTION_ACCENTS[sectionOf(event)].light;

/** A bead for each thing done, in the colour of its section, from morning to night. */
function Beads({ events }: { events: readonly ActivityEvent[] }) {
  const { divider } = useColors();
  return (
    <View style={styles.beads} aria-hidden>
      <View style={[styles.string, { backgroundColor: divider }]} />
      {[...events].reverse().map((event) => (
        <Bead key={event.id} section={sectionOf(event)} />
      ))}
    </View>
  );
}

/** Those of the home are rings: its colour is close to that of another section. */
function Bead({ section }: { section: SectionId }) {
  const { accent } = useAccentColours(SECTION_ACCENTS[section].light);
  const { background } = useColors();
  const isRing = section === 'inicio';
  return (
    <View style={[styles.bead, { borderColor: accent, backgroundColor: isRing ? background : accent }]} />
  );
}

/** What the colours of the beads stand for. */
function Legend({ events }: { events: readonly ActivityEvent[] }) {
  return (
    <View style={styles.legend}>
      {[...new Set(events.map(sectionOf))].map((section) => (
        <View key={section} style={styles.sign}>
          <Bead section={section} />
          <Words as="caption" tone="secondary">
            {pickText(AREA_LABEL[section])}
          </Words>
        </View>
      ))}
    </View>
  );
}

/** What the coach said can be heard again, and kept in the journal of its day. */
function CoachTools({
  event,
  isOpen,
  onOpen,
}: {
  event: ActivityEvent;
  isOpen: boolean;
  onOpen: (open: boolean) => void;
}) {
  const app = useApp();
  const [isKept, setKept] = useState(false);
  const { title, coach } = event;
  if (!coach || !['reflection', 'story', 'note'].includes(coach.kind) || title.length < WORTH_KEEPING)
    return null;
  if (isOpen)
    return (
      <AudioPlayer
        text={title}
        source={coach.audioUri ? { uri: coach.audioUri } : null}
        autoPlay
        onClose={() => onOpen(false)}
      />
    );
  const keep = () => {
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
  heard: string | null;
  setHeard: (id: string | null) => void;
}) {
  const { id, title, note, ts, noClock, module, route } = event;
  const time = noClock ? '' : fmtTime(ts);
  const about = [areaName(module), note].filter(Boolean).join(' · ');
  return (
    <Thing
      icon={placeOf(event)?.icon ?? 'ellipse'}
      color={accentOf(event)}
      title={title}
      note={about}
      onPress={route && (() => open(route))}
      trailing={
        <Words as="numeric" tone="secondary">
          {time}
        </Words>
      }
    >
      <CoachTools event={event} isOpen={heard === id} onOpen={(isOpen) => setHeard(isOpen ? id : null)} />
    </Thing>
  );
}

function Day({
  day,
  events,
  isOpen,
  onToggle,
  ...hearing
}: {
  day: DayKey;
  events: readonly ActivityEvent[];
  isOpen: boolean;
  onToggle: () => void;
  heard: string | null;
  setHeard: (id: string | null) => void;
}) {
  const colors = useColors();
  const today = useToday();
  return (
    <View style={styles.day}>
      <ScalePressable onPress={onToggle} aria-expanded={isOpen} accessibilityLabel={dayName(day, today)}>
        <InColumn>
          <View style={styles.head}>
            <Words as="h3" style={styles.name}>
              {dayName(day, today)}
            </Words>
            <Words as="numeric" tone="secondary">
              {figure(events.length, 0)}
            </Words>
            <Icon name={isOpen ? 'chevron-up' : 'chevron-down'} size={18} color={colors.textTertiary} />
          </View>
          <Beads events={events} />
        </InColumn>
      </ScalePressable>
      {isOpen && (
        <Lying>
          {events.map((event) => (
            <Row key={event.id} event={event} {...hearing} />
          ))}
        </Lying>
      )}
    </View>
  );
}

/** What the user did in the last two weeks, day by day. */
export function ActivityScreen() {
  const { fasting, body, habits, mood, water, meds, activityLog, profile } = useApp();
  const { journal } = useStored(dailyCoach);
  const isRead = useLoaded('activityLog', 'body', 'fasting', 'habits', 'meds', 'mood', 'water');
  const today = useToday();
  const [category, setCategory] = useState<ActivityCategory | 'all'>('all');
  const [touched, setTouched] = useState<Record<DayKey, boolean>>({});
  const [heard, setHeard] = useState<string | null>(null);

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new day has other events, though no record changed
  const all = useMemo(
    () =>
      buildActivity({ fasting, body, habits, mood, water, meds, activityLog, profile }, journal, {
        days: DAYS,
        max: MOST,
        perSource: MOST,
      }),
    [fasting, body, habits, mood, water, meds, activityLog, profile, journal, today],
  );
  const shown = all.filter((event) => isIn(category, event));
  const days = isRead ? [...new Set(shown.map(eventDay))] : [];
  const isOpen = (day: DayKey) => touched[day] ?? day === days[0];

  return (
    <Screen
      title={t('activity.title')}
      subtitle={
        !isRead
          ? undefined
          : shown.length
            ? t('activity.subtitle', { count: shown.length })
            : t('activity.subtitleEmpty')
      }
    >
      {isRead && all.length > 0 && (
        <FilterLine
          filters={(['all', ...categoriesOf(all)] as const).map((key) => ({
            key,
            label: t(`activity.category.${key}`),
            // A chosen one shows the way out of it, which "all" has none of.
            chosen: category === key && key !== 'all',
            onPress: () => {
              setCategory(category === key ? 'all' : key);
              setHeard(null);
            },
          }))}
        />
      )}
      {isRead && shown.length > 0 && (
        <InColumn>
          <Legend events={shown} />
        </InColumn>
      )}
      {isRead && days.length === 0 && (
        <EmptyState
          icon="time-outline"
          title={t('activity.emptyTitle')}
          description={t('activity.emptyBody')}
          action={{ label: t('activity.firstGlass'), onPress: () => navigate('Water') }}
        />
      )}
      {days.map((day) => (
        <Day
          key={day}
          day={day}
          events={shown.filter((event) => eventDay(event) === day)}
          isOpen={isOpen(day)}
          onToggle={() => {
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

const styles = StyleSheet.create({
  day: { gap: spacing.sm },
  head: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm, minHeight: 32 },
  name: { flex: 1 },
  beads: { flexDirection: 'row', alignItems: 'center', flexWrap: 'wrap', gap: 6, minHeight: 16 },
  string: { position: 'absolute', left: 0, right: 0, top: 7, height: 2, borderRadius: 1 },
  bead: { width: 10, height: 10, borderRadius: 5, borderWidth: 2.5 },
  legend: { flexDirection: 'row', flexWrap: 'wrap', columnGap: spacing.md, rowGap: 4 },
  sign: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  tools: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm, marginTop: spacing.sm },
});
