/*
 * Shows how the open debts will be paid off, lets the user try out a larger monthly sum or another
 * order, and notes payments. The open debts, the extra sum and the method feed usePlans, and its
 * two plans and its ways are handed to the parts that draw the steps, the time saved, the list and
 * the figures. Extra sum and method live only in this screen's state, so trying them out changes
 * no debt. A payment comes back from its sheet through paid, which shows a toast at once or, for a
 * debt now paid off, lets the celebration show that toast on closing.
 */
import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { dayOf, parseDay } from '#/core/days';
import { capitalise } from '#/core/text';
import type { ScreenProps } from '#/data/routes';
import { fewLine } from '#/i18n/countryLines';
import { countWord } from '#/i18n/countWord';
import { isEN } from '#/i18n/language';
import { currencySymbol, fmtMoney, similarSum } from '#/i18n/money';
import { t } from '#/i18n/t';
import { dayNumber, writeDate } from '#/i18n/time';
import { overdue } from '#/rules/household/payments';
import { money, total } from '#/rules/money/amount';
import { isBillOfDebt, wasNoted } from '#/rules/money/bills/bills';
import { askedBills } from '#/rules/money/bills/dues';
import type { Debt } from '#/rules/money/record';
import {
  type DebtMethod,
  type DebtWay,
  debtPlan,
  debtWays,
  paidOf,
  rateText,
} from '#/rules/money/wealth/debts';
import { debtStrategy } from '#/rules/money/wealth/strategy';
import { chooseOption } from '#/services/optionSheet';
import { afterToasts, showToast } from '#/services/toast';
import type { DebtPaid } from '#/state/actions/debtsAndGoals';
import { useApp, useAppNow, useLoaded } from '#/state/app';
import { slots } from '#/state/slots';
import { dimensions, spacing } from '#/theme/tokens';
import { PillButton } from '#/ui/buttons/PillButton';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { Tappable } from '#/ui/buttons/ScalePressable';
import { Bar } from '#/ui/charts/Progress';
import { PillChoice } from '#/ui/choices/PillChoice';
import { RecordSheet } from '#/ui/forms/RecordSheet';
import { InColumn, Screen } from '#/ui/screen/Screen';
import { CelebrationOverlay } from '#/ui/sheets/CelebrationOverlay';
import { EmptyState } from '#/ui/surfaces/EmptyState';
import { Facts, Fold } from '#/ui/surfaces/Fold';
import { Hill } from '#/ui/surfaces/Hill';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { BigMoney } from '#/ui/text/BigMoney';
import { Heading } from '#/ui/text/Heading';
import { Strong, Words } from '#/ui/text/Words';
import { useKept } from '#/ui/useKept';
import { useToday } from '#/ui/useToday';
import { paidInWords } from '../payments/words';
import { BNPLConfirmSheet } from './BNPLConfirmSheet';
import { DebtSheet } from './DebtSheet';
import { PaymentSheet } from './PaymentSheet';
import { Stair, shortMonth } from './Stair';
import { longMonth, nameOf, timeInWords } from './words';

/** The repayment plan with the chosen extra money and method, and the same without extra money. */
function usePlans(debts: readonly Debt[], extra: number, method: DebtMethod) {
  // The day is part of the memo's key, so the plans are worked out anew when the date changes
  // while the screen stays open.
  const today = useToday();
  // The key holds the debts by identity, so callers have to pass a memoised list; a list filtered
  // anew on each render would recompute all of this every time.
  return useMemo(() => {
    // Both plans share method and day and differ only in the extra sum, so a difference between
    // them is due to that money alone. With an extra of 0 they are the same.
    const [plan, plain] = [debtPlan(debts, extra, method, today), debtPlan(debts, 0, method, today)];
    return { plan, plain, ways: debtWays(debts, extra, method, today) };
  }, [debts, extra, method, today]);
}

