import { useState } from 'react';
import { BillSheet } from '#/features/money/payments/BillSheet';
import { DueRow } from '#/features/money/payments/DueRow';
import { usePay } from '#/features/money/payments/usePay';
import { t } from '#/i18n/t';
import { canBePaid, duesOf, isLongOver } from '#/rules/money/bills/dues';
import { navigate } from '#/services/navigation';
import { useApp } from '#/state/app';
import { Dashed, Panel } from '#/ui/surfaces/Panel';
import { Heading } from '#/ui/text/Heading';
import { Words } from '#/ui/text/Words';
import { useToday } from '#/ui/useToday';

const DAYS_AHEAD = 31;
const MOST = 4;

/** The payments of the next weeks, each with a button that marks it as paid. */
export function Payments() {
  const app = useApp();
  const { pay, once, wasPaid } = usePay();
  const [isAdding, setAdding] = useState(false);
  // Only the next time of each, because there is room for four.
  const open = duesOf(app, useToday()).filter(({ isLater }) => !isLater);
  // Tomorrow's bill comes before last year's school trip.
  const all = [...open.filter((due) => !isLongOver(due)), ...open.filter(isLongOver)];
  const soon = all.filter(({ left }) => left !== null && left <= DAYS_AHEAD).slice(0, MOST);
  // If nothing is due soon, the next payment is shown without the button.
  const dues = soon.length ? soon : all.slice(0, 1);
  const next = dues.find((due) => !due.isTaken && !wasPaid(due));
  return (
    <>
      <Heading right={t('moneyHub.payments.all')} onPress={() => navigate('Payments')}>
        {t('moneyHub.payments.title')}
      </Heading>
      {dues.length ? (
        <Panel>
          {dues.map((due) => (
            <DueRow
              key={`${due.id} ${due.day}`}
              due={due}
              currency={app.budget.currency}
              isNext={due === next && (due.left ?? 0) <= 0}
              onPay={wasPaid(due) || !soon.includes(due) || !canBePaid(due) ? undefined : () => pay(due)}
              onPress={() => once(() => navigate('Payments'))}
            />
          ))}
        </Panel>
      ) : (
        <Dashed onPress={() => setAdding(true)} label={t('payments.add')}>
          <Words tone="secondary">{t('moneyHub.payments.none')}</Words>
        </Dashed>
      )}
      <BillSheet of={isAdding ? 'new' : null} onClose={() => setAdding(false)} />
    </>
  );
}
