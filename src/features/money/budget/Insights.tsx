/*
 * Draws the sections below the budget, from the comparison of months down to the analysis by the
 * AI. Each one reads the app's state through `useAppLater`, has the money rules derive its figures
 * while rendering, and formats them in the budget's currency. The sections don't depend on each
 * other, so their order on the page is free, and most of them render nothing when they have no
 * figures to show. The only state kept here is the subscription being edited and the last answer
 * of the AI.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { monthOf } from '#/core/days';
import { round } from '#/core/read';
import { facts, fold } from '#/core/text';
import { MODULES } from '#/data/modules';
import { categoryLook } from '#/data/money/categories';
import type { RouteName } from '#/data/routes';
import { percentText } from '#/i18n/figure';
import { isEN } from '#/i18n/language';
import { fmtMoney, fmtWhole } from '#/i18n/money';
import { pick } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { dayNumber } from '#/i18n/time';
import { spendingAlerts } from '#/rules/money/advice/alerts';
import { gatherFinancialState } from '#/rules/money/advice/state';
import { duesOf } from '#/rules/money/bills/dues';
import { ordinaryMonth } from '#/rules/money/budget/split';
import { regularIncome } from '#/rules/money/budget/summary';
import { categoryName } from '#/rules/money/category';
import type { Subscription } from '#/rules/money/record';
import { matchCatalogEntry } from '#/rules/money/subscriptions/catalog';
import { detectRecurringFromExpenses } from '#/rules/money/subscriptions/recurring';
import { yearlyOfAll } from '#/rules/money/subscriptions/subscriptions';
import { afterBills, monthNow } from '#/rules/money/thisMonth/now';
import { budgetTrend } from '#/rules/money/thisMonth/trend';
import { emergencyTarget } from '#/rules/money/wealth/goals';
import { orToast } from '#/services/ai/ask';
import { aiBudgetAnalysis } from '#/services/ai/prompts/moneyAdvice';
import { routeVisible } from '#/services/modules';
import { navigate } from '#/services/navigation';
import { useAppLater } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { AIPill } from '#/ui/buttons/AIButton';
import { Tappable } from '#/ui/buttons/ScalePressable';
import { DayColumns } from '#/ui/charts/DayColumns';
import { useFrame } from '#/ui/screen/frame';
import { InColumn } from '#/ui/screen/Screen';
import { useOnce } from '#/ui/secondTap';
import { Facts, Fold } from '#/ui/surfaces/Fold';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Heading } from '#/ui/text/Heading';
import { Icon } from '#/ui/text/Icon';
import { useTextWidth } from '#/ui/text/textWidth';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useHasAI } from '#/ui/useHasAI';
import { useToday } from '#/ui/useToday';
import { EconomistRead } from '../EconomistRead';
import { SubscriptionSheet } from '../subscriptions/SubscriptionSheet';

// Trends, alerts and analyses below the budget. They aren't needed to note an expense, so they are computed later.

const MONTHS = 6;
/** On the first days of a month, a comparison with other months says nothing yet. */
const FIRST_DAYS = 3;

/** This month compared with the previous ones, and where it is heading. */
export function Trend() {
  const { budget, month, forecast } = gatherFinancialState(useAppLater(), useToday());
  const { expenses, incomes, currency } = budget;
  const { endBalance: left, spend, runOutDay } = forecast;
  // Covers the last `MONTHS` months, with labels in the current language. Without any data the
  // whole section disappears, heading included.
  const { series, vsAvg, hasData } = budgetTrend(expenses, incomes, { months: MONTHS, en: isEN() });
  if (!hasData) return null;
  const write = (amount: number) => fmtWhole(amount, currency);
  const ordinary = ordinaryMonth(expenses);
  // Undefined until there is a month to compare with. The heading then tells only what was spent
  // so far, and the chart gets no goal.
  const usual = ordinary.months ? ordinary.expenses : undefined;
  // The forecast appears only for a month that lives on income, from day 3 on, and not while the
  // pocket is an even share. On days 1 and 2 just the chart is shown. The sign of `left` picks the
  // wording and the amount is written without it: -120 becomes the deficit text with 120. A month
  // without spending goes to the chart as null instead of 0.
  return (
    <>
      <Heading
        right={usual === undefined ? undefined : t('budget.trend.soFar', { amount: write(vsAvg.thisMonth) })}
      >
        {usual === undefined
          ? t('budget.trend.soFarOnly', { amount: write(vsAvg.thisMonth) })
          : t('budget.trend.usual', { amount: write(usual) })}
      </Heading>
      <InColumn>
        <DayColumns
          height={84}
          gap={22}
          values={series.map(({ spent }) => spent || null)}
          names={series.map(({ label }) => label)}
          goal={usual}
          label={series.map(({ label, spent }) => `${label}: ${write(spent)}`).join(', ')}
        />
      </InColumn>
      {month.livesOnIncome && month.pocket.dayOfMonth >= FIRST_DAYS && !month.pocket.isEvenShare ? (
        <InColumn>
          <Words tone={left < 0 ? 'danger' : 'secondary'}>
            {t(left < 0 ? 'budget.forecast.deficit' : 'budget.forecast.surplus', {
              spend: write(spend),
              amount: write(Math.abs(left)),
            })}
            {runOutDay ? ` ${t('budget.forecast.runOut', { day: dayNumber(runOutDay) })}` : null}
          </Words>
        </InColumn>
      ) : null}
    </>
  );
}

