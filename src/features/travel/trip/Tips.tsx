import { StyleSheet, View } from 'react-native';
import { TRAVEL_INTERESTS, TRIP_TYPES } from '#/data/travel/options';
import { t } from '#/i18n/t';
import type { Trip } from '#/rules/travel/record';
import { orToast } from '#/services/ai/ask';
import { hasAI } from '#/services/ai/hasAI';
import { aiTripTips } from '#/services/ai/prompts/tripTips';
import { changeTrip } from '#/state/actions/travel';
import { type AppState, useAppNow } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { AIButton } from '#/ui/buttons/AIButton';
import { InColumn } from '#/ui/screen/Screen';
import { Fold } from '#/ui/surfaces/Fold';
import { Strong, Words } from '#/ui/text/Words';
import { useNewest } from '#/ui/useNewest';
import { nameOf } from '../words';

async function askForTips(app: AppState, trip: Trip): Promise<void> {
  const type = TRIP_TYPES.find(({ id }) => id === trip.tripType);
  const liked = TRAVEL_INTERESTS.filter(({ id }) => trip.interests.includes(id));
  const asked = {
    ...trip,
    tripType: type && t(type.labelKey),
    interests: liked.map(({ labelKey }) => t(labelKey)),
  };
  const tips = await orToast(() => aiTripTips(asked), t('travel.tips.failed'));
  if (tips) changeTrip(app, trip.id, { tips });
}

/** Tips about the destination. They are loaded once and stored, so they are also available without a connection. */
export function Tips({ trip }: { trip: Trip }) {
  const app = useAppNow();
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
              onPress={() => void ask(() => askForTips(app, trip))}
              style={styles.left}
            />
          )}
        </View>
      </InColumn>
    </Fold>
  );
}

const styles = StyleSheet.create({ tips: { gap: spacing.md }, left: { alignSelf: 'flex-start' } });
