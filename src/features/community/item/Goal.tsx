import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { round } from '#/core/read';
import { sum } from '#/core/stats';
import { listed } from '#/i18n/listed';
import { t } from '#/i18n/t';
import { goalProgress } from '#/rules/community/together';
import { spacing } from '#/theme/tokens';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { AmountField } from '#/ui/fields/LargeAmount';
import { InColumn } from '#/ui/screen/Screen';
import { useOnce } from '#/ui/secondTap';
import { CelebrationOverlay } from '#/ui/sheets/CelebrationOverlay';
import { Hill } from '#/ui/surfaces/Hill';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { BigNumber } from '#/ui/text/BigNumber';
import { Heading } from '#/ui/text/Heading';
import { Words } from '#/ui/text/Words';
import { currencyOf, moneyOf, plainMoney, symbolOf } from '../money';
import { fewOf } from '../names';
import { useGiving } from '../useGiving';
import { Cairn, type Stone } from './Cairn';
import { OwnAmounts } from './OwnAmounts';
import type { ItemLook } from './useItem';
import { useReached } from './useReached';

/** The members who still have to contribute. The user is named last: "Marta y tú". */
function waitingFor(missing: readonly Stone[], what: 'middle' | 'whole'): string {
  const others = missing.filter(({ isMe }) => !isMe).map(({ name }) => name);
  const isMine = others.length < missing.length;
  if (!isMine)
    return t(`community.goal.${what}.them`, { names: listed(fewOf(others)), count: others.length });
  return others.length
    ? t(`community.goal.${what}.all`, { names: listed([...fewOf(others), t('community.goal.me')]) })
    : t(`community.goal.${what}.me`);
}

export function Goal({ look }: { look: ItemLook }) {
  const { item, entries, memberIds, nameOf, userId } = look;
  const currency = currencyOf(item);
  const { target, total, pct, byUser, milestones, done } = goalProgress(item, entries, memberIds);
  const [amount, setAmount] = useState<number | null>(null);
  const [isListOpen, setListOpen] = useState(false);
  const { once, busy } = useOnce();
  const { give } = useGiving(item, look.reload);
  const { isReached, close } = useReached(done, look.isFresh);
  const write = (value: number) => moneyOf(value, currency);

  const stones = memberIds
    .map((id): Stone => {
      const given = byUser[id] ?? 0;
      return { id, name: nameOf(id), amount: given, written: write(given), isMe: id === userId };
    })
    .sort((a, b) => b.amount - a.amount);
  const gone = round(total - sum(stones.map(({ amount: given }) => given)), 2);
  if (gone > 0) {
    const name = t('community.former');
    stones.push({ id: 'gone', name, amount: gone, written: write(gone), isMe: false });
    stones.sort((a, b) => b.amount - a.amount);
  }
  const mine = byUser[userId ?? ''] ?? 0;
  const missing = stones.filter(({ amount: given }) => given <= 0);
  const waiting = milestones.filter(({ waitingForAll }) => waitingForAll).at(-1);
  const rest = Math.max(0, target - total);
  const half = milestones.find(({ at }) => at === 50);

  const sentence = done
    ? t('community.goal.done')
    : waiting
      ? waitingFor(missing, waiting.at >= 100 ? 'whole' : 'middle')
      : t('community.goal.left', { amount: write(rest) });
  const after = amount ? Math.max(0, rest - amount) : null;
  const add = () =>
    once(async () => {
      if (amount && (await give(amount))) setAmount(null);
    });
  return (
    <>
      <View />
      <Hill crest={<Cairn stones={stones} target={target} locked={half ? !half.unlocked : false} />}>
        <View style={styles.total}>
          <View style={styles.sum}>
            <Words as="h4">{t('community.goal.together')}</Words>
            <BigNumber unit={t('community.goal.of', { amount: write(target) })}>
              {plainMoney(total)}
            </BigNumber>
          </View>
          <Words as="h3" style={styles.pct}>
            {t('community.percent', { pct })}
          </Words>
        </View>
        <Words as="bodyLarge" color="#FFFFFF">
          {sentence}
        </Words>
      </Hill>
      <Heading>{t('community.goal.yours')}</Heading>
      <Panel>
        <View style={styles.form}>
          <View style={styles.grow}>
            <AmountField
              value={amount}
              onChange={setAmount}
              unit={symbolOf(currency) || undefined}
              label={t('community.goal.amountPh')}
              size="numericLarge"
              thousands
            />
          </View>
          <PrimaryButton title={t('community.goal.add')} loading={busy} disabled={!amount} onPress={add} />
        </View>
        {mine > 0 && (
          <Thing title={t('community.own.sum', { amount: write(mine) })} onPress={() => setListOpen(true)} />
        )}
      </Panel>
      <OwnAmounts
        look={look}
        kind={isListOpen ? 'tick' : null}
        write={write}
        onClose={() => setListOpen(false)}
      />
      {after !== null && (
        <InColumn>
          <Words tone="secondary" aria-live="polite">
            {t('community.goal.after', { amount: write(after) })}
          </Words>
        </InColumn>
      )}
      <CelebrationOverlay
        visible={isReached}
        onClose={close}
        title={t('community.goal.done')}
        subject={item.title}
        value={write(total)}
      />
    </>
  );
}

const styles = StyleSheet.create({
  total: { flexDirection: 'row', alignItems: 'flex-end', justifyContent: 'space-between', marginTop: -16 },
  sum: { flexShrink: 1 },
  pct: { marginBottom: 6 },
  form: { flexDirection: 'row', alignItems: 'center', padding: 8, paddingLeft: spacing.cardPad },
  grow: { flex: 1 },
});
