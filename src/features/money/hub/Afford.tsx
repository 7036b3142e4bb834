import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { currencySymbol, fmtWhole } from '#/i18n/money';
import { t } from '#/i18n/t';
import { gatherFinancialState } from '#/rules/money/advice/state';
import { suggestDonors } from '#/rules/money/budget/moves';
import { categoryName } from '#/rules/money/category';
import {
  type AffordabilityReason,
  type AffordabilityVerdict,
  affordabilityCheck,
} from '#/rules/money/thisMonth/affordability';
import { afterBills, type MonthNow } from '#/rules/money/thisMonth/now';
import { orToast } from '#/services/ai/ask';
import { aiAffordabilityTip } from '#/services/ai/prompts/moneyAdvice';
import { useApp } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { AIPill } from '#/ui/buttons/AIButton';
import { AmountField } from '#/ui/fields/LargeAmount';
import { InColumn } from '#/ui/screen/Screen';
import { useOnce } from '#/ui/secondTap';
import { Heading } from '#/ui/text/Heading';
import { Words } from '#/ui/text/Words';
import { useToday } from '#/ui/useToday';

function inWords(reason: AffordabilityReason, write: (amount: number) => string): string {
  switch (reason.key) {
    case 'zero':
      return '';
    case 'monthNegative':
      return t('moneyHub.afford.monthNegative', { amount: write(-reason.monthEndAfter) });
    case 'eatsGoals':
      return t('moneyHub.afford.eatsGoals');
    case 'goalDelay':
      return t('moneyHub.afford.goalDelay', {
        name: reason.name ?? t('financeGoals.unnamed'),
        count: reason.weeks,
      });
    case 'overPocket':
      return t('moneyHub.afford.overPocket', { amount: write(-reason.pocketAfter) });
    case 'scraping':
      return t('moneyHub.afford.scraping', { amount: write(reason.perDayAfter) });
    case 'fits':
      return t('moneyHub.afford.fits', { amount: write(reason.pocketAfter) });
  }
}

/** Answers whether something can be bought this month, and what it would do to the rest of it. */
export function Afford() {
  const app = useApp();
  const { currency, forecast, month } = gatherFinancialState(app, useToday());
  const [amount, setAmount] = useState<number | null>(null);
  if (!month.pocket.hasData) return null;
  const verdict = affordabilityCheck({
    amount: amount ?? 0,
    pocket: month.pocket,
    forecast,
    goals: app.financeGoals,
  });
  const write = (value: number) => fmtWhole(value, currency);
  return (
    <>
      <Heading>{t('moneyHub.afford.title')}</Heading>
      <InColumn>
        <View style={styles.answer}>
          <AmountField
            value={amount}
            onChange={setAmount}
            thousands
            size="numericLarge"
            unit={currencySymbol(currency)}
            label={t('moneyHub.afford.amount')}
          />
          <Words tone={verdict.verdict === 'no' ? 'danger' : 'secondary'} aria-live="polite">
            {amount
              ? verdict.reasons.map((reason) => inWords(reason, write)).join(' ')
              : t('moneyHub.afford.how')}
          </Words>
          {verdict.verdict !== 'yes' ? (
            <Tip key={verdict.amount} verdict={verdict} month={month} currency={currency} />
          ) : null}
        </View>
      </InColumn>
    </>
  );
}

/** How the purchase could be made possible, written by the AI when asked for. */
function Tip({
  verdict,
  month,
  currency,
}: {
  verdict: AffordabilityVerdict;
  month: MonthNow;
  currency: string;
}) {
  const { once, busy } = useOnce();
  const [tip, setTip] = useState('');
  const ask = async () => {
    const slack = suggestDonors({ categories: afterBills(month) }, '', 0).map(({ key, slack: free }) => ({
      label: categoryName(month.categories, key),
      free,
    }));
    const goalName = verdict.goalDelay?.name;
    const told = await orToast(
      () => aiAffordabilityTip({ ...verdict, goalName, slack, currency }),
      t('budget.analysis.failed'),
    );
    if (told) setTip(told);
  };
  return tip ? (
    <Words>{tip}</Words>
  ) : (
    <View style={styles.ask}>
      <AIPill title={t(busy ? 'moneyHub.afford.asking' : 'moneyHub.afford.ask')} onPress={() => once(ask)} />
    </View>
  );
}

const styles = StyleSheet.create({
  answer: { gap: spacing.sm },
  ask: { flexDirection: 'row' },
});
