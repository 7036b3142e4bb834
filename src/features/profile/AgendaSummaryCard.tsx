import { facts } from '#/core/text';
import { t } from '#/i18n/t';
import { formatDate } from '#/i18n/time';
import { saidHour } from '#/rules/agenda/filed';
import type { AgendaEvent } from '#/rules/agenda/record';
import { nextEvents as nextOf } from '#/rules/agenda/weeks';
import type { Trip } from '#/rules/travel/record';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Heading } from '#/ui/text/Heading';

/** How many days the card looks ahead, and how many events it shows. */
const DAYS = 14;
const SHOWN = 2;

/** The next events of the agenda, and how many more there are. */
export function nextEvents(agenda: readonly AgendaEvent[], now: Date = new Date(), trips?: readonly Trip[]) {
  const coming = nextOf(agenda, now, { days: DAYS + 1, trips })
    .map(({ event }) => event)
    .filter(({ title }) => title);
  return { events: coming.slice(0, SHOWN), moreCount: Math.max(0, coming.length - SHOWN) };
}

/** The next events. A tap opens the agenda. */
export function AgendaSummaryCard({
  events,
  moreCount,
  onPress,
}: {
  events?: readonly AgendaEvent[];
  moreCount: number;
  /** Without it, the rows can't be tapped. */
  onPress?: () => void;
}) {
  return (
    <>
      <Heading
        right={
          onPress && events?.length
            ? t(moreCount > 0 ? 'profile.you.seeMore' : 'profile.you.seeAll', { count: moreCount })
            : undefined
        }
        onPress={onPress && events?.length ? onPress : undefined}
      >
        {t('profile.you.next')}
      </Heading>
      <Panel>
        {events?.length ? (
          events.map((event) => (
            <Thing
              key={`${event.id} ${event.date}`}
              icon="calendar-outline"
              title={event.title}
              note={facts(formatDate(event.date), saidHour(event))}
              onPress={onPress}
            />
          ))
        ) : (
          <Thing
            icon="calendar-outline"
            title={t('profile.you.nothingNext')}
            note={t('profile.you.nothingNextHint')}
            onPress={onPress}
          />
        )}
      </Panel>
    </>
  );
}
