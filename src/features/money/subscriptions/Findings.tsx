import { StyleSheet, View } from 'react-native';
import { addDays } from '#/core/days';
import { listed } from '#/i18n/listed';
import { fmtMoney, fmtWhole } from '#/i18n/money';
import { t } from '#/i18n/t';
import type { StatementInsight, Subscription } from '#/rules/money/record';
import { isCancelledSince, STATUS } from '#/rules/money/statement/insights';
import { serviceKey, suggestFromCatalog } from '#/rules/money/subscriptions/catalog';
import { detectDuplicateSubs, staleSubReminders } from '#/rules/money/subscriptions/recurring';
import { adviceFor, isCatalogPriced, type Overlap } from '#/rules/money/subscriptions/subscriptions';
import { answerInsight, dismissInsight, keepFoundSubscription } from '#/state/actions/statement';
import { changePrice, saveSubscription } from '#/state/actions/wealth';
import { useAppLater } from '#/state/app';
import type { Collections } from '#/state/collections';
import { withUndo } from '#/state/undo';
import { spacing } from '#/theme/tokens';
import { PillButton } from '#/ui/buttons/PillButton';
import { useOnce } from '#/ui/secondTap';
import { Dashed } from '#/ui/surfaces/Panel';
import { Heading } from '#/ui/text/Heading';
import { Icon } from '#/ui/text/Icon';
import { Remark } from '#/ui/text/Remark';
import { RichText } from '#/ui/text/RichText';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useToday } from '#/ui/useToday';
import { nameOf, tellFinding } from './words';

/** Services with the same purpose, and cheaper alternatives. */
export function Overlaps({
  overlaps,
  onCancel,
}: {
  overlaps: readonly Overlap<Subscription>[];
  onCancel: (subscription: Subscription) => void;
}) {
  const { subscriptions, budget } = useAppLater();
  const write = (amount: number) => fmtWhole(amount, budget.currency);
  const advice = adviceFor(subscriptions, budget.currency);
  return (
    <>
      {overlaps.map(({ kind, drop, annualSavings }) => {
        const names = listed(drop.map(nameOf));
        return (
          <View key={kind} style={styles.group}>
            <Heading>{t('subscriptions.overlap.title', { count: drop.length })}</Heading>
            <View style={styles.overlap}>
              <RichText
                text={[
                  t(`subscriptions.overlap.${kind as 'music'}`),
                  t('subscriptions.overlap.without', { names, amount: write(annualSavings) }),
                ].join(' ')}
              />
              <View style={styles.chips}>
                {drop.map((one) => (
                  <PillButton
                    key={one.id}
                    title={
                      drop.length > 1
                        ? t('subscriptions.overlap.howName', { name: nameOf(one) })
                        : t('subscriptions.overlap.how')
                    }
                    label={t('subscriptions.overlap.howName', { name: nameOf(one) })}
                    onPress={() => onCancel(one)}
                  />
                ))}
              </View>
            </View>
          </View>
        );
      })}
      {advice.length ? <Heading>{t('subscriptions.advice.title')}</Heading> : null}
      {advice.map((one) => (
        <Remark key={`${one.type} ${one.name}`} icon={one.type === 'dear' ? 'trending-down' : 'gift-outline'}>
          {one.type === 'dear'
            ? t('subscriptions.advice.dear', {
                name: one.name,
                monthly: fmtMoney(one.monthly, budget.currency),
                usual: fmtMoney(one.usual, budget.currency),
                amount: write(one.annualSavings),
              })
            : t('subscriptions.advice.bundle', {
                name: one.name,
                names: listed(one.parts),
                amount: write(one.annualSavings),
              })}
        </Remark>
      ))}
    </>
  );
}

const ICONS: Readonly<Record<string, string>> = {
  'new-subscription': 'add-circle-outline',
  'price-increase': 'trending-up',
};

/** What the app has found in imported statements, without what the user has answered, keeps by now or has cancelled. */
function openFindings({
  subscriptions,
  statementInsights,
}: Pick<Collections, 'subscriptions' | 'statementInsights'>) {
  const kept = new Set(subscriptions.map(({ name }) => serviceKey(name)));
  const isAnswered = ({ name, day }: StatementInsight['payload']) =>
    kept.has(serviceKey(name ?? '')) || isCancelledSince(statementInsights, name ?? '', day ?? '');
  return statementInsights.filter(
    ({ status, type, payload }) =>
      status === STATUS.NEW && !(type === 'new-subscription' && isAnswered(payload)),
  );
}