/** All debts as descending steps until everything is paid, and how paying more would shorten the time. */
export function DebtScreen({ route, embedded = false }: ScreenProps<'Debt'>) {
  const app = useApp();
  const { debts, budget, payments, activeDays } = app;
  const today = useToday();
  // The empty state waits for this, so that a list that hasn't been read yet isn't taken for
  // having no debts.
  const isRead = useLoaded('debts');
  // A balance of 0 or less counts as paid off; PaidOff lists exactly those. The memo keeps the
  // array the same between renders, which usePlans and the other memos here depend on.
  const open = useMemo(() => debts.filter(({ balance }) => balance > 0), [debts]);
  // The route is looked at only for the first render, so closing the form doesn't open it again
  // although the parameter is still there.
  const [sheet, setSheet] = useState<Debt | 'new' | null>(route?.params?.add ? 'new' : null);
  const [isPaying, setPaying] = useState(false);
  const [isScanning, setScanning] = useState(route?.params?.scan === true);
  const [extra, setExtra] = useState(0);
  // Null means that the user hasn't chosen an order. Until then the method follows the
  // recommendation, which may change with the open debts; a choice stays for as long as the screen
  // is mounted.
  const [chosen, setMethod] = useState<DebtMethod | null>(null);
  const method = useMemo(() => chosen ?? debtStrategy(open).recommended, [chosen, open]);
  const plans = usePlans(open, extra, method);
  // Holds back the toast of a payment that cleared a debt. Celebration calls tell once it is
  // closed.
  const [paidOff, setPaidOff] = useState<{ done: DebtPaid; tell: () => void } | null>(null);

  const write = (amount: number) => fmtMoney(amount, budget.currency);
  const add = () => setSheet('new');
  // Counts debts and not bills: a debt with two overdue bills adds 1, not 2. Paid-off debts are
  // left out, so the number can't exceed that of the open ones.
  const late = useMemo(() => {
    const bills = overdue(askedBills({ payments, activeDays }, today), today);
    return open.filter((debt) => bills.some(isBillOfDebt(debt, open))).length;
  }, [open, payments, activeDays, today]);

  const paid = (done: DebtPaid, takeBack: () => void) => {
    // Paying more than is owed leaves 0 and not a negative sum: 80 owed and 100 paid gives 0,
    // while 300 owed and 100 paid gives 200.
    const left = money(Math.max(0, done.before.balance - done.payment.amount));
    // Kept as a function because the moment differs: at once for an ordinary payment, after the
    // celebration for the last one. The undo action goes with it, so it is offered in both cases.
    const tell = () =>
      showToast({
        tone: 'success',
        message: paidInWords(
          t('debts.payment.done', { amount: write(done.payment.amount), left: write(left) }),
          wasNoted(app.budget, done.payment.id),
        ),
        action: { label: t('common.undo'), onPress: takeBack },
      });
    if (done.isPaidOff) setPaidOff({ done, tell });
    else tell();
  };

  // Of the empty state, the cleared message and the plan at most one is shown. None of them
  // appears while the list is empty and still being read.
  return (
    <Screen
      embedded={embedded}
      title={t('debts.title')}
      subtitle={open.length ? subtitleOf(open.length, late) : ''}
      right={<RoundButton icon="add" label={t('debts.add')} onPress={add} />}
    >
      {isRead && !debts.length && (
        <EmptyState
          icon="card"
          title={t('debts.empty.title')}
          description={t('debts.empty.description')}
          action={{ label: t('debts.add'), icon: 'add', onPress: add }}
        />
      )}
      {debts.length > 0 && !open.length && (
        <Hill embedded={embedded}>
          <Words as="displayMedium">{t('debts.cleared')}</Words>
          <Words tone="secondary">{t('debts.clearedWhy')}</Words>
        </Hill>
      )}
      {open.length > 0 && (
        <>
          <Way embedded={embedded} plans={plans} extra={extra} write={write} onPay={() => setPaying(true)} />
          <MoreEachMonth
            debts={open}
            plans={plans}
            extra={extra}
            onExtra={setExtra}
            method={method}
            write={write}
          />
          <Order
            debts={open}
            ways={plans.ways}
            method={method}
            write={write}
            onOpen={setSheet}
            onChange={async () => setMethod((await askOrder(open, extra, write)) ?? method)}
          />
          <PlanInFigures debts={open} plan={plans.plan} extra={extra} write={write} />
        </>
      )}
      {embedded && debts.length > 0 ? (
        <Panel>
          <Thing icon="add" title={t('debts.add')} onPress={add} trailing={null} />
        </Panel>
      ) : null}
      <PaidOff debts={debts} onPress={setSheet} />

      <DebtSheet
        of={sheet}
        onClose={() => setSheet(null)}
        onScan={() => {
          // The form closes before the scan sheet opens, so that the two aren't open on top of
          // each other.
          setSheet(null);
          setScanning(true);
        }}
      />
      <BNPLConfirmSheet visible={isScanning} onClose={() => setScanning(false)} />
      <PaymentSheet visible={isPaying} debts={open} onClose={() => setPaying(false)} onPaid={paid} />
      <Celebration of={paidOff} onClose={() => setPaidOff(null)} write={write} />
    </Screen>
  );
}

