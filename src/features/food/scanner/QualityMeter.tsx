/*
 * Explains a food's score: three bars for its parts, tags for heavy processing and for an
 * uncertain estimate, and a list of single concerns. The score is computed elsewhere and passed
 * in, while the concerns are derived here from the food and the language. Tapping a concern stores
 * it in state, which opens a sheet with its details; closing the sheet sets that state back to
 * null.
 */
import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { facts } from '#/core/text';
import { getLang } from '#/i18n/language';
import { t } from '#/i18n/t';
import type { ScannedFood } from '#/rules/food/record';
import { type ConcernComponent, type FoodScore, foodConcerns, type Severity } from '#/rules/food/score';
import type { Colors } from '#/theme/tokens';
import { spacing } from '#/theme/tokens';
import { Bar } from '#/ui/charts/Progress';
import { Pill } from '#/ui/choices/Pill';
import { BottomSheet } from '#/ui/sheets/BottomSheet';
import { Inset, Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Heading } from '#/ui/text/Heading';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useKept } from '#/ui/useKept';

/**
 * The two ends of the scale follow the theme, while the two shades between them are fixed. The
 * lookup covers every case of the type by name, so a new severity needs an entry here.
 */
const severityColor = (severity: Severity, colors: Colors): string =>
  ({ high: colors.danger, moderate: '#E8730C', low: '#E0A030', positive: colors.success })[severity];

/**
 * Keyed by the band of the whole score, so the three bars share one colour even if one part is
 * much worse than the others.
 */
const BANDS = { excellent: '#0F9D6C', good: '#7BB661', mediocre: '#E0A030', bad: '#D14343' };

/**
 * These names serve twice: as keys into score.parts and as the end of the translation key.
 * Renaming one means changing both places.
 */
const PARTS = ['nutrition', 'additives', 'organic'] as const;

/**
 * The value is on a scale to 100 and Bar takes a share, so 62 fills 0.62 of the bar while the
 * number beside it stays 62.
 */
function Part({ name, value, color }: { name: string; value: number; color: string }) {
  return (
    <View style={styles.part}>
      <Words as="bodySmall" style={styles.name}>
        {name}
      </Words>
      <Bar share={value / 100} color={color} style={styles.bar} />
      <Words as="caption" tone="secondary" style={styles.value}>
        {value}
      </Words>
    </View>
  );
}

/** "31 g/100g · Mucho", or the kind of additive. */
const inWords = ({ kind, value, severity }: ConcernComponent) =>
  facts(value, t(`food.scanner.quality.${kind}.${severity}`));

/**
 * A component and not a plain function, because the colour needs the useColors hook and the dot is
 * drawn inside a loop, where a hook can't be called directly.
 */
function Dot({ severity }: { severity: Severity }) {
  return <View style={[styles.dot, { backgroundColor: severityColor(severity, useColors()) }]} />;
}

/** Explains why a nutrient or additive matters. */
function ConcernSheet({ concern, onClose }: { concern: ConcernComponent | null; onClose: () => void }) {
  // Whether the sheet is visible depends on concern, but its title and contents come from the kept
  // value. That separates closing the sheet from emptying it, and the contents have their own
  // check for there being nothing to show.
  const shown = useKept(concern);
  return (
    <BottomSheet visible={concern !== null} onClose={onClose} title={shown?.label}>
      {shown ? (
        <View style={styles.sheet}>
          <View style={styles.part}>
            <Dot severity={shown.severity} />
            <Words as="h4">{inWords(shown)}</Words>
          </View>
          <Words as="bodyLarge">{shown.detail}</Words>
          {shown.evidence ? (
            <Words as="bodySmall" tone="secondary">
              {shown.evidence}
            </Words>
          ) : null}
        </View>
      ) : null}
    </BottomSheet>
  );
}

/** The good and bad points of a food. */
export function QualityMeter({
  food,
  score,
  isNamed = false,
}: {
  food: ScannedFood;
  score: FoodScore;
  /** Also shows the score, where it isn't on the hill. */
  isNamed?: boolean;
}) {
  const lang = getLang();
  // The language is a dependency because the concerns are built for it: after a change of language
  // they must be worked out again, even for the same food.
  const { components } = useMemo(() => foodConcerns(food, lang), [food, lang]);
  // Holds the concern whose sheet is open; null means that the sheet is closed.
  const [opened, setOpened] = useState<ConcernComponent | null>(null);
  // An unknown nova group counts as 0 and so gives no tag; the tag starts at 4.
  const isProcessed = (score.nova ?? 0) >= 4;
  const isEstimated = score.confidence === 'low';
  // The row of tags is left out entirely if neither applies, so that it adds no empty gap below
  // the bars. With no concerns at all, a single line that can't be tapped takes the place of the
  // list.
  return (
    <>
      <Heading
        right={
          isNamed
            ? t('food.scanner.quality.named', {
                score: score.score,
                band: t(`food.scanner.quality.band.${score.band}`).toLowerCase(),
              })
            : undefined
        }
      >
        {t('food.scanner.quality.whyTitle')}
      </Heading>
      <Panel plain>
        <Inset style={styles.parts}>
          {PARTS.map((part) => (
            <Part
              key={part}
              name={t(`food.scanner.quality.${part}`)}
              value={score.parts[part]}
              color={BANDS[score.band]}
            />
          ))}
          {isProcessed || isEstimated ? (
            <View style={styles.tags}>
              {isProcessed ? <Pill tone="danger" label={t('food.scanner.quality.ultraProcessed')} /> : null}
              {isEstimated ? <Pill label={t('food.scanner.quality.estimated')} /> : null}
            </View>
          ) : null}
        </Inset>
        {components.map((concern) => (
          <Thing
            key={concern.id}
            leading={<Dot severity={concern.severity} />}
            title={concern.label}
            note={inWords(concern)}
            onPress={() => setOpened(concern)}
          />
        ))}
        {components.length ? null : (
          <Thing icon="checkmark-circle-outline" title={t('food.scanner.quality.noAdditives')} />
        )}
      </Panel>
      <ConcernSheet concern={opened} onClose={() => setOpened(null)} />
    </>
  );
}

/**
 * The fixed widths of name and value make the bars start and end at the same place in each row.
 * The part style is also used for the head of the sheet, so a change to it shows in both.
 */
const styles = StyleSheet.create({
  parts: { gap: spacing.sm },
  part: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  name: { width: 76 },
  bar: { flex: 1 },
  value: { width: 28, textAlign: 'right' },
  tags: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm, marginTop: spacing.xs },
  dot: { width: 10, height: 10, borderRadius: 5 },
  sheet: { gap: spacing.md, paddingBottom: spacing.sm },
});
