import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { recordOr, round } from '#/core/read';
import { sum } from '#/core/stats';
import { cut } from '#/core/text';
import { CURRENCIES, drawnSign, resolveCurrency } from '#/i18n/money';
import { t } from '#/i18n/t';
import { potSplit, spendFromPot } from '#/rules/community/together';
import { ownCurrency } from '#/rules/money/currency';
import { useAppNow } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { PillButton } from '#/ui/buttons/PillButton';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { Bar } from '#/ui/charts/Progress';
import { PillChoice } from '#/ui/choices/PillChoice';
import { DecimalField } from '#/ui/fields/DecimalField';
import { AmountField } from '#/ui/fields/LargeAmount';
import { RecordSheet } from '#/ui/forms/RecordSheet';
import { InColumn } from '#/ui/screen/Screen';
import { useOnce } from '#/ui/secondTap';
import { BottomSheet } from '#/ui/sheets/BottomSheet';
import { Hill } from '#/ui/surfaces/Hill';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { BigNumber } from '#/ui/text/BigNumber';
import { Heading } from '#/ui/text/Heading';
import { Words } from '#/ui/text/Words';
import { currencyOf, moneyOf, plainMoney, symbolOf } from '../money';
import { useGiving } from '../useGiving';
import { OwnAmounts } from './OwnAmounts';
import type { ItemLook } from './useItem';

type Spending = { amount: number | null; label: string };
const NEW: Spending = { amount: null, label: '' };
const SHOWN = 12;

function SplitSheet({
  visible,
  onClose,
  look,
  currency,
}: {
  visible: boolean;
  onClose: () => void;
  look: ItemLook;
  currency: string;
}) {
  const { item, memberIds, nameOf } = look;
  const stored = recordOr(item.payload.shares) as Record<string, number>;
  const [shares, setShares] = useState<Record<string, number | null>>({});
  const [chosen, setChosen] = useState<string | null>(null);
  const { once, busy } = useOnce();
  const code = chosen ?? resolveCurrency(currency).code;
  const shareOf = (id: string) => (id in shares ? shares[id] : stored[id] || null);
  const save = () =>
    once(async () => {
      const own = memberIds.flatMap((id) => {
        const share = round(shareOf(id) ?? 0, 2);
        return share > 0 ? [[id, share] as const] : [];
      });
      const payload = { ...item.payload, currency: code, shares: Object.fromEntries(own) };
      if (!(await look.change({ payload }))) return;
      setShares({});
      setChosen(null);
      onClose();
    });
  return (
    <BottomSheet
      visible={visible}
      onClose={onClose}
      title={t('community.trip.split')}
      snapPoints={[720]}
      footer={
        <PrimaryButton
          fullWidth
          size="lg"
          title={t('common.save')}
          loading={busy}
          onPress={save}
          style={styles.foot}
        />
      }
    >
      <Words as="h4">{t('community.trip.currency')}</Words>
      <PillChoice
        label={t('community.trip.currency')}
        value={code}
        onChange={setChosen}
        options={CURRENCIES.map(({ code: key, symbol }) => ({ key, label: `${drawnSign(symbol)} ${key}` }))}
      />
      <Words as="h4" style={styles.next}>
        {t('community.trip.shares')}
      </Words>
      {memberIds.map((id) => (
        <View key={id} style={styles.share}>
          <Words lines={1} style={styles.grow}>
            {nameOf(id)}
          </Words>
          <DecimalField
            inRow
            thousands
            prefix={symbolOf(code)}
            accessibilityLabel={
              id === look.userId
                ? t('community.trip.ownShare')
                : t('community.trip.shareOf', { name: nameOf(id) })
            }
            placeholder={t('community.trip.even')}
            value={shareOf(id)}
            onChange={(value) => setShares((now) => ({ ...now, [id]: value }))}
            style={styles.field}
          />
        </View>
      ))}
    </BottomSheet>
  );
}