const MOST_ALERTS = 3;

/** Prices that rose, and categories that cost far more than usual. */
export function Alerts() {
  const { budget, subscriptions } = useAppLater();
  // The subscription whose sheet is open. Null closes the sheet, which is mounted once for all the
  // rows.
  const [edited, setEdited] = useState<Subscription | null>(null);
  const { warningInk } = useColors();
  const { ink } = useAccentColours();
  // Keeps the order in which `spendingAlerts` returns them, so that order decides which alerts are
  // dropped beyond the third.
  const alerts = spendingAlerts({ expenses: budget.expenses }).slice(0, MOST_ALERTS);
  const write = (amount: number) => fmtMoney(amount, budget.currency);
  const rows = alerts.map(({ type, label, prevAmount, nowAmount, deltaPct, severity }) => {
    // Decides how `label` is read: for a risen price it is the name of the charge and is shown as
    // it is, otherwise it is a category that `categoryName` and `categoryLook` turn into a name
    // and an icon.
    const isRise = type === 'priceUp';
    const told = {
      name: isRise ? label : categoryName(budget.categories, label),
      before: write(prevAmount),
      now: write(nowAmount),
    };
    // The bank writes "NETFLIX.COM" of what is called Netflix here.
    const service = matchCatalogEntry(label);
    // An equal name wins over a shared catalogue entry, so the looser match is tried only if the
    // first finds nothing. The check on `service` matters: without it, a label and a subscription
    // that are both missing from the catalogue could count as the same service. Entries are
    // compared by identity, so `matchCatalogEntry` has to return the same object for the same
    // service.
    const subscription = isRise
      ? (subscriptions.find(({ name }) => fold(name) === fold(label)) ??
        subscriptions.find(({ name }) => service && matchCatalogEntry(name) === service))
      : undefined;
    // Only a row with a matching subscription gets a press handler and a hint. The type is part of
    // the key because one label may occur in both kinds of alert.
    return (
      <Tappable
        key={`${type} ${label}`}
        accessibilityHint={subscription && t('budget.alert.review', { name: label })}
        onPress={subscription && (() => setEdited(subscription))}
        style={styles.alert}
      >
        <Icon name={isRise ? 'trending-up' : categoryLook(label).icon} size={20} color={ink} />
        <Words style={styles.grow}>{t(isRise ? 'budget.alert.rose' : 'budget.alert.more', told)}</Words>
        <Words as="h4" color={severity === 'warn' ? warningInk : ink}>
          {`+${percentText(deltaPct)}`}
        </Words>
      </Tappable>
    );
  });
  return (
    <>
      {rows}
      <SubscriptionSheet of={edited} onClose={() => setEdited(null)} />
    </>
  );
}

/** What icon, arrow and the gaps between them take of a row. */
const SIGNS = 84;

