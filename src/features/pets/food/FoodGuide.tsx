/*
 * Shows the foods for one species in three tabs, with details that open below a row. The foods of
 * all three levels are prepared together, since each tab shows its count. Two states control the
 * rest: `status` selects the list and `opened` holds the key of the one open row. Choosing a tab
 * also closes the row.
 */
import { useMemo, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { SAFETY_LEVELS, type SafetyLevel } from '#/data/pets/petFood';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { foodsOf, type GuideRow } from '#/rules/pets/foodGuide';
import { spacing } from '#/theme/tokens';
import { ChoicePill } from '#/ui/choices/PillChoice';
import { useFrame } from '#/ui/screen/frame';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Heading } from '#/ui/text/Heading';
import { useIsTextLarge } from '#/ui/text/textGrowth';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import type { Eater } from './answer';

/**
 * Copied first, because `reverse` changes an array in place and SAFETY_LEVELS is shared with other
 * modules.
 */
const TABS = [...SAFETY_LEVELS].reverse();
/**
 * Each value is used in two ways: as the tone of a text, and with "Ink" appended as the name of a
 * theme colour, such as `dangerInk`. A new tone needs both.
 */
const TONES = { toxic: 'danger', caution: 'warning', safe: 'success' } as const;
/**
 * The words for a danger of 1, 2 and 3, in this order. The length is also the number of dots.
 */
const GRADES = ['little', 'much', 'most'] as const;

/** Up to three dots for the danger of a food. */
function Grade({ status, danger }: { status: SafetyLevel; danger: GuideRow['danger'] }) {
  // Both hooks have to stay above the early return, because React needs the same hooks in each
  // render, even if `status` changes to "safe".
  const colors = useColors();
  // With large text the limit of 40% of the width is dropped, so that the word has more space.
  const isLarge = useIsTextLarge();
  const color = colors[`${TONES[status]}Ink`];
  if (status === 'safe') return null;
  // `danger` must be from 1 to 3 here, as it is used minus one as an index. A toxic food with 2
  // gets the text `petFood.guide.danger.much` and two coloured dots, followed by a grey one.
  return (
    <View style={[styles.grade, !isLarge && styles.beside]}>
      <Words as="caption" tone={TONES[status]} style={styles.word}>
        {t(`petFood.guide.${status === 'toxic' ? 'danger' : 'care'}.${GRADES[danger - 1]!}`)}
      </Words>
      {GRADES.map((grade, at) => (
        <View
          key={grade}
          style={[styles.dot, { backgroundColor: at < danger ? color : colors.borderStrong }]}
        />
      ))}
    </View>
  );
}

/** Lists what a dog or cat must not, should not and may eat. */
export function FoodGuide({ eater, species }: { eater: Eater; species: 'dog' | 'cat' }) {
  const colors = useColors();
  const { gutter } = useFrame();
  const [status, setStatus] = useState<SafetyLevel>('toxic');
  // A single key rather than a set, so opening one row closes another.
  const [opened, setOpened] = useState<string | null>(null);
  // The lists are only built again if the species or the eater changes. React compares `eater` by
  // identity, so an equal but newly created object would start the work again.
  const lists = useMemo(
    () => ({
      toxic: foodsOf(species, 'toxic', eater),
      caution: foodsOf(species, 'caution', eater),
      safe: foodsOf(species, 'safe', eater),
    }),
    [species, eater],
  );
  // The negative margin lets the tabs scroll to the edges of the screen, while the padding of the
  // same size keeps the first one in line with the content.
  return (
    <>
      <Heading>{t(`petFood.guide.${species}`)}</Heading>
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        role="radiogroup"
        style={[styles.tabs, { marginHorizontal: -gutter }]}
        contentContainerStyle={[styles.line, { paddingHorizontal: gutter }]}
      >
        {TABS.map((key) => {
          // Used for both the visible label and the spoken one, so the two can't show different
          // counts.
          const words = { label: t(`petFood.guide.${key}`), count: lists[key].length };
          return (
            <ChoicePill
              key={key}
              role="radio"
              label={`${words.label}  ${words.count}`}
              spoken={t('petFood.guide.tab', words)}
              accent={colors[`${TONES[key]}Ink`]}
              chosen={key === status}
              onPress={() => {
                setStatus(key);
                // Without this, a row would still be open when the user returns to its tab.
                setOpened(null);
              }}
            />
          );
        })}
      </ScrollView>
      <Panel plain>
        {lists[status].map(({ key, name, danger, signs, note, alt = [] }) => {
          const isOpen = key === opened;
          // The signs and the alternative are optional, but the note is always shown. Only the
          // first alternative appears, in lower case because it stands inside a sentence.
          return (
            <View key={key}>
              <Thing
                title={pickText(name)}
                trailing={<Grade status={status} danger={danger} />}
                expanded={isOpen}
                onPress={() => setOpened(isOpen ? null : key)}
              />
              {isOpen && (
                <View style={styles.more}>
                  {signs && <Words as="bodySmall">{pickText(signs)}</Words>}
                  <Words as="bodySmall" tone="secondary">
                    {pickText(note)}
                  </Words>
                  {alt[0] && (
                    <Words as="bodySmall" tone="success">
                      {t('petFood.guide.better', { food: pickText(alt[0]).toLowerCase() })}
                    </Words>
                  )}
                </View>
              )}
            </View>
          );
        })}
      </Panel>
      <Words as="caption" tone="secondary" style={styles.disclaimer}>
        {t('petFood.guide.disclaimer')}
      </Words>
    </>
  );
}

/**
 * `flexGrow: 0` is needed because a ScrollView grows by default and would take up free height
 * below the tabs.
 */
const styles = StyleSheet.create({
  tabs: { flexGrow: 0 },
  line: { gap: spacing.sm },
  grade: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  beside: { maxWidth: '40%' },
  word: { flexShrink: 1, marginRight: 4, textAlign: 'right' },
  dot: { width: 8, height: 8, borderRadius: 4 },
  more: { gap: 2, marginTop: -4, paddingHorizontal: spacing.cardPad, paddingBottom: spacing.md },
  disclaimer: { paddingHorizontal: spacing.cardPad },
});
