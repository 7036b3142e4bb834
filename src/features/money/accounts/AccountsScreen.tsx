import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { facts } from '#/core/text';
import { accountType, reachOf } from '#/data/money/accounts';
import type { ScreenProps } from '#/data/routes';
import { figure } from '#/i18n/figure';
import { fmtMoney, inWhole } from '#/i18n/money';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import type { Account, NetWorthSnapshot } from '#/rules/money/record';
import { accountAge, pushSnapshot, worthOfYear } from '#/rules/money/wealth/accounts';
import { emergencyFundOf } from '#/rules/money/wealth/emergency';
import { annualLoss } from '#/rules/money/wealth/inflation';
import { isLiabilityType, netWorth, withDebts } from '#/rules/money/wealth/netWorth';
import { navigate } from '#/services/navigation';
import { useApp, useLoaded } from '#/state/app';
import { onHill, spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PillButton } from '#/ui/buttons/PillButton';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { WeekLine } from '#/ui/charts/WeekLine';
import { InColumn, Screen } from '#/ui/screen/Screen';
import { Hill } from '#/ui/surfaces/Hill';
import { BigMoney } from '#/ui/text/BigMoney';
import { Heading } from '#/ui/text/Heading';
import { Remark } from '#/ui/text/Remark';
import { Strong, Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useToday } from '#/ui/useToday';
import { useInflation } from '../useInflation';
import { AccountSheet, type NewAccount } from './AccountSheet';
import { Flow, type FlowLine, LINE } from './Flow';

/** The colour of the bar of debts. */
const OWED = '#E8607A';
/** The colour of an outdated balance's age, readable on the coloured header. */
const STALE = '#FFC0B4';
/** With more accounts than this, the smallest are added up in one line. */
const MOST_LINES = 5;
const USUAL_TYPES = ['cash', 'checking', 'investment', 'savings'] as const;

type Write = (amount: number) => string;

function noteOf({ name, type, institution, last4, updatedAt, createdAt }: Account) {
  const { label, isStale, days } = accountAge(updatedAt ?? createdAt);
  const kind = t(`accounts.type.${accountType(type).key}`);
  // An account named like its type ("Efectivo") doesn't repeat the type in its note.
  const what = [institution || (kind === name ? '' : kind), last4 && `••${last4}`].filter(Boolean).join(' ');
  const age = days === null ? '' : days === 1 ? t('common.yesterday').toLowerCase() : pickText(label);
  return isStale ? { note: what, alarm: age } : { note: facts(what, age) };
}

const bySize = (a: Account, b: Account) => b.balance - a.balance;

/** One line for each of the largest accounts, in the given order, and one for all others together. */
function linesOf(
  accounts: readonly Account[],
  {
    write,
    isAll,
    onAll,
    onPress,
  }: { write: Write; isAll: boolean; onAll: () => void; onPress: (account: Account) => void },
): FlowLine[] {
  const isFolded = !isAll && accounts.length > MOST_LINES;
  const large = isFolded ? [...accounts].sort(bySize).slice(0, MOST_LINES - 1) : accounts;
  const rest = accounts.filter((account) => !large.includes(account));
  const lines = accounts
    .filter((account) => large.includes(account))
    .map((account): FlowLine => {
      const sign = isLiabilityType(account.type) && account.balance > 0 ? '−' : '';
      return {
        key: account.id,
        icon: accountType(account.type).icon,
        name: account.name || t('accounts.unnamed'),
        ...noteOf(account),
        value: Math.max(0, account.balance),
        written: `${sign}${write(account.balance)}`,
        onPress: () => onPress(account),
      };
    });
  if (!rest.length) return lines;
  const sum = rest.reduce((all, { balance }) => all + balance, 0);
  return [
    ...lines,
    {
      key: 'rest',
      icon: 'ellipsis-horizontal',
      name: t('accounts.others', { count: rest.length }),
      note: rest.map(({ name }) => name).join(', '),
      value: sum,
      written: `${isLiabilityType(rest[0]!.type) ? '−' : ''}${write(sum)}`,
      onPress: onAll,
    },
  ];
}