type Write = (amount: number) => string;
type Plans = ReturnType<typeof usePlans>;

/**
 * Expects at least one debt; the screen passes an empty subtitle otherwise.
 */
function subtitleOf(count: number, late: number): string {
  // A single debt has sentences of its own without a number, so late only decides between them.
  if (count === 1) return t(late ? 'debts.under.oneLate' : 'debts.under.one');
  // The count of debts is capitalised and that of the late ones isn't, as the two stand at
  // different places in the sentence.
  const words = { Debts: capitalise(countWord(count)), late: countWord(late) };
  return t(late ? 'debts.under.late' : 'debts.under.fine', words);
}

/** When everything is paid, as steps that go down, and what is owed today. */
function Way({
  embedded,
  plans: { plan, plain, ways },
  extra,
  write,
  onPay,
}: {
  embedded: boolean;
  /**
   * Has to be built from the same extra sum that is passed beside it, or the text about the plan
   * without that sum would be wrong.
   */
  plans: Plans;
  extra: number;
  write: Write;
  onPay: () => void;
}) {
  const { budget } = useApp();
  // Added up from the same ways that the steps are drawn from, so the sum and the drawing cover
  // the same debts.
  const owed = total(ways.map(({ debt }) => debt.balance));
  // A way without an end date is a debt that this plan doesn't pay off.
  const unending = ways.filter(({ endISO }) => !endISO);
  // Among these, a debt that does have a monthly payment is named first, since its payment is what
  // falls short. If A has no payment and B pays 20 without ever ending, the heading names B, even
  // if A comes first. With only A, the general sentence about unpaid debts is used.
  const endless = unending.find(({ debt }) => debt.minPayment > 0);
  // The steps get 0 months if the plan without extra money has no end, and then take their width
  // from the ways alone. The mark for that plan needs a later end: with 24 months without and 18
  // with the extra money it is shown, with 24 and 24 it isn't.
  return (
    <Hill embedded={embedded}>
      <Words as="displayMedium" role="heading" aria-level={2}>
        {endless
          ? t('debts.never', { name: nameOf(endless.debt) })
          : unending.length
            ? t('debts.neverPaid')
            : t('debts.free', { month: longMonth(plan.payoffISO ?? '') })}
      </Words>
      {endless ? <Words tone="secondary">{t('debts.neverWhy')}</Words> : null}
      <Stair
        ways={ways}
        months={plain.notAmortizing ? 0 : plain.months}
        without={
          extra > 0 && plain.payoffISO && plain.months > plan.months
            ? t('debts.without', { amount: write(extra), month: shortMonth(plain.payoffISO) })
            : undefined
        }
      />
      <View style={styles.foot}>
        <View style={styles.owed}>
          <Words as="bodySmall" tone="secondary">
            {t('debts.owed')}
          </Words>
          <BigMoney size="numericLarge" amount={owed} currency={budget.currency} />
        </View>
        <PrimaryButton tone="white" leadingIcon="checkmark" title={t('debts.pay')} onPress={onPay} />
      </View>
    </Hill>
  );
}

/**
 * Base amounts, turned into similar sums for the user's currency before they are offered. The 0 is
 * the choice of paying nothing extra.
 */
const EXTRAS = [0, 50, 100, 200, 500] as const;

