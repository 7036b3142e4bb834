import { useEffect, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { parseDay } from '#/core/days';
import { round } from '#/core/read';
import { facts } from '#/core/text';
import { countWord } from '#/i18n/countWord';
import { figure } from '#/i18n/figure';
import { currencySymbol, fmtMoney } from '#/i18n/money';
import { t } from '#/i18n/t';
import { writeDate } from '#/i18n/time';
import { budgetTotal, goalOfTrip, paymentInto, type SavingPlan, savingPlan } from '#/rules/travel/cost';
import type { Trip } from '#/rules/travel/record';
import { showToast } from '#/services/toast';
import { changeTrip, saveForTrip } from '#/state/actions/travel';
import { useApp, useAppNow } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { AccentOverride } from '#/ui/accent';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { ChoicePill } from '#/ui/choices/PillChoice';
import { AmountField } from '#/ui/fields/LargeAmount';
import { useOnce } from '#/ui/secondTap';
import { BottomSheet } from '#/ui/sheets/BottomSheet';
import { Strong, Words } from '#/ui/text/Words';
import { useCanRemind } from '#/ui/useCanRemind';
import { useKept } from '#/ui/useKept';
import { useToday } from '#/ui/useToday';
import { nameOf, useTravelAccent, whenOf } from '../words';
import { useTripCost } from './costOfTrip';
import { SmallCase } from './Suitcase';

const MOST_CASES = 6;
const MOST_PEOPLE = 20;
/** Whoever saves more than this share of the costs doesn't divide them. Prices may have changed a little since. */
const MOST_OF_IT = 0.75;

const monthOf = (day: string | undefined, month: 'long' | 'short' = 'long'): string => {
  const date = parseDay(day);
  return date ? writeDate(date, { month }).replace('.', '') : '';
};

/** The saved amount at the end of each month. If there are many months, only some are shown. */
function Cases({ plan, saved, share }: { plan: SavingPlan; saved: number; share: number }) {
  const { days, monthly } = plan;
  const all = days.map((day, at) => ({ day, amount: Math.min(share, saved + monthly * (at + 1)) }));
  const step = Math.ceil(all.length / MOST_CASES);
  const shown = all.filter((_, at) => (all.length - 1 - at) % step === 0);
  return (
    <View style={[styles.cases, shown.length < 4 && styles.few]}>
      {shown.map(({ day, amount }) => (
        <View key={day} accessible style={styles.case}>
          <SmallCase full={share ? amount / share : 0} width={shown.length > 5 ? 48 : 60} />
          <Words as="h4" center maxFontSizeMultiplier={1.1}>
            {figure(amount, 0)}
          </Words>
          <Words as="bodySmall" tone="secondary" center>
            {monthOf(day, 'short')}
          </Words>
        </View>
      ))}
    </View>
  );
}

function Form({ trip, onClose }: { trip: Trip; onClose: () => void }) {
  const app = useAppNow();
  const { budget, financeGoals, trips, payments } = useApp();
  const today = useToday();
  const { once } = useOnce();
  const { canRemind } = useCanRemind();
  const cost = useTripCost(trip, budget.currency);
  // The costs in the itinerary don't include flights and hotels, so they are only used if nothing else is known.
  const known = trip.budgetTarget || (cost && (cost.total ?? budgetTotal(trip))) || null;
  const [typed, setTyped] = useState<number | null | undefined>();
  const goal = goalOfTrip(financeGoals, trip, trips);
  // If there is a plan already, its goal tells whether the user pays for everybody.
  const wasSplit = goal?.target && known ? goal.target < MOST_OF_IT * known : (trip.travelers ?? 1) > 1;
  const [isSplit = wasSplit, setSplit] = useState<boolean>();
  const [people, setPeople] = useState(Math.max(2, trip.travelers ?? 2));
  const total = typed === undefined ? known : typed;
  const share = total ? (isSplit ? Math.ceil(total / people) : round(total, 2)) : 0;
  const saved = goal?.saved ?? 0;
  const plan = savingPlan(
    { target: share, saved, start: trip.startISO, next: paymentInto(payments, goal) },
    today,
  );
  const money = (amount: number) => fmtMoney(amount, budget.currency);
  const start = parseDay(trip.startISO);
  const dest = nameOf(trip);

  const create = () => {
    // The next time the form opens with the same total.
    if (typed) changeTrip(app, trip.id, { budgetTarget: typed });
    saveForTrip(app, trip.id, share);
    onClose();
    showToast({
      tone: 'success',
      title: t('travel.saving.doneTitle'),
      message:
        plan.left <= 0
          ? undefined
          : plan.days.length > 1
            ? t('travel.saving.done', { amount: money(plan.monthly), dest })
            : canRemind
              ? t('travel.saving.doneOnce', { amount: money(plan.monthly), dest })
              : t('travel.saving.once', { amount: money(plan.monthly) }),
    });
  };
  const headline =
    plan.left <= 0
      ? t('travel.saving.enough')
      : plan.days.length === 1
        ? t('travel.saving.once', { amount: money(plan.monthly) })
        : t('travel.saving.monthly', { amount: money(plan.monthly), month: monthOf(plan.days.at(-1)) });

  return (
    <View>
      <View style={styles.head}>
        <View style={styles.grow}>
          <Words as="h2" role="heading">
            {t('travel.saving.title', { dest })}
          </Words>
          {start ? (
            <Words as="bodySmall" tone="secondary">
              {facts(
                t('travel.saving.leaves', { date: writeDate(start, { day: 'numeric', month: 'long' }) }),
                whenOf(trip, today),
              )}
            </Words>
          ) : null}
        </View>
        <RoundButton icon="close" label={t('common.close')} onPress={onClose} />
      </View>
      <Words as="h3" style={styles.heading}>
        {t('travel.saving.total')}
      </Words>
      <AmountField
        size="numericGiga"
        thousands
        label={t('travel.saving.total')}
        unit={currencySymbol(budget.currency)}
        value={total}
        onChange={setTyped}
      />
      <Words as="h3" style={styles.heading}>
        {t('travel.saving.who')}
      </Words>
      <View role="radiogroup" aria-label={t('travel.saving.who')} style={styles.who}>
        {[false, true].map((split) => (
          <ChoicePill
            key={String(split)}
            role="radio"
            label={t(split ? 'travel.saving.split' : 'travel.saving.alone')}
            chosen={split === isSplit}
            onPress={() => setSplit(split)}
            style={styles.way}
          />
        ))}
      </View>
      {isSplit && share > 0 ? (
        <View style={styles.people}>
          <Words style={styles.grow}>
            {t('travel.saving.among', { people: countWord(people, 'm') })}{' '}
            <Strong>{t('travel.saving.share', { amount: money(share) })}</Strong>
          </Words>
          <RoundButton
            icon="remove"
            label={t('lists.less', { label: t('travel.saving.people') })}
            disabled={people <= 2}
            onPress={() => setPeople(people - 1)}
          />
          <RoundButton
            icon="add"
            label={t('lists.more', { label: t('travel.saving.people') })}
            disabled={people >= MOST_PEOPLE}
            onPress={() => setPeople(people + 1)}
          />
        </View>
      ) : null}
      {share > 0 ? (
        <>
          <Words as="h3" style={styles.heading} aria-live="polite">
            {headline}
          </Words>
          {plan.left > 0 ? <Cases plan={plan} saved={saved} share={share} /> : null}
        </>
      ) : null}
      <Words as="bodySmall" tone="secondary" style={styles.follows}>
        {saved > 0
          ? t('travel.saving.has', { amount: money(saved) })
          : canRemind && t('travel.saving.follows')}
      </Words>
      <PrimaryButton
        size="lg"
        fullWidth
        disabled={share <= 0}
        title={t('travel.saving.create')}
        onPress={() => once(create)}
      />
      <PrimaryButton variant="ghost" title={t('travel.saving.later')} onPress={onClose} />
    </View>
  );
}

/** The form for saving for a trip: the total, who pays, and the amount per month. */
export function SavingSheet({ tripId, onClose }: { tripId: string | null; onClose: () => void }) {
  const { trips } = useApp();
  const { height } = useWindowDimensions();
  const accent = useTravelAccent();
  const trip = useKept(trips.find(({ id }) => id === tripId));
  const [opening, setOpening] = useState(0);
  useEffect(() => {
    if (tripId) setOpening((count) => count + 1);
  }, [tripId]);
  return (
    <AccentOverride accent={accent} section="inicio">
      <BottomSheet
        visible={tripId !== null}
        onClose={onClose}
        snapPoints={[Math.round(height * 0.92)]}
        accessibilityLabel={trip ? t('travel.saving.title', { dest: nameOf(trip) }) : undefined}
      >
        {trip ? <Form key={`${trip.id} ${opening}`} trip={trip} onClose={onClose} /> : null}
      </BottomSheet>
    </AccentOverride>
  );
}

const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  grow: { flex: 1 },
  heading: { marginTop: spacing.lg, marginBottom: spacing.xs },
  who: { flexDirection: 'row', gap: spacing.sm },
  way: { flex: 1, paddingHorizontal: 4 },
  people: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm, minHeight: 56 },
  cases: { flexDirection: 'row', justifyContent: 'space-between', marginTop: spacing.xs },
  few: { justifyContent: 'flex-start', gap: spacing.lg },
  case: { alignItems: 'center' },
  follows: { marginTop: spacing.lg, marginBottom: spacing.sm },
});
