/*
 * Shows the savings goals as a dashboard tile with the sum saved, a progress bar and an expanded
 * screen. The goals and trips come from the app state and are reduced with today's date: one
 * result decides between the figures and the empty text, the other supplies the amounts.
 */
import { StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import { goalsNow } from '#/rules/money/thisMonth/pocket';
import { goalsInAll } from '#/rules/money/wealth/savedFor';
import { useApp } from '#/state/app';
import { SECTION_ACCENTS } from '#/theme/accents';
import { spacing } from '#/theme/tokens';
import { Bar } from '#/ui/charts/Progress';
import { createCode } from '#/ui/code';
import { BigMoney } from '#/ui/text/BigMoney';
import { Words } from '#/ui/text/Words';
import { useToday } from '#/ui/useToday';
import { ExpandedScreen } from '#/ui/widgets/ExpandedScreen';
import { WidgetShell } from '#/ui/widgets/WidgetShell';

/**
 * The import sits inside a function, so the screen's module is requested when that function runs,
 * not when this module loads.
 */
const screen = createCode(() => import('./FinanceGoalsScreen').then((m) => m.FinanceGoalsScreen));

const COLOR = SECTION_ACCENTS.economia.light;

/** How much is saved for all goals together. */
export function FinanceGoalsWidget() {
  const { financeGoals, trips, budget } = useApp();
  const today = useToday();
  const goals = goalsNow(financeGoals, today);
  // These sums are worked out from all goals and trips, not from the `goals` list above. The bar
  // needs a target above 0, which avoids dividing by zero, and its share stops at 1: 1200 saved of
  // 1000 gives 1, not 1.2.
  const { saved, target } = goalsInAll({ financeGoals, trips }, today);
  return (
    <WidgetShell
      iconName="trending-up"
      color={COLOR}
      title={t('financeGoals.title')}
      subtitle={
        goals.length
          ? t('financeGoals.widget.active', { count: goals.length })
          : t('financeGoals.widget.none')
      }
      renderExpanded={<ExpandedScreen code={screen} accent={COLOR} />}
    >
      {goals.length ? (
        <View style={styles.saved}>
          <Words as="caption" tone="secondary">
            {t('financeGoals.widget.saved')}
          </Words>
          <BigMoney size="numericHuge" whole amount={saved} currency={budget.currency} />
          {target > 0 ? <Bar share={Math.min(1, saved / target)} /> : null}
        </View>
      ) : (
        <Words tone="secondary">{t('financeGoals.widget.open')}</Words>
      )}
    </WidgetShell>
  );
}

const styles = StyleSheet.create({ saved: { gap: spacing.sm } });
