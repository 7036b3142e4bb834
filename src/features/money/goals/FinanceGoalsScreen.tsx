import { useEffect, useMemo, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { dayKey, parseDay } from '#/core/days';
import { sum } from '#/core/stats';
import { capitalise, facts } from '#/core/text';
import type { ScreenProps } from '#/data/routes';
import { dateWords, onDay } from '#/i18n/dayName';
import { fmtMoney, fmtWhole } from '#/i18n/money';
import { t } from '#/i18n/t';
import { monthNames, writeDate } from '#/i18n/time';
import { isOfFreeDay } from '#/rules/freeday/plan';
import { regularIncome } from '#/rules/money/budget/summary';
import type { FinanceGoal } from '#/rules/money/record';
import { goalsNow, isReached, isSpent } from '#/rules/money/thisMonth/pocket';
import { type Cushion, cushionOf, isEmergencyGoal } from '#/rules/money/wealth/emergency';
import {
  goalProjection,
  goalsInOrder,
  isForDownPayment,
  leftToSave,
  neededToCatchUp,
  nextPart,
  type PlannedGoal,
  toSave,
} from '#/rules/money/wealth/goals';
import { affordableHome } from '#/rules/money/wealth/housing';
import { goalsInAll } from '#/rules/money/wealth/savedFor';
import { navigate } from '#/services/navigation';
import { showToast } from '#/services/toast';
import type { GoalFunded } from '#/state/actions/debtsAndGoals';
import { saveSavingsGoal } from '#/state/actions/wealth';
import { useApp, useAppNow, useLoaded } from '#/state/app';
import { dimensions, spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PillButton } from '#/ui/buttons/PillButton';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { Tally } from '#/ui/charts/Progress';
import { FadeInUp } from '#/ui/motion';
import { useFrame } from '#/ui/screen/frame';
import { InColumn, Screen } from '#/ui/screen/Screen';
import { CelebrationOverlay } from '#/ui/sheets/CelebrationOverlay';
import { EmptyState } from '#/ui/surfaces/EmptyState';
import { type Fact, Facts } from '#/ui/surfaces/Fold';
import { Hill } from '#/ui/surfaces/Hill';
import { FlatPanel, Inset, Panel } from '#/ui/surfaces/Panel';
import { RowActions } from '#/ui/surfaces/RowActions';
import { Thing } from '#/ui/surfaces/Thing';
import { Beside } from '#/ui/text/Beside';
import { BigMoney } from '#/ui/text/BigMoney';
import { Heading } from '#/ui/text/Heading';
import { Icon } from '#/ui/text/Icon';
import { useIsLong } from '#/ui/text/textWidth';
import { Strong, Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useKept } from '#/ui/useKept';
import { useToday } from '#/ui/useToday';
import { paidInWords } from '../payments/words';
import { FundsSheet } from './FundsSheet';
import { GOAL_ICONS, GoalSheet, monthName, type NewGoal } from './GoalSheet';
import { Jar, jarSize } from './Jar';

const nameOf = ({ title }: FinanceGoal) => title || t('financeGoals.unnamed');

/** Savings goals as jars, and how many months the emergency fund would last. */
export function FinanceGoalsScreen({ route, embedded = false }: ScreenProps<'FinanceGoals'>) {
  const { financeGoals, trips, budget, accounts } = useApp();
  const isRead = useLoaded('financeGoals');
  const today = useToday();
  const goals = useMemo(() => goalsNow(financeGoals, today), [financeGoals, today]);
  const planned = useMemo(() => goalsInOrder(goals, today), [goals, today]);
  const open = planned.filter(({ goal }) => !isReached(goal));
  const done = [...planned.slice(open.length).map(({ goal }) => goal), ...financeGoals.filter(isSpent)];
  const [sheet, setSheet] = useState<FinanceGoal | NewGoal | null>(route?.params?.add ? {} : null);
  const [funding, setFunding] = useState<string | true | null>(null);
  // A text instead of a number if the page was reloaded in the browser.
  const fund = Number(route?.params?.fund) || undefined;
  useEffect(() => {
    if (isRead && fund) setFunding(true);
  }, [isRead, fund]);
  const [unfolded, setUnfolded] = useState<string | null>(null);
  const [reached, setReached] = useState<{ goal: FinanceGoal; tell: () => void } | null>(null);

  const write = (amount: number) => fmtMoney(amount, budget.currency);
  const add = () => setSheet({});
  const { saved, target } = goalsInAll({ financeGoals, trips }, today);

  const funded = (
    { before: goal, isReached: isFull, wasNoted }: GoalFunded,
    amount: number,
    takeBack: () => void,
  ) => {
    const tell = () =>
      showToast({
        tone: 'success',
        message: paidInWords(
          t('financeGoals.funds.done', { amount: write(amount), name: nameOf(goal) }),
          wasNoted,
        ),
        action: { label: t('common.undo'), onPress: takeBack },
      });
    if (isFull) setReached({ goal, tell });
    else tell();
  };

  return (
    <Screen
      embedded={embedded}
      title={t('financeGoals.title')}
      right={<RoundButton icon="add" label={t('financeGoals.add')} onPress={add} />}
    >
      {isRead && !goals.length && !done.length ? (
        <EmptyState
          icon="wallet-outline"
          title={t('financeGoals.empty.title')}
          description={t('financeGoals.empty.description')}
          action={{ label: t('financeGoals.add'), icon: 'add', onPress: add }}
        />
      ) : null}
      {goals.length > 0 && (
        <Hill embedded={embedded}>
          <View style={styles.top}>
            <Beside
              end={
                open.length > 0 && (
                  <PrimaryButton
                    tone="white"
                    leadingIcon="add"
                    title={t('financeGoals.contribute')}
                    onPress={() => setFunding(true)}
                  />
                )
              }
            >
              <Words as="h4">
                {target > saved
                  ? t('financeGoals.have', { target: write(target) })
                  : t('financeGoals.haveAll')}
              </Words>
              <BigMoney amount={saved} currency={budget.currency} />
            </Beside>
          </View>
          <Jars planned={planned} today={today} write={write} onPress={(goal) => setFunding(goal.id)} />
        </Hill>
      )}
      <CushionPart
        cushion={cushionOf({ accounts, goals, expenses: budget.expenses }, today)}
        write={(amount) => fmtWhole(amount, budget.currency)}
        onCreate={(amount) =>
          setSheet({ title: t('financeGoals.cushion.name'), kind: 'emergency', target: Math.round(amount) })
        }
      />
      {open.length > 0 && (
        <>
          <Heading>{t('financeGoals.left')}</Heading>
          <Panel>
            {open.flatMap(({ goal, fullISO }) => [
              <Row
                key={goal.id}
                goal={goal}
                isOpen={unfolded === goal.id}
                write={write}
                onPress={() => setUnfolded(unfolded === goal.id ? null : goal.id)}
              >
                <Details
                  goal={goal}
                  fullISO={fullISO}
                  write={write}
                  onEdit={() => setSheet(goal)}
                  onFund={() => setFunding(goal.id)}
                />
              </Row>,
            ])}
          </Panel>
        </>
      )}
      {embedded && goals.length > 0 ? (
        <Panel>
          <Thing icon="add" title={t('financeGoals.add')} onPress={add} trailing={null} />
        </Panel>
      ) : null}
      {done.length > 0 && (
        <>
          <Heading>{t('financeGoals.reached')}</Heading>
          <FlatPanel>
            {done.map((goal) => (
              <Thing
                key={goal.id}
                done
                icon="checkmark-circle"
                title={nameOf(goal)}
                note={isSpent(goal) ? t('financeGoals.spent') : undefined}
                trailing={<Words as="numeric">{write(isSpent(goal) ? goal.target : goal.saved)}</Words>}
                onPress={() => setSheet(goal)}
              />
            ))}
          </FlatPanel>
        </>
      )}

      {embedded || !isRead ? null : (
        <Panel plain>
          <Thing
            icon="gift-outline"
            title={t('financeGoals.event')}
            note={t('financeGoals.eventWhy')}
            onPress={() => navigate('EventBudgets')}
          />
        </Panel>
      )}

      <GoalSheet of={sheet} onClose={() => setSheet(null)} />
      <FundsSheet
        visible={funding !== null}
        goals={open.map(({ goal }) => goal)}
        first={typeof funding === 'string' ? funding : null}
        amount={funding === true ? fund : undefined}
        onClose={() => setFunding(null)}
        onFunded={funded}
      />
      <Celebration
        of={reached?.goal ?? null}
        onClose={() => {
          setReached(null);
          // The payment can still be taken back.
          reached?.tell();
        }}
        write={write}
      />
    </Screen>
  );
}

type Write = (amount: number) => string;

/** "en junio", with the year if it isn't this one. */
function whenFull({ goal, fullISO }: PlannedGoal, today: string, length: 'long' | 'short'): string {
  if (isReached(goal)) return t('financeGoals.when.full');
  if (isOfFreeDay(goal) && goal.deadlineISO) return dateWords(goal.deadlineISO, today);
  if (!fullISO)
    return t(goal.monthlyContribution > 0 ? 'financeGoals.when.never' : 'financeGoals.when.unset');
  const [year = '', number] = fullISO.split('-');
  const name = monthNames(length)[Number(number) - 1] ?? '';
  const month = today.startsWith(year) ? name : `${name} ${year}`;
  return t('financeGoals.when.month', { month });
}

/** With more jars than this, the row scrolls sideways. */
const MOST_WITHOUT_SCROLLING = 4;

/** Room for a name below a small jar. */
const LEAST_JAR = 72;

function Jars({
  planned,
  today,
  write,
  onPress,
}: {
  planned: readonly PlannedGoal[];
  today: string;
  write: Write;
  onPress: (goal: FinanceGoal) => void;
}) {
  const { gutter, width } = useFrame();
  const reach = gutter + spacing.cardPad;
  const isWhole = planned.length <= MOST_WITHOUT_SCROLLING;
  const largest = Math.max(...planned.map(({ goal }) => goal.target));
  const sizes = planned.map(({ goal }) => jarSize(goal.target, largest));
  // On a narrow phone all jars are scaled by the same factor, so that their sizes stay comparable.
  const needed = sum(sizes.map((size) => Math.max(LEAST_JAR, size.width + 4)));
  const shrunk = isWhole ? Math.min(1, (width - 2 * reach) / needed) : 1;
  // All jars stand on one line, also if the name of one takes more lines than the others.
  const shelf = { height: shrunk * Math.max(...sizes.map(({ height }) => height)) };
  const jars = planned.map((one, at) => {
    const { goal } = one;
    const full = isReached(goal);
    const size = { width: sizes[at]!.width * shrunk, height: sizes[at]!.height * shrunk };
    return (
      <ScalePressable
        key={goal.id}
        disabled={full}
        accessibilityLabel={facts(
          t('financeGoals.jar', {
            name: nameOf(goal),
            saved: write(goal.saved),
            target: write(goal.target),
          }),
          whenFull(one, today, 'long'),
        )}
        onPress={() => onPress(goal)}
        style={[
          styles.jar,
          isWhole && {
            flexGrow: 1,
            flexBasis: Math.max(LEAST_JAR * shrunk, size.width + 4),
          },
        ]}
      >
        <View style={[styles.shelf, shelf]}>
          <Jar {...size} share={goal.target > 0 ? goal.saved / goal.target : 0} />
        </View>
        <View style={styles.name}>
          <Words as="h4" center lines={3} maxFontSizeMultiplier={1.1} style={styles.title}>
            {nameOf(goal)}
          </Words>
          <Words as="bodySmall" tone="secondary" center lines={3} maxFontSizeMultiplier={1.1}>
            {/* Below a jar on a narrow phone there is no room for "noviembre". */}
            {whenFull(one, today, shrunk < 1 ? 'short' : 'long')}
          </Words>
        </View>
      </ScalePressable>
    );
  });
  if (isWhole) return <View style={styles.jars}>{jars}</View>;
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      style={{ marginHorizontal: -reach }}
      contentContainerStyle={[styles.jars, { paddingHorizontal: reach }]}
    >
      {jars}
    </ScrollView>
  );
}

