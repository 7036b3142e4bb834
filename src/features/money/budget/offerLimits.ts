import { fmtMoney } from '#/i18n/money';
import { t } from '#/i18n/t';
import type { LimitSuggestions } from '#/rules/money/budget/limits';
import { showOptionSheet } from '#/services/optionSheet';
import { takeLimits } from '#/state/actions/budget';
import type { AppState } from '#/state/running';
import { withUndo } from '#/state/undo';

/** Shows the limits suggested from past spending, and sets them if the user agrees. */
export const offerLimits = (app: AppState, history: LimitSuggestions): void =>
  showOptionSheet({
    title: t('budget.more.limitsTitle'),
    message: t('budget.more.limitsBody', {
      count: history.suggestions.length,
      total: fmtMoney(history.total, app.budget.currency),
    }),
    options: [
      {
        label: t('budget.more.limitsTake'),
        tone: 'primary',
        onPress: () => withUndo(app, t('budget.more.limitsTaken'), () => takeLimits(app, history)),
      },
    ],
  });
