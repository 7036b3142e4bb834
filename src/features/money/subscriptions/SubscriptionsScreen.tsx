import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { dayKey, dayOf, parseDay } from '#/core/days';
import { facts } from '#/core/text';
import type { ScreenProps } from '#/data/routes';
import { isEN } from '#/i18n/language';
import { fmtMoney } from '#/i18n/money';
import { t } from '#/i18n/t';
import { writeDate } from '#/i18n/time';
import { total } from '#/rules/money/amount';
import { annualFromCadence, cadenceLabel } from '#/rules/money/cadence';
import type { Subscription } from '#/rules/money/record';
import { useApp, useLoaded } from '#/state/app';
import { onHill, spacing } from '#/theme/tokens';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { Screen } from '#/ui/screen/Screen';
import { EmptyState } from '#/ui/surfaces/EmptyState';
import { Hill } from '#/ui/surfaces/Hill';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { BigMoney } from '#/ui/text/BigMoney';
import { Words } from '#/ui/text/Words';
import { FromStatements, Suggested, WorthALook } from './Findings';
import { SubscriptionSheet } from './SubscriptionSheet';

const UNUSED_COLOUR = '#FFB3A8';
const yearly = ({ amount, cadence }: Subscription) => annualFromCadence(amount, cadence);
const yearOf = (subscriptions: readonly Subscription[]) => total(subscriptions.map(yearly));

function noteOf({ cadence, used, trialEndsISO }: Subscription): string {
  const trial = dayOf(trialEndsISO);
  const isFree = trial !== null && trial >= dayKey();
  return facts(
    cadenceLabel(cadence, isEN()),
    used === false && t('subscriptions.notUsed'),
    isFree &&
      t('subscriptions.trial', { day: writeDate(parseDay(trial)!, { day: 'numeric', month: 'long' }) }),
  );
}

/** All subscriptions, with what they cost in a year. */
export function SubscriptionsScreen({ route, embedded = false }: ScreenProps<'Subscriptions'>) {
  const { subscriptions, budget } = useApp();
  const isRead = useLoaded('subscriptions');
  const [sheet, setSheet] = useState<Subscription | 'new' | null>(route?.params?.add ? 'new' : null);
  const add = () => setSheet('new');
  const write = (amount: number) => fmtMoney(amount, budget.currency);
  const dearestFirst = [...subscriptions].sort((a, b) => yearly(b) - yearly(a));
  const year = yearOf(subscriptions);
  const wasted = yearOf(subscriptions.filter(({ used }) => used === false));
  return (
    <Screen
      embedded={embedded}
      title={t('subscriptions.title')}
      right={<RoundButton icon="add" label={t('subscriptions.add')} onPress={add} />}
    >
      {isRead && !subscriptions.length ? (
        <EmptyState
          icon="repeat"
          title={t('subscriptions.empty.title')}
          description={t('subscriptions.empty.description')}
          action={{ label: t('subscriptions.add'), icon: 'add', onPress: add }}
        />
      ) : null}
      {subscriptions.length > 0 && (
        <>
          <Hill embedded={embedded}>
            <View>
              <Words as="h4">{t('subscriptions.year')}</Words>
              <BigMoney amount={Math.round(year)} currency={budget.currency} />
            </View>
            <View style={styles.year} aria-hidden>
              {dearestFirst.map((one) => (
                <View
                  key={one.id}
                  style={[
                    styles.part,
                    {
                      flexGrow: yearly(one),
                      backgroundColor: one.used === false ? UNUSED_COLOUR : onHill.outline,
                    },
                  ]}
                />
              ))}
            </View>
            <Words tone="secondary">
              {wasted > 0
                ? t('subscriptions.unused', { amount: write(Math.round(wasted)) })
                : t('subscriptions.allUsed', { amount: write(Math.round(year / 12)) })}
            </Words>
          </Hill>
          <Panel>
            {dearestFirst.map((one) => (
              <Thing
                key={one.id}
                icon="repeat"
                title={one.name || t('subscriptions.unnamed')}
                note={noteOf(one)}
                trailing={
                  <Words as="numeric" tone={one.used === false ? 'danger' : undefined}>
                    {write(one.amount)}
                  </Words>
                }
                onPress={() => setSheet(one)}
              />
            ))}
          </Panel>
        </>
      )}
      {isRead ? (
        <>
          <FromStatements />
          <WorthALook />
          <Suggested />
        </>
      ) : null}
      <SubscriptionSheet of={sheet} onClose={() => setSheet(null)} />
    </Screen>
  );
}

const styles = StyleSheet.create({
  year: { flexDirection: 'row', gap: 3, height: 36, marginTop: spacing.sm },
  part: { flexBasis: 0, minWidth: 3, borderRadius: 6 },
});