const MOST_MONTHS = 6;
const ADVISED_MONTHS = 3;

/** How many months of the user's real spending the emergency fund covers. */
function CushionPart({
  cushion,
  write,
  onCreate,
}: {
  cushion: Cushion | null;
  write: Write;
  onCreate: (target: number) => void;
}) {
  if (!cushion) return null;
  const { months, saved, monthly, missing, hasGoal, target } = cushion;
  const whole = Math.floor(months);
  const title = () => {
    if (saved <= 0) return t('financeGoals.cushion.none');
    return whole < 1 ? t('financeGoals.cushion.little') : t('financeGoals.cushion.months', { count: whole });
  };
  return (
    <>
      <Heading>{title()}</Heading>
      <InColumn>
        <View style={styles.cushion}>
          <Tally
            done={Math.min(MOST_MONTHS, whole)}
            total={MOST_MONTHS}
            label={t('financeGoals.cushion.spoken', { months: whole })}
          />
          {missing > 0 ? (
            <Words tone="secondary">
              {`${t('financeGoals.cushion.missing.with')} `}
              <Strong>{t('financeGoals.cushion.missing.more', { amount: write(missing) })}</Strong>
              {` ${t('financeGoals.cushion.missing.reach')}`}
            </Words>
          ) : (
            <Words tone="secondary">
              {t(months > MOST_MONTHS ? 'financeGoals.cushion.plenty' : 'financeGoals.cushion.enough')}
            </Words>
          )}
          <Words as="bodySmall" tone="tertiary">
            {t('financeGoals.cushion.based', { saved: write(saved), monthly: write(monthly) })}
          </Words>
          {!hasGoal && months < ADVISED_MONTHS ? (
            <View style={styles.create}>
              <PillButton
                icon="shield-checkmark-outline"
                title={t('financeGoals.cushion.create')}
                onPress={() => onCreate(target)}
              />
            </View>
          ) : null}
        </View>
      </InColumn>
    </>
  );
}

