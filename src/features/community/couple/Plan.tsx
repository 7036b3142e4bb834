/*
 * Shows the couple's monthly budget by category, or an invitation to create one while no
 * categories exist. Ledger entries and categories are combined by `coupleBudgetSummary`, whose
 * rows become the bars and whose totals become the heading. Creating a plan stores default
 * categories and then opens the same edit sheet that the heading opens.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { isEN } from '#/i18n/language';
import { t } from '#/i18n/t';
import { coupleBudgetSummary, defaultCoupleCategories } from '#/rules/money/withOthers/couple';
import { coupleSpace } from '#/services/community/couple';
import { changeCoupleBudget } from '#/state/actions/couple';
import { useStored } from '#/storage/stored';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { Bar } from '#/ui/charts/Progress';
import { Dashed, Inset, Panel } from '#/ui/surfaces/Panel';
import { Heading } from '#/ui/text/Heading';
import { Icon } from '#/ui/text/Icon';
import { Strong, Words } from '#/ui/text/Words';
import { useToday } from '#/ui/useToday';
import { PlanSheet } from './forms';
import { type CoupleLook, faceOf } from './useCouple';

/**
 * One category with its spending and bar. With nothing planned, the "of" part is dropped and the
 * amount stands alone. `pct` counts in hundredths while `Bar` takes a share, so 50 becomes 0.5.
 */
function Category({
  icon,
  label,
  spent,
  planned,
  over,
  pct,
  write,
}: {
  icon: string;
  label: string;
  spent: number;
  planned: number;
  over: boolean;
  pct: number;
  write: CoupleLook['write'];
}) {
  const { ink } = useAccentColours();
  return (
    <Inset style={styles.row}>
      <Icon name={icon} size={20} color={ink} style={styles.icon} />
      <View style={styles.grow}>
        <View style={styles.line}>
          <Words as="h4" style={styles.grow}>
            {label}
          </Words>
          <Words as="bodySmall" tone={over ? 'danger' : 'secondary'}>
            <Strong>{write(spent)}</Strong>
            {planned > 0 ? t('couple.plan.of', { planned: write(planned) }) : ''}
          </Words>
        </View>
        <Bar share={pct / 100} />
      </View>
    </Inset>
  );
}

/** The couple's budget for the month, and how much of it is spent. */
export function Plan({ look }: { look: CoupleLook }) {
  const { app, write } = look;
  const { categories } = app.coupleBudget;
  // Has to live here and not in the sheet, because it is set while the empty state is still
  // showing and the sheet isn't rendered yet.
  const [isEditing, setEditing] = useState(false);
  const today = useToday();
  // What the user had shared with somebody else before isn't part of this plan.
  const apart = useStored(coupleSpace)?.apart ?? [];
  // Entries whose ids are in `apart` are left out before anything is summed. The ledger sheet
  // doesn't filter them, so its entries can add up to more than the spending shown here. Without a
  // stored couple space the list is empty and every entry is passed on.
  const { rows, plannedTotal, remainingTotal, otherSpent } = coupleBudgetSummary(
    categories,
    app.coupleLedger.filter(({ id }) => !apart.includes(id)),
    today,
  );
  // Once the default categories are stored, the component leaves the empty state, and the sheet
  // appears already open for adjusting them.
  const create = () => {
    changeCoupleBudget(app, { categories: defaultCoupleCategories(isEN()) });
    setEditing(true);
  };
  // Comes after all the hooks, which React needs to run in the same order on every render.
  if (!categories.length) {
    return (
      <>
        <Heading>{t('couple.plan.title')}</Heading>
        <Dashed>
          <View style={styles.first}>
            <Words tone="secondary">{t('couple.plan.why')}</Words>
            <PrimaryButton
              variant="secondary"
              leadingIcon="add"
              title={t('couple.plan.create')}
              onPress={create}
            />
          </View>
        </Dashed>
      </>
    );
  }
  // The sign is carried by the wording, so the amount is written without it: a remainder of -40
  // gives the "over" text with 40. If the planned total is 0, neither text is used and the heading
  // falls back to the plain title.
  const left = write(Math.abs(remainingTotal));
  return (
    <>
      <Heading right={t('couple.plan.edit')} onPress={() => setEditing(true)}>
        {plannedTotal
          ? t(remainingTotal < 0 ? 'couple.plan.over' : 'couple.plan.left', { amount: left })
          : t('couple.plan.title')}
      </Heading>
      <Panel plain>
        {rows.map(({ key, ...row }) => (
          <Category key={key} {...row} {...faceOf(key, categories)} write={write} />
        ))}
        {otherSpent > 0 && (
          <Inset tinted>
            <Words as="bodySmall">{t('couple.plan.other', { amount: write(otherSpent) })}</Words>
          </Inset>
        )}
      </Panel>
      <PlanSheet look={look} visible={isEditing} onClose={() => setEditing(false)} />
    </>
  );
}

/**
 * `grow` is used twice: it gives the text and bar the width beside the icon, and lets the label
 * push the amounts to the right edge.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: spacing.md, paddingVertical: 11 },
  icon: { width: 24, marginTop: 1 },
  grow: { flex: 1 },
  line: { flexDirection: 'row', alignItems: 'baseline', gap: spacing.sm, marginBottom: 7 },
  first: { gap: spacing.md, alignItems: 'flex-start' },
});
