import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { round } from '#/core/read';
import { fmtOwed, fmtWhole } from '#/i18n/money';
import { t } from '#/i18n/t';
import { monthNow } from '#/rules/money/thisMonth/now';
import { debtPlan } from '#/rules/money/wealth/debts';
import { coupleSpace } from '#/services/community/couple';
import { navigate } from '#/services/navigation';
import { useApp } from '#/state/app';
import { useStored } from '#/storage/stored';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { AIPill } from '#/ui/buttons/AIButton';
import { PillButton } from '#/ui/buttons/PillButton';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { Bar } from '#/ui/charts/Progress';
import { PillChoice } from '#/ui/choices/PillChoice';
import { InColumn } from '#/ui/screen/Screen';
import { PageSheet } from '#/ui/sheets/PageSheet';
import { Facts } from '#/ui/surfaces/Fold';
import { Icon } from '#/ui/text/Icon';
import { Remark } from '#/ui/text/Remark';
import { Words } from '#/ui/text/Words';
import { useHasAI } from '#/ui/useHasAI';
import { useLeaving } from '#/ui/useLeaving';
import { useToday } from '#/ui/useToday';
import type { RegisterMode } from '../register/RegisterSheet';
import { StatementSheet } from '../statement/StatementSheet';
import { Afford } from './Afford';
import { Categories } from './cards/Categories';
import { Couple, Debts, Goals, Subscriptions, Worth } from './cards/Owned';
import { Payments } from './cards/Payments';
import { moneyLines } from './lines';

const TABS = ['hoy', 'registrar', 'presupuesto', 'cuentas', 'metas', 'pareja'] as const;
type Tab = (typeof TABS)[number];

type Props = { onClose: () => void; onRegister: (mode: RegisterMode) => void };

/** A summary of the user's money on a few pages: today, the latest movements, the plan and what is owned. */
export function MoneyPanel({ visible, onClose, ...props }: Props & { visible: boolean }) {
  // A screen opened from this panel would appear behind it, so the panel closes.
  useLeaving(() => visible && onClose());
  return (
    <PageSheet visible={visible} onClose={onClose} title={t('moneyHub.title')}>
      {visible ? <Glance onClose={onClose} {...props} /> : null}
    </PageSheet>
  );
}

function Glance({ onClose, onRegister }: Props) {
  const { coupleLedger } = useApp();
  const [tab, setTab] = useState<Tab>('hoy');
  const isCouple = useStored(coupleSpace) !== null || coupleLedger.length > 0;
  const register = (mode: RegisterMode) => {
    onClose();
    onRegister(mode);
  };
  return (
    <View style={styles.page}>
      <InColumn>
        <PillChoice
          label={t('moneyHub.panel.open')}
          options={TABS.filter((key) => key !== 'pareja' || isCouple).map((key) => ({
            key,
            label: t(`moneyHub.panel.tabs.${key}`),
          }))}
          value={tab}
          onChange={setTab}
        />
      </InColumn>
      {tab === 'hoy' ? <Today onRegister={register} /> : null}
      {tab === 'registrar' ? <Log onRegister={register} /> : null}
      {tab === 'presupuesto' ? <Plan /> : null}
      {tab === 'cuentas' ? (
        <>
          <Worth />
          <Debts />
          <Ways />
        </>
      ) : null}
      {tab === 'metas' ? (
        <>
          <Goals />
          <Subscriptions />
        </>
      ) : null}
      {tab === 'pareja' ? <Couple /> : null}
    </View>
  );
}

type Registers = { onRegister: (mode: RegisterMode) => void };