const iconOf = (goal: FinanceGoal) => GOAL_ICONS[isEmergencyGoal(goal) ? 'emergency' : goal.kind];

/** A goal in the list. If it won't be reached in time, a button sets the monthly amount that would be enough. */
function Row({
  goal,
  isOpen,
  write,
  onPress,
  children,
}: {
  goal: FinanceGoal;
  isOpen: boolean;
  write: Write;
  onPress: () => void;
  children: React.ReactNode;
}) {
  const app = useAppNow();
  const isPast = goal.deadlineISO !== null && goal.deadlineISO < dayKey();
  // After the deadline no monthly amount can help.
  const needed = isPast ? null : neededToCatchUp(toSave(goal));
  const monthly = goal.monthlyContribution;
  const noteOf = () => {
    if (isPast) return t('financeGoals.past');
    // It is spent on that day, not saved for from month to month.
    if (isOfFreeDay(goal) && goal.deadlineISO) return capitalise(onDay(goal.deadlineISO));
    return monthly > 0 ? t('financeGoals.monthly', { amount: write(monthly) }) : t('financeGoals.nothing');
  };
  const { ink } = useAccentColours();
  const { surface } = useColors();
  const left = write(leftToSave(goal));
  const isBelow = useIsLong()(left, 'numeric');
  const amount = <Words as="numeric">{left}</Words>;
  return (
    <>
      <Thing
        icon={iconOf(goal)}
        title={nameOf(goal)}
        note={facts(noteOf(), isForDownPayment(goal) && t('financeGoals.forDownPayment'))}
        trailing={isBelow ? null : amount}
        expanded={isOpen}
        onPress={onPress}
      >
        {isBelow ? amount : null}
      </Thing>
      {needed !== null && needed > 0 ? (
        <Inset tinted style={styles.strip}>
          <Beside
            end={
              <PrimaryButton
                size="sm"
                variant="outline"
                title={t('financeGoals.monthly', { amount: write(needed) })}
                accessibilityLabel={t('financeGoals.useMonthly', {
                  amount: write(needed),
                  name: nameOf(goal),
                })}
                style={{ backgroundColor: surface }}
                onPress={() => saveSavingsGoal(app, goal.id, { monthlyContribution: needed })}
              />
            }
          >
            <Words color={ink}>{t('financeGoals.inTime', { month: monthName(goal.deadlineISO) })}</Words>
          </Beside>
        </Inset>
      ) : null}
      {isOpen ? <FadeInUp distance={6}>{children}</FadeInUp> : null}
    </>
  );
}

