import { useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { facts } from '#/core/text';
import { MODULES } from '#/data/modules';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import type { CommunityItem } from '#/rules/community/record';
import { goalProgress } from '#/rules/community/together';
import { isCommunityConfigured } from '#/services/backend';
import { coupleSpace } from '#/services/community/couple';
import type { GroupPart } from '#/services/community/live';
import { primaryGroup } from '#/services/community/primary';
import { routeVisible } from '#/services/modules';
import { navigate } from '#/services/navigation';
import { useApp } from '#/state/app';
import { slots } from '#/state/slots';
import { useStored } from '#/storage/stored';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { BarRow } from '#/ui/charts/Limits';
import { DecimalField } from '#/ui/fields/DecimalField';
import { useOnce } from '#/ui/secondTap';
import { Dashed, Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Heading } from '#/ui/text/Heading';
import { Words } from '#/ui/text/Words';
import { type GroupLook, useGroup } from '#/ui/useGroup';
import { currencyOf, moneyOf, symbolOf } from './money';
import { idsOf } from './names';
import { useGiving } from './useGiving';

const PARTS: readonly GroupPart[] = ['members', 'items', 'entries'];

function Goal({ goal, look }: { goal: CommunityItem; look: GroupLook }) {
  const [amount, setAmount] = useState<number | null>(null);
  const giving = useGiving(goal, look.reload);
  const { once, busy } = useOnce();
  const currency = currencyOf(goal);
  const entries = look.entries.filter(({ item_id }) => item_id === goal.id);
  const { total, target, pct, everyoneContributed } = goalProgress(goal, entries, idsOf(look.members));
  const give = () =>
    once(async () => {
      if (amount && (await giving.give(amount))) setAmount(null);
    });
  return (
    <Panel>
      <BarRow
        title={goal.title}
        value={t('community.percent', { pct })}
        share={pct / 100}
        note={facts(
          `${moneyOf(total, currency)} / ${moneyOf(target, currency)}`,
          everyoneContributed && t('couple.together.all'),
        )}
        onPress={() => navigate('CommunityItem', { groupId: goal.group_id, itemId: goal.id })}
      />
      <View style={styles.form}>
        <DecimalField
          inRow
          thousands
          value={amount}
          onChange={setAmount}
          prefix={symbolOf(currency) || undefined}
          placeholder={t('couple.together.mine')}
          accessibilityLabel={t('couple.together.mine')}
          onSubmitEditing={give}
          style={styles.grow}
        />
        <RoundButton icon="add" label={t('couple.together.add')} disabled={busy || !amount} onPress={give} />
      </View>
    </Panel>
  );
}

/** Leads to shared expenses. Who has some already sees them on a card of their own. */
function SharedExpenses() {
  const { coupleLedger } = useApp();
  const isConnected = useStored(coupleSpace) !== null;
  if (isConnected || coupleLedger.length > 0 || !routeVisible('CoupleFinance')) return null;
  return (
    <Panel>
      <Thing
        icon="people-outline"
        title={pickText(MODULES.CoupleFinance)}
        note={t('couple.together.moneyNote')}
        onPress={() => navigate('CoupleFinance')}
      />
    </Panel>
  );
}

/** The savings goal of the user's group, shown on the money page. */
export function TogetherGoalCard() {
  const groupId = useStored(primaryGroup)?.groupId ?? null;
  const look = useGroup(groupId, PARTS);
  const { accent } = useAccentColours();
  const goal = look.items.find(({ type, status }) => type === 'goal' && status === 'active');
  if (!isCommunityConfigured()) return null;
  return (
    <>
      <Heading>{t('couple.together.title')}</Heading>
      {goal ? (
        <Goal key={goal.id} goal={goal} look={look} />
      ) : look.isLoading ? (
        <ActivityIndicator color={accent} />
      ) : (
        <Dashed>
          <View style={styles.first}>
            <Words as="h4">{t('couple.together.none')}</Words>
            <Words tone="secondary">{t('couple.together.why')}</Words>
            <PrimaryButton
              variant="secondary"
              leadingIcon="people-outline"
              title={t('couple.together.create')}
              onPress={() => slots.beginTogether?.({ kind: 'savings' }, accent)}
            />
          </View>
        </Dashed>
      )}
      <SharedExpenses />
    </>
  );
}

const styles = StyleSheet.create({
  form: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    paddingHorizontal: spacing.cardPad,
    paddingVertical: spacing.sm,
  },
  grow: { flex: 1 },
  first: { gap: spacing.sm, alignItems: 'flex-start' },
});
