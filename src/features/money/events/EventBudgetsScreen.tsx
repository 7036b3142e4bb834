/*
 * Shows the events being saved for, and replaces the whole list with EventDetail while one is
 * open. The choice is kept as an id and looked up in the app state on each render, so changes made
 * in the detail arrive by themselves. Saving a new event opens it at once, because the sheet hands
 * its id back. Above the rows, the nearest event that still lacks money gets a summary.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { EVENT_ICONS } from '#/data/money/events';
import type { ScreenProps } from '#/data/routes';
import { fmtMoney } from '#/i18n/money';
import { t } from '#/i18n/t';
import type { EventBudget } from '#/rules/money/record';
import { eventCollected, eventSaving, eventTotal } from '#/rules/money/withOthers/eventBudget';
import { useApp, useLoaded } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { Bar } from '#/ui/charts/Progress';
import { Screen } from '#/ui/screen/Screen';
import { EmptyState } from '#/ui/surfaces/EmptyState';
import { Hill } from '#/ui/surfaces/Hill';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { BigMoney } from '#/ui/text/BigMoney';
import { Words } from '#/ui/text/Words';
import { useToday } from '#/ui/useToday';
import { EventDetail, eventDay } from './EventDetail';
import { EventSheet, eventName } from './EventSheets';

/** The events the user is saving for. A tap opens one in place of the list. */
export function EventBudgetsScreen(_: ScreenProps<'EventBudgets'>) {
  const { events } = useApp();
  // The empty state waits for this, so that nobody is told there are no events before they have
  // been read.
  const isRead = useLoaded('events');
  // A single event opens by itself; its arrow leads to the list.
  const [chosenId, setOpenId] = useState<string | null>();
  // Undefined means nothing was chosen yet, null that the user went back. Without that difference
  // a single event would reopen as soon as its arrow is pressed.
  const openId = chosenId === undefined && events.length === 1 ? events[0]!.id : chosenId;
  const [isAdding, setAdding] = useState(false);
  // The id of a removed event finds nothing, so the list comes back. Hooks must stay above the
  // return below, since React needs the same ones on each render.
  const open = events.find(({ id }) => id === openId);
  if (open) return <EventDetail event={open} onBack={() => setOpenId(null)} />;

  const add = () => setAdding(true);
  return (
    <Screen
      title={t('eventBudget.yours')}
      right={<RoundButton icon="add" label={t('eventBudget.create')} onPress={add} />}
    >
      {isRead && !events.length ? (
        <EmptyState
          icon="gift"
          title={t('eventBudget.empty.title')}
          description={t('eventBudget.empty.description')}
          action={{ label: t('eventBudget.create'), icon: 'add', onPress: add }}
        />
      ) : null}
      {events.length > 0 && (
        <>
          <Next events={events} />
          <Panel>
            {events.map((event) => (
              <Row key={event.id} event={event} onPress={() => setOpenId(event.id)} />
            ))}
          </Panel>
        </>
      )}
      <EventSheet of={isAdding ? 'new' : null} onClose={() => setAdding(false)} onSaved={setOpenId} />
    </Screen>
  );
}

/** The next event that isn't fully paid for yet. */
function Next({ events }: { events: readonly EventBudget[] }) {
  const today = useToday();
  // ISO days compare correctly as text. An event without a date has '' here, which is less than
  // today, so it drops out. The filter makes a new array, so the sort doesn't reorder the one in
  // the state.
  const [next] = events
    .filter((event) => event.dateISO >= today && eventSaving(event, today).missing > 0)
    .sort((a, b) => (a.dateISO < b.dateISO ? -1 : 1));
  if (!next) return null;
  const { missing, monthly } = eventSaving(next, today);
  return (
    <Hill>
      <Words as="h4">{t('eventBudget.nextMissing', { name: eventName(next) })}</Words>
      <BigMoney amount={missing} currency={next.currency} />
      <Words tone="secondary">
        {[
          fmtMoney(Math.ceil(monthly ?? missing), next.currency),
          t('eventBudget.month'),
          t('eventBudget.until', { day: eventDay(next.dateISO) }),
        ].join(' ')}
      </Words>
    </Hill>
  );
}

function Row({ event, onPress }: { event: EventBudget; onPress: () => void }) {
  const total = eventTotal(event);
  // 150 collected of 200 gives 0.75 and reads as 75; 250 stops at 1. A total of 0 gives 0, which
  // avoids the division and hides the bar.
  const share = total > 0 ? Math.min(1, eventCollected(event) / total) : 0;
  return (
    <Thing
      icon={EVENT_ICONS[event.type]}
      title={eventName(event)}
      note={[t(`eventBudget.kind.${event.type}`), eventDay(event.dateISO)].filter(Boolean).join(' · ')}
      trailing={<Words as="numeric">{fmtMoney(total, event.currency)}</Words>}
      onPress={onPress}
    >
      {share > 0 ? (
        <View style={styles.share}>
          <Bar share={share} />
          <Words as="caption" tone="secondary">
            {t('eventBudget.collected', { pct: Math.round(share * 100) })}
          </Words>
        </View>
      ) : null}
    </Thing>
  );
}

const styles = StyleSheet.create({ share: { gap: 4, marginTop: spacing.sm } });