function Details({
  goal,
  fullISO,
  write,
  onEdit,
  onFund,
}: PlannedGoal & { write: Write; onEdit: () => void; onFund: () => void }) {
  const { budget, debts } = useApp();
  const { pmtRequired } = goalProjection(nextPart(goal));
  const income = regularIncome(budget);
  const isHome = goal.kind === 'house';
  const home = isHome ? affordableHome(goal, { budget, debts }) : null;
  const day = parseDay(goal.deadlineISO);
  const items: Fact[] = [
    { label: t('financeGoals.detail.saved'), value: write(goal.saved) },
    ...(day
      ? [
          {
            label: t('financeGoals.detail.deadline'),
            value: writeDate(day, { day: 'numeric', month: 'long', year: 'numeric' }),
          },
          {
            label: t('financeGoals.detail.required'),
            value: t('financeGoals.monthly', { amount: write(pmtRequired) }),
          },
        ]
      : []),
    ...(fullISO ? [{ label: t('financeGoals.detail.projected'), value: monthName(fullISO) }] : []),
    ...(home && income > 0
      ? [
          {
            label: t('financeGoals.detail.maxPayment'),
            value: t('financeGoals.monthly', { amount: write(Math.round(home.maxHousingPayment)) }),
          },
          { label: t('financeGoals.detail.maxPrice'), value: write(Math.round(home.estMaxPrice)) },
        ]
      : []),
  ];
  return (
    <View style={styles.details}>
      <Facts items={items} />
      {isHome && income <= 0 ? (
        <InColumn>
          <Words as="bodySmall" tone="secondary">
            {t('financeGoals.detail.noIncome')}
          </Words>
        </InColumn>
      ) : null}
      <RowActions
        actions={[
          { title: t('financeGoals.contribute'), icon: 'add-circle-outline', onPress: onFund },
          { title: t('common.edit'), icon: 'create-outline', onPress: onEdit },
        ]}
      />
    </View>
  );
}

