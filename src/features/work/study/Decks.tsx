import { memo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { facts } from '#/core/text';
import { t } from '#/i18n/t';
import { deckStats, isFresh, isLearned } from '#/rules/work/flashcards';
import type { Course, FlashCard, FlashDeck } from '#/rules/work/record';
import { courseName } from '#/rules/work/words';
import { removeDeck } from '#/state/actions/study';
import { useAppNow } from '#/state/app';
import { withUndo } from '#/state/undo';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PillButton } from '#/ui/buttons/PillButton';
import { ScalePressable, spokenParts } from '#/ui/buttons/ScalePressable';
import { Panel } from '#/ui/surfaces/Panel';
import { RowActions } from '#/ui/surfaces/RowActions';
import { Beside } from '#/ui/text/Beside';
import { Words } from '#/ui/text/Words';
import { useThisMoment } from './useThisMoment';

export const deckName = ({ name }: FlashDeck): string => name || t('study.deck.untitled');

const MOST_MARKS = 24;

type Look = 'known' | 'due' | 'fresh';

const lookOf = (card: FlashCard): Look => (isFresh(card) ? 'fresh' : isLearned(card) ? 'known' : 'due');

/**
 * A mark for each card, or for several if there are many. It is filled if the card is known, pale if it was never
 * asked.
 */
function Cards({ cards, color }: { cards: readonly FlashCard[]; color?: string }) {
  const { fill, track } = useAccentColours(color);
  const order: Look[] = ['known', 'due', 'fresh'];
  const looks = cards.map(lookOf).sort((a, b) => order.indexOf(a) - order.indexOf(b));
  const marks = Math.min(MOST_MARKS, looks.length);
  const faces = {
    known: { backgroundColor: fill },
    due: { borderWidth: 1.5, borderColor: fill },
    fresh: { backgroundColor: track },
  };
  return (
    <View style={styles.cards} aria-hidden>
      {Array.from({ length: marks }, (_, at) => (
        <View key={at} style={[styles.card, faces[looks[Math.floor((at * looks.length) / marks)]!]]} />
      ))}
    </View>
  );
}

/** A deck with a mark for each card. If no card is due, it is drawn as done. */
export const DeckCard = memo(function DeckCard({
  deck,
  course,
  onStudy,
  onAddCard,
}: {
  deck: FlashDeck;
  course: Course | undefined;
  onStudy: (deck: FlashDeck) => void;
  onAddCard: (id: string) => void;
}) {
  const app = useAppNow();
  const [isOpen, setOpen] = useState(false);
  const { total, due, learned, fresh } = deckStats(deck.cards, useThisMoment());
  const name = deckName(deck);
  const remove = () => withUndo(app, t('study.deck.deleted', { name }), () => removeDeck(app, deck.id));
  const count = t('study.deck.cards', { count: total });
  const parts = spokenParts({ 'aria-expanded': isOpen }, due > 0);
  return (
    <Panel flat={!due}>
      <View>
        <ScalePressable {...parts.row} scaleTo={0.99} onPress={() => setOpen(!isOpen)} style={styles.deck}>
          <View style={styles.line}>
            <Beside
              {...parts.words}
              end={
                due ? (
                  <PillButton
                    icon="flash"
                    title={t('study.deck.study', { count: due })}
                    onPress={() => onStudy(deck)}
                  />
                ) : total ? (
                  <Words as="caption" tone="secondary">
                    {t('study.deck.caughtUp')}
                  </Words>
                ) : null
              }
            >
              <Words as="h4" tone={due ? undefined : 'secondary'}>
                {name}
              </Words>
              <Words as="bodySmall" tone="secondary">
                {course ? `${courseName(course)}, ${count}` : count}
              </Words>
            </Beside>
          </View>
          {(due > 0 || isOpen) && total > 0 && (
            <>
              <Cards cards={deck.cards} color={course?.color} />
              <Words as="caption" tone="secondary">
                {facts(
                  t('study.deck.known', { count: learned }),
                  t('study.deck.due', { count: due }),
                  t('study.deck.fresh', { count: fresh }),
                )}
              </Words>
            </>
          )}
        </ScalePressable>
        {(isOpen || !total) && (
          <RowActions
            actions={[
              {
                title: t('study.deck.addCard'),
                icon: 'add-circle-outline',
                onPress: () => onAddCard(deck.id),
              },
              { title: t('study.deck.delete'), icon: 'trash-outline', danger: true, onPress: remove },
            ]}
          />
        )}
      </View>
    </Panel>
  );
});

const styles = StyleSheet.create({
  deck: { gap: 10, paddingHorizontal: spacing.cardPad, paddingVertical: spacing.md },
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  cards: { flexDirection: 'row', gap: 3 },
  card: { flex: 1, maxWidth: 12, height: 15, borderRadius: 4 },
});