/** The money that a group saves for a trip, and its expenses. */
export function Trip({ look }: { look: ItemLook }) {
  const { item, entries, memberIds, nameOf } = look;
  const { budget } = useAppNow();
  const currency = currencyOf(item) ?? ownCurrency(budget);
  const { target, pot, balance, pctFunded, perMember, customSplit, expenses } = potSplit(
    item,
    entries,
    memberIds,
  );
  const [amount, setAmount] = useState<number | null>(null);
  const [isSplitOpen, setSplitOpen] = useState(false);
  const [listed, setListed] = useState<'contribution' | 'expense' | null>(null);
  const [isSpending, setSpending] = useState(false);
  const { once, busy } = useOnce();
  const { give, spend } = useGiving(item, look.reload);
  const write = (value: number) => moneyOf(value, currency);
  const gone = round(pot - sum(perMember.map(({ contributed }) => contributed)), 2);
  // Who has only paid for something has no contribution that could be removed.
  const hasGiven = entries.some(({ kind, user_id }) => kind === 'contribution' && user_id === look.userId);
  const contribute = () =>
    once(async () => {
      if (amount && (await give(amount))) setAmount(null);
    });
  return (
    <>
      <Hill>
        <Words as="h4">{t('community.trip.pot')}</Words>
        <BigNumber unit={t('community.goal.of', { amount: write(target) })}>{plainMoney(pot)}</BigNumber>
        <Bar share={pctFunded / 100} height={10} label={t('community.percent', { pct: pctFunded })} />
        <View style={styles.line}>
          <Words>{t('community.trip.balance', { amount: write(balance) })}</Words>
          <PillButton
            title={t(customSplit ? 'community.trip.custom' : 'community.trip.equal', {
              currency: symbolOf(currency),
            })}
            label={t('community.trip.split')}
            onPress={() => setSplitOpen(true)}
          />
        </View>
      </Hill>
      <Panel>
        {perMember.map(({ userId, contributed, due, custom, short }) => (
          <Thing
            key={userId}
            title={nameOf(userId)}
            note={t(custom ? 'community.trip.ofOwn' : 'community.trip.of', {
              given: write(contributed),
              due: write(due),
            })}
            onPress={userId === look.userId && hasGiven ? () => setListed('contribution') : undefined}
            trailing={
              <Words as="h4" tone={short ? 'warning' : 'success'}>
                {short ? t('community.trip.short', { amount: write(short) }) : t('community.trip.ready')}
              </Words>
            }
          />
        ))}
        {gone > 0 && <Thing title={t('community.former')} note={write(gone)} />}
        <View style={styles.form}>
          <View style={styles.grow}>
            <AmountField
              thousands
              value={amount}
              onChange={setAmount}
              unit={symbolOf(currency)}
              label={t('community.trip.contribPh')}
              size="numericLarge"
            />
          </View>
          <PrimaryButton
            title={t('community.trip.contribute')}
            loading={busy}
            disabled={!amount}
            onPress={contribute}
          />
        </View>
      </Panel>
      <Heading right={t('community.trip.addExpense')} onPress={() => setSpending(true)}>
        {t('community.trip.expenses')}
      </Heading>
      {expenses.length ? (
        <Panel plain>
          {expenses.slice(0, SHOWN).map(({ id, label, by, amount: spent }) => (
            <Thing
              key={id}
              title={label || t('community.trip.expense')}
              note={nameOf(by)}
              onPress={by === look.userId ? () => setListed('expense') : undefined}
              trailing={<Words as="numeric">{`−${write(spent)}`}</Words>}
            />
          ))}
        </Panel>
      ) : (
        <InColumn>
          <Words tone="secondary">{t('community.trip.noExpenses')}</Words>
        </InColumn>
      )}
      <OwnAmounts look={look} kind={listed} write={write} onClose={() => setListed(null)} />
      <SplitSheet visible={isSplitOpen} onClose={() => setSplitOpen(false)} look={look} currency={currency} />
      <RecordSheet<Spending>
        visible={isSpending}
        onClose={() => setSpending(false)}
        draftName={`spending ${look.item.id}`}
        initial={NEW}
        fields={[
          {
            key: 'amount',
            kind: 'amount',
            unit: symbolOf(currency),
            label: t('community.trip.expense'),
            missing: t('community.add.amountMissing'),
          },
          {
            key: 'label',
            kind: 'text',
            icon: 'pricetag-outline',
            label: t('community.trip.expLabelPh'),
          },
        ]}
        follows={({ amount: spent }) => {
          if (!spent) return null;
          const { beyond } = spendFromPot(balance, spent, '');
          const fromPot = round(spent - beyond, 2);
          return [
            fromPot > 0 && t('community.trip.fromPot', { amount: write(fromPot) }),
            beyond > 0 && t('community.trip.fromYou', { amount: write(beyond) }),
          ]
            .filter(Boolean)
            .join(' ');
        }}
        action={t('community.trip.addExpense')}
        onSave={async ({ amount: spent, label }) =>
          (await spend(spendFromPot(balance, spent ?? 0, cut(label.trim(), 60))))
            ? null
            : t('community.items.entryErr')
        }
      />
    </>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: spacing.sm },
  form: { flexDirection: 'row', alignItems: 'center', padding: 8, paddingLeft: spacing.cardPad },
  grow: { flex: 1 },
  next: { marginTop: spacing.lg },
  share: { flexDirection: 'row', alignItems: 'center', gap: spacing.md, minHeight: 52 },
  field: { width: 150 },
  foot: { marginTop: spacing.md },
});