function Celebration({ of, onClose, write }: { of: FinanceGoal | null; onClose: () => void; write: Write }) {
  const goal = useKept(of);
  return goal ? (
    <CelebrationOverlay
      visible={of !== null}
      onClose={onClose}
      title={t('financeGoals.celebration.title')}
      subject={nameOf(goal)}
      details={[t('financeGoals.celebration.details', { amount: write(goal.target) })]}
      figure={<Icon name="flag" size={96} color="#FFFFFF" />}
    />
  ) : null;
}

const styles = StyleSheet.create({
  top: { flexDirection: 'row', alignItems: 'flex-end', gap: spacing.sm },
  jars: { flexDirection: 'row', alignItems: 'flex-start', gap: spacing.xs, marginTop: spacing.md },
  shelf: { justifyContent: 'flex-end' },
  jar: { alignItems: 'center', gap: spacing.sm, minHeight: dimensions.touchMin },
  // Room for two lines, so that the dates below one-line and two-line names stand at the same height.
  name: { alignSelf: 'stretch', minHeight: 62 },
  title: { fontSize: 14, letterSpacing: -0.3 },
  cushion: { gap: spacing.sm, paddingTop: spacing.xs },
  create: { flexDirection: 'row', paddingTop: spacing.xs },
  strip: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm, paddingVertical: spacing.sm },
  details: { gap: spacing.sm, paddingBottom: spacing.sm },
});
