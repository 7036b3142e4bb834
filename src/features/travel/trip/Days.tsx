import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { parseDay, readClock } from '#/core/days';
import { capitalise, facts } from '#/core/text';
import { type BlockKind, KIND_LOOKS } from '#/data/travel/kinds';
import { fmtMoney } from '#/i18n/money';
import { t } from '#/i18n/t';
import { fmtDuration, fmtTime, uses24h, weekdayAndDay } from '#/i18n/time';
import { stopLinks } from '#/rules/travel/booking';
import { namedStop } from '#/rules/travel/named';
import type { ItineraryBlock, Trip } from '#/rules/travel/record';
import { type DatedDay, daysOfTrip } from '#/rules/travel/route';
import { openLink, openOnMap } from '#/services/open';
import { chooseOption } from '#/services/optionSheet';
import { removeStop } from '#/state/actions/travel';
import { useApp, useAppNow } from '#/state/app';
import { withUndo } from '#/state/undo';
import { dimensions, radius, spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { ScalePressable, Tappable } from '#/ui/buttons/ScalePressable';
import { useFrame } from '#/ui/screen/frame';
import { Panel } from '#/ui/surfaces/Panel';
import { Heading } from '#/ui/text/Heading';
import { Icon } from '#/ui/text/Icon';
import { Strong, Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useTimeWidth } from '#/ui/time/timeWidth';
import { useToday } from '#/ui/useToday';
import { PlacePhoto } from '../pictures/PlacePhoto';
import type { EditedStop } from '../sheets/StopSheet';

/** The width of the line with the dots, beside the times. */
const RAIL = 14;
const PHOTO = 96;
/** The hour for the sky of a stop without a time. */
const NOON = 12;

/**
 * Only for these kinds, a price of 0 is shown as "free". For meals and the user's own stops, it means that the price is
 * unknown.
 */
const FREE_KINDS: readonly BlockKind[] = ['sight', 'activity', 'photo', 'culture'];

const titleOf = ({ title, placeQuery }: ItineraryBlock) => title || placeQuery;

export function useKindColour(kind: BlockKind): { dot: string; ink: string } {
  const colors = useColors();
  const { color } = KIND_LOOKS[kind];
  const own = useAccentColours();
  const given = useAccentColours(color && (colors[color] as string));
  return color ? { dot: given.accent, ink: given.ink } : { dot: own.accent, ink: own.ink };
}

/** Opens a website for booking a stop. If there are several, the user chooses one. */
async function book(block: ItineraryBlock, city: string, date: string | null): Promise<void> {
  const links = stopLinks({ kind: block.kind, place: block.placeQuery || block.title, city, date });
  const chosen =
    links.length > 1
      ? await chooseOption({
          title: t('travel.stop.bookTitle', { title: titleOf(block) }),
          message: t('travel.stop.bookBody'),
          icon: 'ticket-outline',
          options: links.map(({ label, url, hasDates }) => ({
            label: facts(label, hasDates && t('travel.stop.withDates')),
            value: url,
          })),
        })
      : links[0]?.url;
  if (chosen) await openLink(chosen);
}

const canBook = (block: ItineraryBlock, city: string) =>
  stopLinks({ kind: block.kind, place: block.placeQuery || block.title, city, date: null }).length > 0;

function Action({
  icon,
  label,
  color,
  onPress,
}: {
  icon: string;
  label: string;
  color: string;
  onPress: () => void;
}) {
  return (
    <ScalePressable accessibilityLabel={label} haptic={8} dim={0.5} onPress={onPress} style={styles.action}>
      <Icon name={icon} size={20} color={color} />
    </ScalePressable>
  );
}

function Stop({
  trip,
  day,
  position,
  onEdit,
}: {
  trip: Trip;
  day: DatedDay;
  position: number;
  onEdit: (stop: EditedStop) => void;
}) {
  const app = useAppNow();
  const today = useToday();
  const block = day.blocks[position]!;
  const { budget } = useApp();
  const { dangerInk } = useColors();
  const { ink, track, soft } = useAccentColours();
  const { dot, ink: kindInk } = useKindColour(block.kind);
  const { width, gutter } = useFrame();
  const [isWhole, setWhole] = useState(false);
  const title = titleOf(block);
  const place = block.placeQuery || block.title;
  const hour = (readClock(block.time) ?? NOON * 60) / 60;
  const isLast = position === day.blocks.length - 1;
  const times = useTimeWidth();
  const photo = width - 2 * (gutter + spacing.cardPad) - times - RAIL - 2 * spacing.sm;
  const canUnfold = Boolean(block.note || block.why);
  const known = facts(
    block.durationMin > 0 && fmtDuration(block.durationMin),
    block.cost > 0
      ? fmtMoney(block.cost, budget.currency)
      : block.placeQuery && FREE_KINDS.includes(block.kind) && t('travel.free'),
  );
  const remove = () =>
    withUndo(app, t('travel.stop.removed'), () =>
      removeStop(app, trip.id, { at: day.at, day: day.day, position }),
    );
  return (
    <View style={styles.stop}>
      <Words as={uses24h() ? 'h4' : 'caption'} lines={1} style={[styles.time, { width: times }]}>
        {fmtTime(block.time) || '·'}
      </Words>
      <View style={styles.rail}>
        <View style={[styles.dot, { backgroundColor: dot }]} />
        {isLast ? null : <View style={[styles.line, { backgroundColor: track }]} />}
      </View>
      <View style={styles.content}>
        {place ? (
          <PlacePhoto
            place={namedStop(trip, block, day.city)}
            hour={hour}
            width={photo}
            height={PHOTO}
            round={radius.md}
          />
        ) : null}
        <Tappable
          onPress={canUnfold ? () => setWhole(!isWhole) : undefined}
          aria-expanded={canUnfold ? isWhole : undefined}
          scaleTo={0.99}
        >
          <View style={styles.title}>
            <Icon name={KIND_LOOKS[block.kind].icon} size={16} color={dot} />
            <Words as="h4" lines={isWhole ? undefined : 2} style={styles.grow}>
              {title}
            </Words>
          </View>
          <Words as="bodySmall" tone="secondary">
            <Strong color={kindInk}>{t(`travel.kind.${block.kind}`)}</Strong>
            {known && `  ${known}`}
          </Words>
          {block.note ? (
            <Words as="bodySmall" tone="secondary" lines={isWhole ? undefined : 2}>
              {block.note}
            </Words>
          ) : null}
          {isWhole && block.why ? (
            <Words as="bodySmall" tone="secondary">
              <Strong>{t('travel.why')}</Strong> {block.why}
            </Words>
          ) : null}
        </Tappable>
        <View style={styles.actions}>
          {canBook(block, day.city) && (!day.date || day.date >= today) ? (
            <ScalePressable
              accessibilityLabel={t('travel.stop.bookA11y', { title })}
              haptic={8}
              hitSlop={4}
              onPress={() => void book(block, day.city, day.date)}
              style={[styles.book, { backgroundColor: soft }]}
            >
              <Icon name="ticket-outline" size={16} color={ink} />
              <Words as="pill" color={ink}>
                {t('travel.stop.book')}
              </Words>
            </ScalePressable>
          ) : null}
          <View style={styles.icons}>
            {place ? (
              <Action
                icon="map-outline"
                color={ink}
                label={t('travel.stop.map', { title })}
                onPress={() => void openOnMap({ name: place, address: day.city })}
              />
            ) : null}
            <Action
              icon="create-outline"
              color={ink}
              label={t('travel.stop.edit', { title })}
              onPress={() => onEdit({ at: day.at, day: day.day, position })}
            />
            <Action
              icon="trash-outline"
              color={dangerInk}
              label={t('travel.stop.remove', { title })}
              onPress={remove}
            />
          </View>
        </View>
      </View>
    </View>
  );
}

function Day({
  trip,
  day,
  isOpen,
  onToggle,
  onEdit,
}: {
  trip: Trip;
  day: DatedDay;
  isOpen: boolean;
  onToggle: () => void;
  onEdit: (stop: EditedStop) => void;
}) {
  const { budget } = useApp();
  const { fill, ink } = useAccentColours();
  const { textTertiary } = useColors();
  const date = parseDay(day.date);
  const title = day.theme || t('travel.day', { n: day.number });
  const when = date ? capitalise(weekdayAndDay(date)) : t('travel.day', { n: day.number });
  return (
    <Panel>
      <View>
        <Tappable
          onPress={onToggle}
          accessibilityLabel={day.theme ? t('travel.dayA11y', { n: day.number, theme: title }) : title}
          aria-expanded={isOpen}
          scaleTo={0.99}
          style={styles.head}
        >
          <View style={[styles.number, { backgroundColor: fill }]}>
            <Words as="numeric" color="#FFFFFF" maxFontSizeMultiplier={1.1}>
              {day.number}
            </Words>
          </View>
          <View style={styles.grow}>
            <Words as="h4" lines={2}>
              {title}
            </Words>
            <Words as="bodySmall" tone="secondary">
              {facts(when, day.dayBudget > 0 && fmtMoney(day.dayBudget, budget.currency))}
            </Words>
          </View>
          <Icon name={isOpen ? 'chevron-up' : 'chevron-down'} size={18} color={textTertiary} />
        </Tappable>
        {isOpen ? (
          <View style={styles.stops}>
            {day.blocks.map((_, position) => (
              <Stop key={position} trip={trip} day={day} position={position} onEdit={onEdit} />
            ))}
            <ScalePressable
              accessibilityLabel={t('travel.stop.addTo', { n: day.number })}
              haptic={8}
              dim={0.6}
              onPress={() => onEdit({ at: day.at, day: day.day, position: null })}
              style={styles.add}
            >
              <Icon name="add-circle-outline" size={20} color={ink} />
              <Words as="h4" color={ink}>
                {t('travel.stop.add')}
              </Words>
            </ScalePressable>
          </View>
        ) : null}
      </View>
    </Panel>
  );
}

/** The itinerary with a card for each day. During the trip today's is expanded, before it the first one. */
export function Days({ trip, onEdit }: { trip: Trip; onEdit: (stop: EditedStop) => void }) {
  const today = useToday();
  const days = daysOfTrip(trip);
  const now = days.find(({ date }) => date === today) ?? days[0];
  const [toggled, setToggled] = useState<Readonly<Record<number, boolean>>>({});
  const cities = new Set(days.map(({ at }) => at));
  return days.map((day, at) => {
    const isOpen = toggled[day.number] ?? day === now;
    return (
      <View key={day.number} style={styles.day}>
        {cities.size > 1 && day.at !== days[at - 1]?.at ? (
          <Heading icon="location">{day.city}</Heading>
        ) : null}
        <Day
          trip={trip}
          day={day}
          isOpen={isOpen}
          onToggle={() => setToggled({ ...toggled, [day.number]: !isOpen })}
          onEdit={onEdit}
        />
      </View>
    );
  });
}

const styles = StyleSheet.create({
  day: { gap: spacing.md },
  head: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    padding: spacing.cardPad,
    minHeight: 66,
  },
  number: { width: 34, height: 34, borderRadius: 17, alignItems: 'center', justifyContent: 'center' },
  grow: { flex: 1 },
  stops: { paddingHorizontal: spacing.cardPad, paddingBottom: spacing.sm },
  stop: { flexDirection: 'row', gap: spacing.sm },
  time: { marginRight: -2 },
  rail: { width: RAIL, alignItems: 'center' },
  dot: { width: 12, height: 12, borderRadius: 6, marginTop: 4 },
  line: { flex: 1, width: 2, marginTop: 4 },
  content: { flex: 1, gap: 6, paddingBottom: spacing.md },
  title: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  actions: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', marginTop: -6, marginRight: -12 },
  icons: { flexDirection: 'row', gap: 2, marginLeft: 'auto' },
  book: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: 36,
    paddingHorizontal: 14,
    borderRadius: radius.pill,
  },
  action: {
    width: dimensions.touchMin,
    height: dimensions.touchMin,
    alignItems: 'center',
    justifyContent: 'center',
  },
  add: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm, minHeight: dimensions.touchMin },
});
