import { StyleSheet, View } from 'react-native';
import { stripInlineMarks } from '#/core/markup';
import { capitalise } from '#/core/text';
import { CATEGORY_ORDER } from '#/data/meals/grocery';
import { t, tx } from '#/i18n/t';
import { DAYS } from '#/i18n/time';
import { fmtQty } from '#/rules/meals/quantity';
import { DAILY_MEALS } from '#/rules/meals/slots';
import { headingIn } from '#/rules/plan/saved';
import type { Written } from '#/services/guides/write';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { Panel } from '#/ui/surfaces/Panel';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';

type Part = { heading: string; rows: { text: string; note?: string }[] };

function partsOf(written: Written): Part[] {
  switch (written.kind) {
    case 'plan':
      return written.sections.map(({ heading, items }) => ({
        heading: headingIn(heading),
        rows: items.map((text) => ({ text: stripInlineMarks(text) })),
      }));
    case 'shopping':
      return CATEGORY_ORDER.map((aisle) => ({
        heading: t(`shopping.category.${aisle}`),
        rows: written.items
          .filter(({ category }) => category === aisle)
          .map(({ name, qty, unit }) => ({ text: name, note: qty ? fmtQty({ qty, unit }) : undefined })),
      })).filter(({ rows }) => rows.length);
    case 'week':
      return DAYS.map(({ key, label }) => ({
        heading: capitalise(label),
        rows: DAILY_MEALS.map((slot) => ({
          text: written.week[key]?.[slot]?.name ?? '—',
          note: tx(`meals.mealType.${slot}`),
        })),
      }));
  }
}

/** The finished plan on ruled paper. */
export function PlanSheet({ written }: { written: Written }) {
  const { ink } = useAccentColours();
  const { divider } = useColors();
  return (
    <Panel plain>
      <View style={styles.sheet}>
        {partsOf(written).map(({ heading, rows }, part) => (
          <View key={part}>
            {heading ? (
              <Words as="h3" role="heading" color={ink} style={styles.heading}>
                {heading}
              </Words>
            ) : null}
            {rows.map(({ text, note }, at) => (
              <View key={at} style={[styles.row, at > 0 && { borderTopWidth: 1, borderColor: divider }]}>
                <Words as="bodyLarge" style={styles.text}>
                  {text}
                </Words>
                {note ? (
                  <Words as="bodySmall" tone="secondary">
                    {note}
                  </Words>
                ) : null}
              </View>
            ))}
          </View>
        ))}
        {written.notes ? (
          <Words as="bodySmall" tone="secondary" style={styles.notes}>
            {written.notes}
          </Words>
        ) : null}
      </View>
    </Panel>
  );
}

const styles = StyleSheet.create({
  sheet: {
    paddingHorizontal: spacing.cardPad,
    paddingTop: spacing.lg,
    paddingBottom: spacing.sm,
    gap: spacing.md,
  },
  heading: { marginBottom: spacing.xs },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.md, minHeight: 43, paddingVertical: 9 },
  text: { flex: 1, fontSize: 15 },
  notes: { paddingBottom: spacing.sm },
});