/** Pays more each month, for as long as the screen is open, to see what that changes. */
function MoreEachMonth({
  debts,
  plans: { plan, plain },
  extra,
  onExtra,
  method,
  write,
}: {
  debts: readonly Debt[];
  plans: Plans;
  extra: number;
  /**
   * The sum is held by the screen and not here, because the steps, the list and the figures have
   * to change with it.
   */
  onExtra: (extra: number) => void;
  method: DebtMethod;
  write: Write;
}) {
  const { currency } = useApp().budget;
  // Whether the form for a sum of one's own is open.
  const [isOther, setOther] = useState(false);
  // Also decides what the button in the heading says: if the options are 0, 50, 100, 200 and 500,
  // a sum of 75 is none of them and is written on the button. Saving the form with an empty field
  // sets the extra back to 0.
  const extras = EXTRAS.map((sum) => similarSum(sum, currency));
  return (
    <>
      <Heading
        right={
          <PillButton
            title={extras.includes(extra) ? t('debts.more.other') : write(extra)}
            onPress={() => setOther(true)}
          />
        }
      >
        {t('debts.more.title')}
      </Heading>
      <InColumn>
        <PillChoice
          label={t('debts.more.title')}
          options={extras.map((amount) => ({
            key: amount,
            label: amount ? write(amount) : t('debts.more.none'),
          }))}
          value={extra}
          onChange={onExtra}
        />
        <TimeSaved
          extra={extra}
          suggested={similarSum(SUGGESTED, currency)}
          debts={debts}
          method={method}
          plan={plan}
          plain={plain}
          write={write}
        />
      </InColumn>

      <RecordSheet<{ amount: number | null }>
        visible={isOther}
        onClose={() => setOther(false)}
        fields={[
          {
            key: 'amount',
            kind: 'amount',
            unit: currencySymbol(currency),
            label: t('debts.more.otherLabel'),
          },
        ]}
        initial={{ amount: extra || null }}
        action={t('debts.more.use')}
        onSave={({ amount }) => onExtra(amount ?? 0)}
      />
    </>
  );
}

/** The debts in the order in which they are paid. */
function Order({
  debts,
  ways,
  method,
  write,
  onOpen,
  onChange,
}: {
  debts: readonly Debt[];
  /**
   * Shown in the order given; nothing is sorted here, so the sequence of debtWays is what the user
   * sees.
   */
  ways: readonly DebtWay[];
  method: DebtMethod;
  write: Write;
  onOpen: (debt: Debt) => void;
  onChange: () => void;
}) {
  // With a single debt there is no order to speak of: the button goes away and the heading falls
  // back to the plain title.
  return (
    <>
      <Heading
        right={
          debts.length > 1 ? (
            <PillButton icon="swap-vertical" title={t('debts.order.change')} onPress={onChange} />
          ) : undefined
        }
      >
        {debts.length > 1 ? t(`debts.order.${method}`) : t('debts.title')}
      </Heading>
      <Panel>
        {ways.map((way) => (
          <Row key={way.debt.id} way={way} write={write} onPress={() => onOpen(way.debt)} />
        ))}
      </Panel>
    </>
  );
}

/**
 * The length, the interest and the monthly cost of the plan with the extra money, in a section
 * that folds.
 */
function PlanInFigures({
  debts,
  plan,
  extra,
  write,
}: {
  debts: readonly Debt[];
  plan: Plans['plan'];
  extra: number;
  write: Write;
}) {
  // Without a payoff date there is neither a length nor a final interest to state, so the whole
  // section is left out. The monthly sum is all minimum payments plus the extra: 100 and 50 with
  // 30 extra make 180.
  if (!plan.payoffISO) return null;
  return (
    <Fold title={t('debts.plan.title')}>
      <Facts
        items={[
          {
            label: t('debts.plan.free'),
            value: timeInWords(plan.months),
          },
          { label: t('debts.plan.interest'), value: write(plan.totalInterest ?? 0) },
          {
            label: t('debts.plan.monthly'),
            value: write(total([...debts.map(({ minPayment }) => minPayment), extra])),
          },
        ]}
      />
    </Fold>
  );
}

/** Asks in which order to pay the debts. The text above the options says how much interest one order saves. */
function askOrder(debts: readonly Debt[], extra: number, write: Write): Promise<DebtMethod | null> {
  // Both orders are worked out with the current extra sum, so the answer fits the plan on the
  // screen and may differ after another sum is chosen.
  const interest = (method: DebtMethod) => debtPlan(debts, extra, method).totalInterest;
  // What the smallest-first order costs beyond the dearest-first one: 640 against 590 saves 50. A
  // difference below 1, or a negative one, is told as making no difference. A missing total counts
  // as 0.
  const saved = (interest('snowball') ?? 0) - (interest('avalanche') ?? 0);
  // A null answer makes the screen keep the method in use, which from then on counts as chosen and
  // no longer follows the recommendation.
  return chooseOption<DebtMethod>({
    title: t('debts.order.title'),
    message: saved >= 1 ? t('debts.order.saves', { amount: write(saved) }) : t('debts.order.even'),
    options: [
      { value: 'avalanche', label: t('debts.order.dearest'), icon: 'trending-down' },
      { value: 'snowball', label: t('debts.order.smallest'), icon: 'snow' },
    ],
  });
}

/**
 * A base amount like those in EXTRAS, converted to the currency by MoreEachMonth. That component
 * stands above this line but reads the constant only when it renders, by which time the module has
 * run.
 */