/** What the user owns, account by account, and what they owe, drawn at the same scale. */
export function AccountsScreen({ route, embedded = false }: ScreenProps<'Accounts'>) {
  const { accounts: own, debts, budget, netWorthHistory, financeGoals } = useApp();
  const isRead = useLoaded('accounts', 'debts', 'budget');
  const today = useToday();
  const accounts = useMemo(() => withDebts(own, debts, today), [own, debts, today]);
  const { hillFoot } = useAccentColours();
  const { dangerInk } = useColors();
  const [sheet, setSheet] = useState<Account | NewAccount | null>(route?.params?.add ? {} : null);
  const [isAll, setAll] = useState(false);
  const write: Write = (amount) => fmtMoney(amount, budget.currency);
  const add = () => setSheet({});

  const { totalAssets, totalLiabilities, netWorth: worth } = useMemo(() => netWorth(accounts), [accounts]);
  const [owned, owed] = useMemo(
    () => [
      accounts
        .filter(({ type }) => !isLiabilityType(type))
        .sort((a, b) => reachOf(a.type) - reachOf(b.type) || a.balance - b.balance),
      accounts.filter(({ type }) => isLiabilityType(type)).sort(bySize),
    ],
    [accounts],
  );
  const edit = (account: Account) => {
    if (own.some(({ id }) => id === account.id)) setSheet(account);
    else navigate('Debt');
  };
  const shown = { write, isAll, onAll: () => setAll(true), onPress: edit };
  const [have, owe] = [linesOf(owned, shown), linesOf(owed, shown)];
  // The bar with the larger total is as tall as its lines; the other is drawn at the same scale.
  const scale =
    totalAssets >= totalLiabilities
      ? (have.length * LINE) / Math.max(1, totalAssets)
      : (owe.length * LINE) / totalLiabilities;
  const tall = (total: number, lines: number) => Math.max(total * scale, lines * 7);

  const title = () => {
    if (worth < 0) return t('accounts.oweMore');
    return t(owed.length ? 'accounts.netWorth' : 'accounts.have');
  };
  return (
    <Screen
      embedded={embedded}
      title={t('accounts.title')}
      right={<RoundButton icon="add" label={t('accounts.add')} onPress={add} />}
    >
      {isRead && (
        <Hill embedded={embedded}>
          {accounts.length ? (
            <View>
              <Words as="h4">{title()}</Words>
              <View style={styles.worth}>
                <BigMoney amount={worth} currency={budget.currency} />
                {owed.length > 0 && worth >= 0 ? (
                  <Words as="bodyLarge" tone="secondary">
                    {t('accounts.of', { amount: write(totalAssets) })}
                  </Words>
                ) : null}
              </View>
            </View>
          ) : (
            <View style={styles.none}>
              <Words as="displayMedium">{t('accounts.none')}</Words>
              <Words tone="secondary">{t('accounts.noneWhy')}</Words>
            </View>
          )}
          <Flow
            lines={accounts.length ? have : emptyLines(setSheet)}
            height={accounts.length ? tall(totalAssets, have.length) : USUAL_TYPES.length * LINE}
            colour={onHill.text}
            sign={hillFoot}
            alarm={STALE}
          />
        </Hill>
      )}
      {owe.length > 0 && (
        <>
          <Heading
            right={
              <Words as="numeric" color={dangerInk}>
                {`−${write(totalLiabilities)}`}
              </Words>
            }
          >
            {t('accounts.owed')}
          </Heading>
          <InColumn>
            <Flow
              lines={owe}
              height={tall(totalLiabilities, owe.length)}
              colour={OWED}
              sign="#FFFFFF"
              alarm={dangerInk}
              amount={dangerInk}
            />
          </InColumn>
        </>
      )}
      <Inflation saved={emergencyFundOf(own, financeGoals, budget.expenses)} write={write} />
      <History
        // The last month is that of the number above, also where a debt was paid since the accounts were saved.
        history={accounts.length ? pushSnapshot(netWorthHistory, { accounts, today }) : netWorthHistory}
        write={write}
      />
      {embedded ? (
        <InColumn>
          <View style={styles.add}>
            <PillButton icon="add" title={t('accounts.add')} onPress={add} />
          </View>
        </InColumn>
      ) : null}
      <AccountSheet of={sheet} onClose={() => setSheet(null)} />
    </Screen>
  );
}

/** What an empty screen offers: account types that nearly everybody has. A tap opens the form for that type. */
const emptyLines = (onPress: (account: NewAccount) => void): FlowLine[] =>
  USUAL_TYPES.map((type) => {
    const name = t(`accounts.type.${type}`);
    return {
      key: type,
      icon: accountType(type).icon,
      name,
      note: '',
      value: null,
      written: '—',
      label: t('accounts.fill', { type: name }),
      onPress: () => onPress({ type, name }),
    };
  });

function Inflation({ saved, write }: { saved: number; write: Write }) {
  const rate = useInflation();
  const lost = Math.round(annualLoss(saved, rate));
  if (lost < 1) return null;
  return (
    <Remark icon="pricetags-outline">
      {`${t('accounts.inflation.begin', { rate: figure(rate, 1) })} `}
      <Strong>{write(lost)}</Strong>
      {` ${t('accounts.inflation.end')}`}
    </Remark>
  );
}

/** Net worth over the last year, from three monthly values on. */
function History({ history, write }: { history: readonly NetWorthSnapshot[]; write: Write }) {
  const { months, figures } = worthOfYear(history);
  const noted = figures.filter((worth) => worth !== null);
  if (noted.length < 3) return null;
  const change = inWhole(noted.at(-1)! - noted[0]!);
  const told = { months, amount: write(Math.abs(change)) };
  return (
    <>
      <Heading>{t(`accounts.year.${change > 0 ? 'more' : change < 0 ? 'less' : 'same'}`, told)}</Heading>
      <InColumn>
        <WeekLine values={figures} write={(worth) => write(inWhole(worth))} />
      </InColumn>
    </>
  );
}

const styles = StyleSheet.create({
  worth: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'baseline',
    columnGap: spacing.sm,
    marginBottom: spacing.sm,
  },
  none: { gap: spacing.xs, marginBottom: spacing.md },
  add: { flexDirection: 'row' },
});
