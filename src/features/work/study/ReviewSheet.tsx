import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import { type CardGrade, dueCards, formatInterval, previewIntervals } from '#/rules/work/flashcards';
import type { FlashCard, FlashDeck } from '#/rules/work/record';
import { gradeCard, removeCard } from '#/state/actions/study';
import { useApp } from '#/state/app';
import { withUndo } from '#/state/undo';
import { radius, spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { Bar } from '#/ui/charts/Progress';
import { useSettled } from '#/ui/secondTap';
import { PageSheet } from '#/ui/sheets/PageSheet';
import { Panel } from '#/ui/surfaces/Panel';
import { SunriseWindow } from '#/ui/surfaces/SunriseWindow';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useKept } from '#/ui/useKept';
import { deckName } from './Decks';

/** The cards that were due when the review started, in their order. */
export type ReviewSession = { deck: FlashDeck; queue: readonly FlashCard[] };

export const reviewOf = (deck: FlashDeck): ReviewSession => ({
  deck,
  queue: dueCards(deck.cards),
});

const TONES = { again: 'danger', hard: 'warning', good: null, easy: 'success' } as const;
const SIGNS = { again: 'refresh', hard: 'trending-down', good: 'checkmark', easy: 'flash' } as const;

/** The grades for an answer, each with the time after which the card is asked again. */
function Grades({ card, onGrade }: { card: FlashCard; onGrade: (grade: CardGrade) => void }) {
  const colors = useColors();
  const { soft, ink } = useAccentColours();
  return (
    <View style={styles.grades}>
      {previewIntervals(card).map(({ id, days }) => {
        const tone = TONES[id];
        const [face, words] = tone ? [colors[`${tone}Light`], colors[`${tone}Ink`]] : [soft, ink];
        return (
          <ScalePressable
            key={id}
            accessibilityLabel={`${t(`study.review.${id}`)} · ${formatInterval(days)}`}
            haptic={10}
            onPress={() => onGrade(id)}
            style={[styles.grade, { backgroundColor: face }]}
          >
            <Icon name={SIGNS[id]} size={20} color={words} />
            <Words as="h4" center color={words}>
              {t(`study.review.${id}`)}
            </Words>
            <Words as="caption" center color={words}>
              {formatInterval(days)}
            </Words>
          </ScalePressable>
        );
      })}
    </View>
  );
}

function Side({ label, children }: { label: string; children: string }) {
  return (
    <View style={styles.side}>
      <Words as="eyebrow" center>
        {label}
      </Words>
      <Words as="displayMedium" center>
        {children || '—'}
      </Words>
    </View>
  );
}

/** `revealed` is the card whose answer is shown. */
type Step = { of: ReviewSession | null; graded: readonly string[]; revealed: string | null; again: number };

/** Asks one card after the other. Each answer is saved at once, so the review can be ended at any time. */
export function ReviewSheet({ session, onClose }: { session: ReviewSession | null; onClose: () => void }) {
  const app = useApp();
  const shown = useKept(session);
  const begun: Step = { of: shown, graded: [], revealed: null, again: 0 };
  const [last, setLast] = useState(begun);
  const step = last.of === shown ? last : begun;
  const deck = shown?.deck;
  const kept = new Set(app.flashDecks.find(({ id }) => id === deck?.id)?.cards.map(({ id }) => id));
  // A deleted card is left out, and is asked again once that is undone.
  const queue = shown?.queue.filter(({ id }) => kept.has(id)) ?? [];
  const card = queue.find(({ id }) => !step.graded.includes(id));
  const at = step.graded.length;
  const isOpen = card !== undefined && step.revealed === card.id;
  const isSettled = useSettled(`${card?.id} ${isOpen}`);

  const reveal = () => card && setLast({ ...step, revealed: card.id });
  const grade = (known: CardGrade) => {
    if (!deck || !card) return;
    gradeCard(app, deck.id, card.id, known);
    setLast({
      ...step,
      graded: [...step.graded, card.id],
      again: step.again + (known === 'again' ? 1 : 0),
    });
  };
  const remove = () => {
    if (deck && card) withUndo(app, t('study.review.deleted'), () => removeCard(app, deck.id, card.id));
  };

  return (
    <PageSheet
      visible={session !== null}
      onClose={onClose}
      title={(deck && deckName(deck)) || t('study.review.title')}
      subtitle={queue.length ? `${Math.min(at + 1, queue.length)} / ${queue.length}` : undefined}
      right={card && <RoundButton icon="trash-outline" label={t('study.review.delete')} onPress={remove} />}
      footer={
        <View style={{ pointerEvents: isSettled ? 'auto' : 'none' }}>
          {!card ? (
            <PrimaryButton
              size="lg"
              fullWidth
              leadingIcon="checkmark"
              title={t('common.done')}
              onPress={onClose}
            />
          ) : isOpen ? (
            <Grades card={card} onGrade={grade} />
          ) : (
            <PrimaryButton
              size="lg"
              fullWidth
              leadingIcon="eye-outline"
              title={t('study.review.reveal')}
              onPress={reveal}
            />
          )}
        </View>
      }
    >
      <Bar share={at / Math.max(1, queue.length)} />
      {card ? (
        <View style={styles.middle}>
          <Panel onPress={isOpen ? undefined : reveal} label={t('study.review.reveal')}>
            <Side label={t('study.review.question')}>{card.q}</Side>
            {isOpen ? (
              <Side label={t('study.review.answer')}>{card.a}</Side>
            ) : (
              <View style={styles.side}>
                <Words tone="secondary" center>
                  {t('study.review.tap')}
                </Words>
              </View>
            )}
          </Panel>
        </View>
      ) : (
        <View style={styles.finished}>
          <SunriseWindow icon="albums" size={180} isLit />
          <Words as="displayMedium" center>
            {t('study.review.finished')}
          </Words>
          <Words as="bodyLarge" tone="secondary" center>
            {t('study.review.tally', { count: at, again: step.again })}
          </Words>
        </View>
      )}
    </PageSheet>
  );
}

const styles = StyleSheet.create({
  middle: { flex: 1, justifyContent: 'center' },
  side: { gap: spacing.md, paddingHorizontal: spacing.cardPad, paddingVertical: spacing.xxl },
  grades: { flexDirection: 'row', gap: spacing.sm },
  grade: { flex: 1, alignItems: 'center', gap: 2, paddingVertical: spacing.md, borderRadius: radius.lg },
  finished: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: spacing.md },
});