const SUGGESTED = 100;

/**
 * How much sooner the debts end with the extra money. If none is chosen: how much sooner a suggested sum would end them.
 */
function TimeSaved({
  extra,
  suggested,
  debts,
  method,
  plan,
  plain,
  write,
}: Pick<Plans, 'plan' | 'plain'> & {
  extra: number;
  /**
   * Already converted to the currency; used only while extra is 0.
   */
  suggested: number;
  debts: readonly Debt[];
  method: DebtMethod;
  write: Write;
}) {
  // A third plan is needed only while no extra is chosen. Otherwise plan already contains the
  // extra money, and the calculation is skipped.
  const other = useMemo(
    () => (extra ? null : debtPlan(debts, suggested, method)),
    [extra, suggested, debts, method],
  );
  // The plan to compare with the one without extra money: that of the suggested sum, or that of
  // the chosen one.
  const better = other ?? plan;
  // If the debts don't end even with the extra money, there is no time to promise.
  if (better.notAmortizing) return null;
  // Without the extra money the debts would never end, so there are no months to subtract; the
  // text names the month in which they now end instead.
  if (plain.notAmortizing && better.payoffISO && extra) {
    return (
      <Words tone="secondary" style={styles.gain}>
        {t('debts.more.ends', { month: longMonth(better.payoffISO) })}
      </Words>
    );
  }
  // With 30 months without and 24 with the extra money this is 6.
  const months = plain.months - better.months;
  // A plan without an end can't be compared by months. A mere suggestion that saves less than a
  // month isn't worth showing, but a sum the user chose still gets an answer below.
  if (plain.notAmortizing || (!extra && months < 1)) return null;
  if (!extra) {
    return (
      <Words tone="secondary" style={styles.gain}>
        {t('debts.more.would', { amount: write(suggested), time: timeInWords(months) })}
      </Words>
    );
  }
  // From here on an extra is chosen, so plan is the better one. 900 of interest without and 700
  // with the extra money gives 200.
  const saved = (plain.totalInterest ?? 0) - (plan.totalInterest ?? 0);
  const time = t('debts.more.sooner.months', { time: timeInWords(months) });
  // The polite live region lets screen readers announce the new result after another sum is
  // chosen. Under a month the text says that nothing changes; the part about interest is added
  // only from 1 upwards, so 6 months and 0.40 name the months alone.
  return (
    <Words tone="secondary" style={styles.gain} aria-live="polite">
      {months < 1 ? t('debts.more.same') : <Strong>{time}</Strong>}
      {months >= 1 && saved >= 1 ? (
        <>
          {` ${t('debts.more.and')} `}
          <Strong>{t('debts.more.sooner.interest', { amount: write(Math.round(saved)) })}</Strong>
          {` ${t('debts.more.sooner.ofInterest')}`}
        </>
      ) : null}
      {months >= 1 ? '.' : ''}
    </Words>
  );
}

/** A debt, how much of it is paid, and when it ends. */
function Row({ way: { debt, endISO }, write, onPress }: { way: DebtWay; write: Write; onPress: () => void }) {
  const { balance, aprPct, minPayment, dueDay } = debt;
  // Parts that don't apply are false and filtered out: a debt without interest shows no rate, one
  // without a minimum payment shows no payment. A debt with a payment but no due day gets the
  // wording per month.
  const facts = [
    aprPct > 0 && t('debts.row.rate', { rate: rateText(aprPct) }),
    minPayment > 0 &&
      (dueDay
        ? t('debts.row.onDay', { amount: write(minPayment), number: dayNumber(dueDay) })
        : t('debts.row.monthly', { amount: write(minPayment) })),
  ].filter(Boolean);
  // Three outcomes: a month, a payment that never finishes the debt, or no payment at all. Only
  // the second is shown in the danger tone, as it is the one where money is paid without reaching
  // an end.
  const end = endISO
    ? t('debts.row.until', { month: shortMonth(endISO) })
    : t(minPayment > 0 ? 'debts.row.never' : 'debts.row.unpaid');
  // The row is one button, so its spoken label gathers the name, the balance, the facts and the
  // end in a single sentence.
  return (
    <Tappable
      onPress={onPress}
      accessibilityLabel={[
        t('debts.row.spoken', { name: nameOf(debt), amount: write(balance) }),
        ...facts,
        end,
      ].join(', ')}
      scaleTo={0.98}
      style={styles.row}
    >
      <View style={styles.line}>
        <Words as="h4" style={styles.grow}>
          {nameOf(debt)}
        </Words>
        <Words as="numeric">{write(balance)}</Words>
      </View>
      <Bar share={paidOf(debt).share} />
      <View style={styles.line}>
        <Words as="bodySmall" tone="secondary" style={styles.grow}>
          {facts.join(' · ')}
        </Words>
        <Words as="bodySmall" tone={endISO || !minPayment ? 'secondary' : 'danger'}>
          {end}
        </Words>
      </View>
    </Tappable>
  );
}

