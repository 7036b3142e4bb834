import { StyleSheet, View } from 'react-native';
import { fmtMoney } from '#/i18n/money';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { suggestFromCatalog } from '#/rules/money/catalog';
import type { StatementInsight } from '#/rules/money/record';
import { detectDuplicateSubs, staleSubReminders } from '#/rules/money/recurring';
import { STATUS } from '#/rules/money/statementInsights';
import { dismissInsight, keepFoundSubscription } from '#/state/actions/statement';
import { saveSubscription } from '#/state/actions/wealth';
import { useAppLater } from '#/state/app';
import { withUndo } from '#/state/undo';
import { spacing } from '#/theme/tokens';
import { PillButton } from '#/ui/buttons/PillButton';
import { useOnce } from '#/ui/secondTap';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Heading } from '#/ui/text/Heading';
import { Remark } from '#/ui/text/Remark';

const ICONS: Readonly<Record<string, string>> = {
  'new-subscription': 'add-circle-outline',
  'price-increase': 'trending-up',
};

/** Subscriptions found in imported statements that the user hasn't added or dismissed yet. */
export function FromStatements() {
  const app = useAppLater();
  const { once } = useOnce();
  const open = app.statementInsights.filter(({ status }) => status === STATUS.NEW);
  if (!open.length) return null;
  const keep = (found: StatementInsight) =>
    withUndo(app, t('subscriptions.found.added', { name: found.payload.name ?? '' }), () =>
      keepFoundSubscription(app, found),
    );
  return (
    <>
      <Heading>{t('subscriptions.found.title')}</Heading>
      <Panel>
        {open.map((found) => (
          <Thing
            key={found.id}
            icon={ICONS[found.type] ?? 'information-circle-outline'}
            title={found.payload.name ?? t('subscriptions.unnamed')}
            note={pickText(found.text)}
          >
            <View style={styles.actions}>
              {found.type === 'new-subscription' ? (
                <PillButton
                  icon="add"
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
          </Thing>
        ))}
      </Panel>
    </>
  );
}

const MOST = 3;

/** Possible problems found among the movements: charged twice, no longer charged, a trial that may have ended. */
export function WorthALook() {
  const { expenses } = useAppLater().budget;
  const twice = detectDuplicateSubs(expenses).map(({ label, charges }) =>
    t('subscriptions.look.twice', { label, count: charges.length }),
  );
  const lines = [
    ...twice.slice(0, MOST),
    ...staleSubReminders(expenses)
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

/** Well-known services that the user hasn't listed. */
export function Suggested() {
  const app = useAppLater();
  const { once } = useOnce();
  const missing = suggestFromCatalog(app.subscriptions).slice(0, MOST_SUGGESTED);
  if (!missing.length) return null;
  return (
    <>
      <Heading>{t('subscriptions.suggested.title')}</Heading>
      <View style={styles.chips}>
        {missing.map(({ id, name, typicalAmount: amount, cadence }) => (
          <PillButton
            key={id}
            icon="add"
            title={t('subscriptions.suggested.one', { name, amount: fmtMoney(amount, app.budget.currency) })}
            onPress={() =>
              once(() =>
                withUndo(app, t('subscriptions.found.added', { name }), () =>
                  saveSubscription(app, null, { name, amount, cadence }),
                ),
              )
            }
          />
        ))}
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  actions: { flexDirection: 'row', gap: spacing.sm, marginTop: spacing.xs },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm, paddingHorizontal: spacing.cardPad },
});
