import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { parseDay } from '#/core/days';
import { TRIP_TYPES } from '#/data/travel/options';
import { t } from '#/i18n/t';
import { writeDate } from '#/i18n/time';
import { codeOf } from '#/rules/money/currency';
import { failureText } from '#/services/ai/ask';
import { aiSuggestDestinations, type DestinationIdea } from '#/services/ai/prompts/destinations';
import { useApp } from '#/state/app';
import { dimensions, spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { Screen } from '#/ui/screen/Screen';
import { PageSheet } from '#/ui/sheets/PageSheet';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useKept } from '#/ui/useKept';
import { useNewest } from '#/ui/useNewest';
import { useSeenPicture } from '../pictures/PlacePhoto';
import { PlaceWindow } from '../pictures/PlaceWindow';
import { sceneFor } from '../pictures/scenes';
import { useTravelAccent } from '../words';
import type { TripDraft } from './TripSheet';

const PANE = 140;

/** For each kind of trip, the words that the AI uses for it. */
const KINDS: Readonly<Record<string, string>> = {
  playa: 'beach',
  beach: 'beach',
  relax: 'beach',
  aventura: 'adventure',
  adventure: 'adventure',
  naturaleza: 'adventure',
  nature: 'adventure',
};

function Idea({ idea, onChoose }: { idea: DestinationIdea; onChoose: () => void }) {
  const { accent, ink } = useAccentColours();
  const { city, country, why, bestFor, vibe, approxFlight } = idea;
  // The name comes from the AI, not from the user, so it may be sent to a photo service.
  const { ref, uri } = useSeenPicture({ name: city, city: country });
  return (
    <View ref={ref} style={styles.idea}>
      <PlaceWindow
        width={PANE}
        scene={sceneFor(`${city} ${country}`, KINDS[vibe.toLowerCase()] ?? 'city')}
        photo={uri}
      />
      <View style={styles.words}>
        <Words as="h1" lines={2} role="heading">
          {city}
        </Words>
        <View style={styles.facts}>
          <Words as="bodySmall" tone="secondary">
            {country}
          </Words>
          {approxFlight ? (
            <View style={styles.flight}>
              <Icon name="airplane" size={14} color={accent} />
              <Words as="bodySmall" tone="secondary">
                {approxFlight}
              </Words>
            </View>
          ) : null}
        </View>
        <Words style={styles.why}>{why || bestFor}</Words>
        <ScalePressable
          accessibilityLabel={t('travel.ideas.choose', { city })}
          onPress={onChoose}
          style={styles.choose}
        >
          <Words as="h4" color={ink}>
            {t('travel.ideas.choose', { city })}
          </Words>
        </ScalePressable>
      </View>
    </View>
  );
}

/** Suggests destinations to users who haven't decided yet. */
export function IdeasSheet({
  of,
  onClose,
  onChoose,
}: {
  /** The known data of the trip. Null while the sheet is closed. */
  of: TripDraft | null;
  onClose: () => void;
  onChoose: (idea: DestinationIdea) => void;
}) {
  const { budget } = useApp();
  const draft = useKept(of);
  const accent = useTravelAccent();
  const { ask, busy } = useNewest();
  const [ideas, setIdeas] = useState<DestinationIdea[] | null>(null);
  const [problem, setProblem] = useState('');
  const look = async () => {
    if (!of) return;
    const type = TRIP_TYPES.find(({ id }) => id === of.tripType);
    const told = await ask(() =>
      aiSuggestDestinations({
        ...of,
        tripType: type && t(type.labelKey),
        budget: of.budgetTarget,
        currency: codeOf(budget.currency),
      }),
    );
    if (!told) return;
    setIdeas(told.answer?.suggestions ?? []);
    setProblem(failureText(told.problem, t('travel.ideas.none')));
  };
  const isOpen = of !== null;
  // biome-ignore lint/correctness/useExhaustiveDependencies: asked once each time it opens
  useEffect(() => {
    if (isOpen) void look();
  }, [isOpen]);
  const month = parseDay(draft?.startISO);
  const known = [
    draft?.travelers &&
      t('travel.ideas.forMany', { people: t('travel.travelers', { count: draft.travelers }) }),
    month && writeDate(month, { month: 'long' }),
    draft?.origin && t('travel.ideas.from', { place: draft.origin }),
  ].filter(Boolean);
  return (
    <PageSheet bare visible={isOpen} onClose={onClose}>
      <Screen
        back={false}
        title={t('travel.ideas.title')}
        subtitle={known.join(', ')}
        accent={accent}
        right={<RoundButton icon="close" label={t('common.close')} onPress={onClose} />}
      >
        {busy || !ideas ? (
          <View style={styles.loading}>
            <Words tone="secondary" aria-live="polite">
              {t('travel.ideas.loading')}
            </Words>
            {[0, 1, 2].map((at) => (
              <PlaceWindow key={at} width={PANE} scene="hills" open={0} />
            ))}
          </View>
        ) : ideas.length ? (
          <View style={styles.list}>
            {ideas.map((idea) => (
              <Idea key={`${idea.city} ${idea.country}`} idea={idea} onChoose={() => onChoose(idea)} />
            ))}
          </View>
        ) : (
          <View style={styles.loading}>
            <Words>{problem}</Words>
            <PrimaryButton variant="secondary" title={t('travel.ideas.again')} onPress={() => void look()} />
          </View>
        )}
      </Screen>
    </PageSheet>
  );
}

const styles = StyleSheet.create({
  list: { gap: 28, paddingHorizontal: spacing.cardPad, paddingTop: spacing.sm },
  loading: { gap: spacing.xl, paddingHorizontal: spacing.cardPad, alignItems: 'flex-start' },
  idea: { flexDirection: 'row', gap: 20, alignItems: 'center' },
  words: { flex: 1 },
  facts: { flexDirection: 'row', flexWrap: 'wrap', columnGap: spacing.md },
  flight: { flexDirection: 'row', alignItems: 'center', gap: 5 },
  why: { marginTop: spacing.sm },
  choose: {
    minHeight: dimensions.touchMin,
    justifyContent: 'center',
    marginBottom: -10,
    alignSelf: 'flex-start',
  },
});
