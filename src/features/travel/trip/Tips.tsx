import { StyleSheet, View } from 'react-native';
import { noteFailure } from '#/core/failure';
import { TRAVEL_INTERESTS, TRIP_TYPES } from '#/data/travel/options';
import { t } from '#/i18n/t';
import type { Trip } from '#/rules/travel/record';
import { hasAI } from '#/services/ai/hasAI';
import { aiTripTips } from '#/services/ai/prompts/tripTips';
import { showToast } from '#/services/toast';
import { changeTrip } from '#/state/actions/travel';
import { running } from '#/state/running';
import { spacing } from '#/theme/tokens';
import { AIButton } from '#/ui/buttons/AIButton';
import { InColumn } from '#/ui/screen/Screen';
import { Fold } from '#/ui/surfaces/Fold';
import { Strong, Words } from '#/ui/text/Words';
import { useNewest } from '#/ui/useNewest';
import { nameOf } from '../words';

async function askForTips(trip: Trip): Promise<void> {
  const type = TRIP_TYPES.find(({ id }) => id === trip.tripType);
  const tips = await aiTripTips({
    ...trip,
    tripType: type && t(type.labelKey),
    interests: TRAVEL_INTERESTS.filter(({ id }) => trip.interests.includes(id)).map(({ labelKey }) =>
      t(labelKey),
    ),
  }).catch((error) => {
    noteFailure(error);
    return null;
  });
  if (tips) changeTrip(running.state, trip.id, { tips });
  else showToast({ tone: 'warn', message: t('travel.tips.failed') });
}

/** Tips about the destination. They are loaded once and stored, so they are also available without a connection. */
export function Tips({ trip }: { trip: Trip }) {
  const { ask, busy } = useNewest();
  const general = trip.aiItinerary?.tips ?? [];
  if (!trip.tips && !general.length && !hasAI()) return null;
  return (
    <Fold title={t('travel.tips.title')}>
      <InColumn>
        <View style={styles.tips}>
          {trip.tips?.summary ? <Words as="bodyLarge">{trip.tips.summary}</Words> : null}
          {trip.tips?.tips.map(({ title, body }) => (
            <Words key={title + body}>
              <Strong>{title}.</Strong> {body}
            </Words>
          ))}
          {trip.tips ? null : general.map((tip) => <Words key={tip}>{tip}</Words>)}
          {trip.tips || !hasAI() ? null : (
            <AIButton
              variant="secondary"
              size="sm"
              title={t('travel.tips.ask', { dest: nameOf(trip) })}
              loading={busy}
              onPress={() => void ask(() => askForTips(trip))}
              style={styles.left}
            />
          )}
        </View>
      </InColumn>
    </Fold>
  );
}

const styles = StyleSheet.create({ tips: { gap: spacing.md }, left: { alignSelf: 'flex-start' } });