/** Links to the other money screens, each with its most important figure: below the names where one doesn't fit. */
export function RestOfMoney() {
  const app = useAppLater();
  const { financeGoals, debts, accounts, subscriptions, hiddenModules } = app;
  const today = useToday();
  const money = gatherFinancialState(app, today);
  const write = (amount: number) => fmtWhole(amount, money.currency);
  // Counts what is still open up to the end of this month, including earlier months: in March, an
  // unpaid entry from February counts and one from April doesn't. Entries without a day are left
  // out.
  const due = duesOf(app, today).filter(
    ({ day, isTaken }) => day && !isTaken && monthOf(day) <= monthOf(today),
  ).length;
  // The order here is the order on the page. A place without records keeps its row, so that it can
  // still be opened, but shows no figure.
  const places: [RouteName, string][] = [
    ['FinanceGoals', financeGoals.length ? write(money.savedTotal) : ''],
    ['Debt', debts.length ? write(money.debtTotal) : ''],
    ['Accounts', accounts.length ? write(money.totalAssets) : ''],
    [
      'Subscriptions',
      subscriptions.length ? t('budget.rest.monthly', { amount: write(money.subs.monthlyTotal) }) : '',
    ],
    ['Payments', due ? t('budget.rest.due', { count: due }) : ''],
    ['CoupleFinance', ''],
  ];
  const widthOf = useTextWidth();
  const { width, gutter } = useFrame();
  // Filtered before the widths are compared, so a long name or figure in a hidden row can't change
  // the layout of the visible ones. The hooks above have to stay ahead of the early return, since
  // React needs the same hooks on every render.
  const there = places.filter(([route]) => routeVisible(route) && !hiddenModules.includes(route));
  if (!there.length) return null;
  // What is left for name and figure together after the gutter and card padding on both sides and
  // the signs. With a width of 390 and 16 each for gutter and padding, that is 390 - 64 - 84 =
  // 242.
  const room = width - 2 * (gutter + spacing.cardPad) - SIGNS;
  // One decision for all rows, so that the figures line up: a single row that is too wide moves
  // every figure below its name. With room for 242, a name of 150 and a figure of 80 fit, while
  // 170 and 80 don't. Names are measured in the `h4` style, and the measurement has to match the
  // style in which they are drawn.
  const areBeside = there.every(
    ([route, value]) => widthOf(pick(MODULES[route].es, MODULES[route].en), 'h4') + widthOf(value) <= room,
  );
  return (
    <>
      <Heading>{t('budget.rest.title')}</Heading>
      <Panel>
        {there.map(([route, value]) => {
          const { icon, es, en } = MODULES[route];
          // The cast to `'Debt'` only satisfies the type of `navigate`. At run time it still gets
          // the route of this row.
          return (
            <Thing
              key={route}
              icon={icon}
              title={pick(es, en)}
              label={facts(pick(es, en), value)}
              onPress={() => navigate(route as 'Debt')}
              note={areBeside ? undefined : value}
              trailing={areBeside ? <Value>{value}</Value> : undefined}
            />
          );
        })}
      </Panel>
    </>
  );
}

/**
 * The end of a row while the figures stand beside the names. It brings its own arrow, which is
 * part of the width that `SIGNS` sets aside, and without a figure only the arrow is visible.
 */
function Value({ children }: { children: string }) {
  const { textTertiary } = useColors();
  return (
    <View style={styles.value}>
      <Words tone="secondary">{children}</Words>
      <Icon name="chevron-forward" size={18} color={textTertiary} />
    </View>
  );
}

/** The month by the 50/30/20 rule: needs, wants and savings. */
export function Health() {
  const { budget } = useAppLater();
  useToday();
  const ordinary = ordinaryMonth(budget.expenses);
  // Only complete months count, because money that isn't spent yet this month isn't necessarily saved.
  const income = regularIncome(budget);
  // Also protects `pctOf` from dividing by zero. Without a complete month there are no expenses to
  // set against the income.
  if (income <= 0 || !ordinary.months) return null;
  const pctOf = (amount: number) => (100 * amount) / income;
  // With an income of 2000 and expenses of 1700, of which 1000 are needs and 700 wants, the shares
  // are 50, 35 and 15, so the text is the one for saving more. Expenses of 2200 give -10, which is
  // shown as 0 both in the note and in the list.
  const saved = round(pctOf(income - ordinary.expenses));
  // Based on the expenses of an ordinary month, the same amount that the explanation at the bottom
  // names.
  const fund = emergencyTarget({ monthlyExpenses: ordinary.expenses });
  const share = (part: number, ideal: number) => t('budget.health.share', { part: round(part), ideal });
  return (
    <Fold title={t('budget.health.title')} note={t('budget.health.saved', { pct: Math.max(0, saved) })}>
      <Words>{t(saved >= 20 ? 'budget.health.good' : 'budget.health.more')}</Words>
      <Facts
        items={[
          { label: t('budget.health.needs'), value: share(pctOf(ordinary.needs), 50) },
          { label: t('budget.health.wants'), value: share(pctOf(ordinary.wants), 30) },
          { label: t('budget.health.savings'), value: share(Math.max(0, saved), 20) },
          { label: t('budget.health.fund'), value: fmtWhole(fund, budget.currency) },
        ]}
      />
      <Words as="bodySmall" tone="secondary">
        {t('budget.health.fundHow', { amount: fmtWhole(ordinary.expenses, budget.currency) })}
      </Words>
    </Fold>
  );
}