/**
 * The debts left out of the plan because nothing is owed on them. They stay reachable here, and a
 * tap opens the same form as for an open debt.
 */
function PaidOff({ debts, onPress }: { debts: readonly Debt[]; onPress: (debt: Debt) => void }) {
  const done = debts.filter(({ balance }) => balance <= 0);
  if (!done.length) return null;
  return (
    <Fold flat title={t('debts.paidOffOnes', { count: done.length })}>
      {done.map((debt) => {
        // If no day can be read from the stored value, the debt is listed without a note.
        const day = parseDay(dayOf(debt.clearedISO));
        return (
          <Thing
            key={debt.id}
            done
            icon="checkmark"
            title={nameOf(debt)}
            note={
              day
                ? t('debts.paidOn', {
                    day: writeDate(day, { day: 'numeric', month: 'long', year: 'numeric' }),
                  })
                : undefined
            }
            onPress={() => onPress(debt)}
          />
        );
      })}
    </Fold>
  );
}

/**
 * Celebrates a debt that was paid off. On closing it says what was paid, which can still be taken back, and then offers to
 * share the moment with a group, if the user has one.
 */
function Celebration({
  of,
  onClose,
  write,
}: {
  /**
   * Null closes the overlay.
   */
  of: { done: DebtPaid; tell: () => void } | null;
  onClose: () => void;
  write: Write;
}) {
  const app = useAppNow();
  // Keeps the last payment after the parent has set its state to null, so the overlay still has
  // its text while it closes. It is empty only until the first debt is paid off.
  const shown = useKept(of);
  if (!shown) return null;
  // The debt as it was before the payment, since the current one no longer has the balance that
  // was cleared.
  const { before } = shown.done;
  const name = before.name || t('debts.celebration.someDebt');
  // The order matters: the overlay closes, the toast with the undo action appears, and only after
  // the toasts are over comes the offer to share. Offering it earlier would put it in the way of
  // the undo.
  const close = async () => {
    onClose();
    shown.tell();
    await afterToasts();
    // Empty if nothing has registered for sharing; then the user is offered nothing.
    const share = slots.shareMoment;
    // Looked up after the wait because the payment may have been taken back meanwhile, or the debt
    // deleted. This relies on app giving the debts of that moment and not those of the render.
    const isStillPaid = app.debts.some(({ id, balance }) => id === before.id && balance <= 0);
    if (!share || !isStillPaid) return;
    showToast({
      message: t('debts.celebration.shareNote'),
      action: {
        label: t('debts.celebration.share'),
        onPress: () => share({ text: t('debts.celebration.shared', { name }), source: 'debt.cleared' }),
      },
    });
  };
  // Visibility follows the prop while the content follows the kept value, which is why the two are
  // read from different variables.
  return (
    <CelebrationOverlay
      visible={of !== null}
      onClose={() => void close()}
      emoji="🎉"
      title={t('debts.celebration.title')}
      subject={nameOf(before)}
      details={[t('debts.celebration.was', { amount: write(paidOf(before).start) })]}
      message={fewLine({
        en: isEN(),
        activityEs: 'saldan una deuda por completo',
        activityEn: 'clear a debt in full',
      })}
    />
  );
}

/**
 * In a line the growing text takes the free width and pushes the amount to the edge; both sit on
 * one baseline although their sizes differ.
 */
const styles = StyleSheet.create({
  foot: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: spacing.md,
    marginTop: spacing.sm,
  },
  /** As wide as the sum needs: with a long one or large text the button goes below it. */
  owed: { flexGrow: 1, maxWidth: '100%' },
  grow: { flex: 1 },
  gain: { marginTop: spacing.md },
  row: {
    gap: spacing.sm,
    paddingHorizontal: spacing.cardPad,
    paddingVertical: 14,
    minHeight: dimensions.touchMin,
  },
  line: { flexDirection: 'row', alignItems: 'baseline', gap: spacing.sm },
});