function Today({ onRegister }: Registers) {
  const app = useApp();
  const { budget } = app;
  const month = monthNow(app, useToday());
  const [first] = moneyLines(app);
  const write = (amount: number) => fmtWhole(amount, budget.currency);
  return (
    <>
      <Remark icon={first ? 'alert-circle-outline' : 'trending-up'}>
        {first?.text ?? t('moneyHub.panel.fine')}
      </Remark>
      {month.hasSetup ? (
        <>
          <InColumn>
            <Bar share={month.availBase > 0 ? month.totalSpent / month.availBase : 0} pace={month.pace} />
          </InColumn>
          <Facts
            items={[
              ...(month.availBase > 0
                ? [{ label: t('moneyHub.panel.available'), value: write(month.availableAfterCommitted) }]
                : []),
              {
                label: t('moneyHub.figures.committed'),
                value: fmtOwed(month.committedThisMonth, budget.currency),
              },
              ...(month.pocket.goalsPending > 0
                ? [{ label: t('moneyHub.figures.forGoals'), value: write(month.pocket.goalsPending) }]
                : []),
              { label: t('moneyHub.figures.spent'), value: write(month.totalSpent) },
              { label: t('moneyHub.figures.income'), value: write(month.income) },
              ...(month.fromGoals > 0
                ? [{ label: t('moneyHub.figures.fromGoals'), value: write(month.fromGoals) }]
                : []),
            ]}
          />
        </>
      ) : (
        <Remark icon="wallet-outline" onPress={() => navigate('Budget', { setup: true })}>
          {t('moneyHub.panel.setUp')}
        </Remark>
      )}
      <Afford />
      <Payments />
      <InColumn>
        <PrimaryButton
          fullWidth
          leadingIcon="add"
          title={t('moneyHub.hill.log')}
          onPress={() => onRegister('expense')}
        />
      </InColumn>
    </>
  );
}

const WAYS = [
  ['expense', 'remove-circle-outline'],
  ['income', 'add-circle-outline'],
  ['voice', 'mic-outline'],
  ['receipt', 'receipt-outline'],
] as const;

function Log({ onRegister }: Registers) {
  const { ink } = useAccentColours();
  const [isImporting, setImporting] = useState(false);
  const isHeard = useHasAI();
  return (
    <>
      <View style={styles.ways}>
        {WAYS.filter(([mode]) => isHeard || mode !== 'voice').map(([mode, icon]) => (
          <ScalePressable
            key={mode}
            accessibilityLabel={t(`moneyHub.panel.ways.${mode}`)}
            haptic={10}
            onPress={() => onRegister(mode)}
            style={styles.way}
          >
            <Icon name={icon} size={24} color={ink} />
            <Words as="caption" tone="text" center>
              {t(`moneyHub.panel.ways.${mode}`)}
            </Words>
          </ScalePressable>
        ))}
      </View>
      <Payments />
      <Remark icon="swap-vertical" onPress={() => navigate('Ledger')}>
        {t('moneyHub.panel.movements')}
      </Remark>
      <Remark icon="document-text-outline" onPress={() => setImporting(true)}>
        {t('statement.import')}
      </Remark>
      <StatementSheet visible={isImporting} onClose={() => setImporting(false)} />
    </>
  );
}

function Plan() {
  return (
    <>
      <Categories />
      <InColumn>
        <View style={styles.buttons}>
          <AIPill title={t('moneyHub.panel.analyze')} onPress={() => navigate('Budget', { analyze: true })} />
          <PillButton
            icon="briefcase-outline"
            title={t('moneyHub.month.plan')}
            onPress={() => navigate('Budget', { plan: true })}
          />
          <PillButton
            icon="refresh"
            title={t('budget.more.rebuild')}
            onPress={() => navigate('Budget', { setup: true })}
          />
        </View>
      </InColumn>
    </>
  );
}

/** Compares what the two orders of paying debts cost in interest. */
function Ways() {
  const { debts, budget } = useApp();
  const open = debts.filter(({ balance }) => balance > 0);
  const [avalanche, snowball] = (['avalanche', 'snowball'] as const).map(
    (way) => debtPlan(open, 0, way).totalInterest,
  );
  // If both cost the same, there is nothing to choose.
  if (avalanche == null || snowball == null || round(avalanche) === round(snowball)) return null;
  const write = (amount: number) => fmtWhole(amount, budget.currency);
  return (
    <>
      <Remark icon="git-compare-outline">{t('moneyHub.panel.interest')}</Remark>
      <Facts
        items={[
          { label: t('moneyHub.panel.avalanche'), value: write(avalanche) },
          { label: t('moneyHub.panel.snowball'), value: write(snowball) },
        ]}
      />
    </>
  );
}

const styles = StyleSheet.create({
  page: { gap: spacing.md },
  ways: { flexDirection: 'row', paddingHorizontal: spacing.cardPad },
  way: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: spacing.xs, minHeight: 64 },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
});