const MOST_CHARGES = 20;

/** Repeated charges found among the movements that may be subscriptions. */
export function Charges() {
  const { budget } = useAppLater();
  const charges = detectRecurringFromExpenses(budget.expenses);
  if (!charges.length) return null;
  const write = (amount: number) => fmtMoney(amount, budget.currency);
  // The yearly total in the note covers all charges found, while the list stops at `MOST_CHARGES`,
  // so with more than 20 the rows add up to less than the note. The text of each row is looked up
  // by its `cadence`, so a new cadence needs a text of its own.
  return (
    <Fold
      title={t('budget.charges.title')}
      note={t('budget.charges.yearly', {
        amount: fmtWhole(yearlyOfAll(charges), budget.currency),
      })}
    >
      <Facts
        items={charges.slice(0, MOST_CHARGES).map(({ label, amount, cadence }) => ({
          label,
          value: t(`budget.charges.${cadence}`, { amount: write(amount) }),
        }))}
      />
      <Words as="bodySmall" tone="secondary">
        {t('budget.charges.how')}
      </Words>
    </Fold>
  );
}

/**
 * An economist's view of the month, written by the AI when asked for. `starts` is for somebody who has just asked for it
 * elsewhere: it begins at once.
 */
export function Analysis({ starts = false }: { starts?: boolean }) {
  const app = useAppLater();
  const today = useToday();
  const { once, busy } = useOnce();
  // Holds the last successful answer. It also picks the button's title and tells `analyse` whether
  // this is a repeat.
  const [text, setText] = useState('');
  const analyse = async () => {
    // Worked out when the analysis is asked for, not on each render, so the request carries the
    // figures of the latest render before the tap.
    const month = monthNow(app, today);
    const told = {
      categories: afterBills(month),
      income: month.income,
      stillToPay: month.committedThisMonth,
      left: month.availableAfterCommitted,
      currency: app.budget.currency,
    };
    // The first request goes out without `force`, and a repeat after an answer sets it. If nothing
    // comes back, the earlier text stays on screen and the next request is forced or not just as
    // before.
    const said = await orToast(
      () => aiBudgetAnalysis(told, { force: text !== '' }),
      t('budget.analysis.failed'),
    );
    if (said) setText(said);
  };
  const canAsk = useHasAI();
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs once, when it appears
  useEffect(() => {
    // Goes through the same `once` as the button, so `busy` covers this start too. `canAsk` is
    // read only when the section appears: if the AI becomes available later, the button shows but
    // nothing starts by itself.
    if (starts && canAsk) void once(analyse);
  }, []);
  // Has to stay below the effect, because returning earlier would change the number of hooks
  // between renders.
  if (!canAsk) return null;
  return (
    <Fold title={t('budget.analysis.title')} startsOpen={starts}>
      {text ? <EconomistRead text={text} /> : <Words>{t('budget.analysis.subtitle')}</Words>}
      <View style={styles.button}>
        <AIPill
          title={t(busy ? 'budget.analysis.loading' : text ? 'budget.analysis.again' : 'budget.analysis.cta')}
          onPress={() => once(analyse)}
        />
      </View>
    </Fold>
  );
}

const styles = StyleSheet.create({
  alert: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    paddingHorizontal: spacing.cardPad,
    minHeight: 44,
  },
  grow: { flex: 1 },
  value: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  button: { flexDirection: 'row' },
});