export function FromStatements() {
  const app = useAppLater();
  const { warningInk, text } = useColors();
  const { once } = useOnce();
  const open = openFindings(app);
  if (!open.length) return null;
  const keep = (found: StatementInsight) =>
    withUndo(app, t('subscriptions.found.added', { name: found.payload.name ?? '' }), () =>
      keepFoundSubscription(app, found),
    );
  /** The subscription in the list whose price is now higher than the stored one. */
  const risen = ({ type, payload: { name, current } }: StatementInsight) =>
    type === 'price-increase' && current
      ? app.subscriptions.find(
          (one) => serviceKey(one.name) === serviceKey(name ?? '') && one.amount < current,
        )
      : undefined;
  const update = (found: StatementInsight, { id, name, amount }: Subscription) =>
    withUndo(app, t('subscriptions.found.updated', { name }), () => {
      changePrice(app, id, found.payload.current ?? amount);
      answerInsight(app, found.id);
    });
  return (
    <>
      <Heading>{t('subscriptions.found.title')}</Heading>
      {open.map((found) => (
        <View key={found.id} style={styles.finding}>
          <Icon
            name={ICONS[found.type] ?? 'information-circle-outline'}
            size={22}
            color={found.type === 'price-increase' ? warningInk : text}
          />
          <View style={styles.grow}>
            <RichText text={tellFinding(found.payload, app.budget.currency)} />
          </View>
          {risen(found) ? (
            <PillButton
              filled
              title={t('subscriptions.found.update')}
              label={t('subscriptions.found.updateName', { name: found.payload.name ?? '' })}
              onPress={() => once(() => update(found, risen(found)!))}
            />
          ) : null}
          {found.type === 'new-subscription' ? (
            <PillButton
              filled
              title={t('common.add')}
              label={t('subscriptions.found.add', { name: found.payload.name ?? '' })}
              onPress={() => once(() => keep(found))}
            />
          ) : null}
          <PillButton
            title={t('subscriptions.found.dismiss')}
            onPress={() => once(() => dismissInsight(app, found.id))}
          />
        </View>
      ))}
    </>
  );
}

const MOST = 3;

/** Possible problems found among the movements: charged twice, no longer charged, a trial that may have ended. */
export function WorthALook() {
  const { budget, subscriptions, statementInsights } = useAppLater();
  const today = useToday();
  const { expenses } = budget;
  const kept = new Set(subscriptions.map(({ name }) => serviceKey(name)));
  const twice = detectDuplicateSubs(expenses).map(({ label, charges }) =>
    t('subscriptions.look.twice', { label, count: charges.length }),
  );
  const lines = [
    ...twice.slice(0, MOST),
    ...staleSubReminders(expenses)
      // Subscriptions that are charged soon are already shown at the top.
      .filter(({ kind, label }) => kind !== 'renew' || !kept.has(serviceKey(label)))
      .filter(
        ({ label, lastChargedDaysAgo }) =>
          !isCancelledSince(statementInsights, label, addDays(today, -lastChargedDaysAgo)),
      )
      .slice(0, MOST)
      .map(({ msg }) => msg),
  ];
  if (!lines.length) return null;
  return (
    <>
      <Heading>{t('subscriptions.look.title')}</Heading>
      {lines.map((line) => (
        <Remark key={line} icon="help-circle-outline">
          {line}
        </Remark>
      ))}
    </>
  );
}

const MOST_SUGGESTED = 6;

/** Well-known services that aren't in the list. If the usual price is unknown, the form asks for it. */
export function Suggested({ onAdd }: { onAdd: (subscription: Partial<Subscription>) => void }) {
  const app = useAppLater();
  const { currency } = app.budget;
  const { once } = useOnce();
  // Without those that are suggested above or were cancelled.
  const told = app.statementInsights.map(({ payload }) => ({ name: payload.name ?? '' }));
  const missing = suggestFromCatalog([...app.subscriptions, ...told]).slice(0, MOST_SUGGESTED);
  const isPriced = isCatalogPriced(currency);
  if (!missing.length) return null;
  return (
    <>
      <Heading>{t('subscriptions.suggested.title')}</Heading>
      <View style={[styles.chips, styles.column]}>
        {missing.map(({ id, name, typicalAmount: amount, cadence }) => (
          <Dashed
            key={id}
            style={styles.chip}
            onPress={() =>
              isPriced
                ? once(() =>
                    withUndo(app, t('subscriptions.found.added', { name }), () =>
                      saveSubscription(app, null, { name, amount, cadence }),
                    ),
                  )
                : onAdd({ name, cadence })
            }
          >
            <Words as="caption">
              {isPriced
                ? t('subscriptions.suggested.one', { name, amount: fmtMoney(amount, currency) })
                : name}
            </Words>
          </Dashed>
        ))}
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  group: { gap: spacing.md },
  overlap: { paddingHorizontal: spacing.cardPad, gap: 10 },
  finding: {
    flexDirection: 'row',
    alignItems: 'center',
    flexWrap: 'wrap',
    gap: spacing.sm,
    paddingHorizontal: spacing.cardPad,
  },
  grow: { flexGrow: 1, flexShrink: 1, flexBasis: 150 },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
  column: { paddingHorizontal: spacing.cardPad },
  chip: { borderRadius: 22, paddingVertical: 10, paddingHorizontal: 13 },
});
