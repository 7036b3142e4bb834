/*
 * Sums up the open debts in a small card and names the one with the highest rate. Without open
 * debts it shows an invitation instead of a sum. Opening the card leads to the full debt screen,
 * whose code is imported separately.
 */
import { StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import { total } from '#/rules/money/amount';
import { rateText } from '#/rules/money/wealth/debts';
import { useApp } from '#/state/app';
import { SECTION_ACCENTS } from '#/theme/accents';
import { spacing } from '#/theme/tokens';
import { createCode } from '#/ui/code';
import { BigMoney } from '#/ui/text/BigMoney';
import { Words } from '#/ui/text/Words';
import { ExpandedScreen } from '#/ui/widgets/ExpandedScreen';
import { WidgetShell } from '#/ui/widgets/WidgetShell';

/**
 * The import stands inside a function, so loading the widget doesn't load the debt screen with it.
 */
const screen = createCode(() => import('./DebtScreen').then((m) => m.DebtScreen));

const COLOR = SECTION_ACCENTS.economia.light;

/** The total of all debts, and the one with the highest interest. */
export function DebtWidget() {
  const { debts, budget } = useApp();
  // The same limit as on the debt screen: a balance of 0 or less no longer counts.
  const open = debts.filter(({ balance }) => balance > 0);
  // Sorts a copy, as sort changes the array it is called on. With equal rates the debt listed
  // first wins; without open debts the result is undefined, which selects the other text below.
  const [dearest] = [...open].sort((a, b) => b.aprPct - a.aprPct);
  return (
    <WidgetShell
      iconName="card-outline"
      color={COLOR}
      title={t('debts.title')}
      subtitle={open.length ? t('debts.widget.active', { count: open.length }) : t('debts.widget.none')}
      renderExpanded={<ExpandedScreen code={screen} accent={COLOR} />}
    >
      {dearest ? (
        <View>
          <Words as="caption" tone="secondary">
            {t('debts.widget.total')}
          </Words>
          <BigMoney
            size="numericHuge"
            whole
            amount={total(open.map(({ balance }) => balance))}
            currency={budget.currency}
          />
          <View style={styles.line}>
            <Words as="bodySmall" lines={1} style={styles.grow}>
              {dearest.name || t('debts.unnamed')}
            </Words>
            {dearest.aprPct > 0 ? (
              <Words as="bodySmall" tone="secondary">
                {t('debts.widget.rate', { rate: rateText(dearest.aprPct) })}
              </Words>
            ) : null}
          </View>
        </View>
      ) : (
        <Words tone="secondary">{t('debts.widget.open')}</Words>
      )}
    </WidgetShell>
  );
}

/**
 * The name takes the free width and is cut to one line, so the rate keeps its place at the edge.
 */
const styles = StyleSheet.create({
  line: { flexDirection: 'row', gap: spacing.sm },
  grow: { flex: 1 },
});
