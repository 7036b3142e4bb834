import { useMemo, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { readDate } from '#/core/days';
import { alike } from '#/core/lists';
import { mean } from '#/core/stats';
import { fold } from '#/core/text';
import { moduleOf } from '#/data/modules';
import type { RouteName, ScreenProps } from '#/data/routes';
import { figure } from '#/i18n/figure';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { writeDate } from '#/i18n/time';
import type { SavedPlan } from '#/rules/plan/record';
import { doneCount, PLAN_KINDS, plansByKind } from '#/rules/plan/saved';
import { navigate } from '#/services/navigation';
import { useApp, useLoaded } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { FilterLine } from '#/ui/lists/FilterLine';
import { lookOf } from '#/ui/lists/savedPlanLook';
import { Screen } from '#/ui/screen/Screen';
import { Hill } from '#/ui/surfaces/Hill';
import { FlatPanel, Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Words } from '#/ui/text/Words';
import { useToday } from '#/ui/useToday';
import { Far, Flight, WaitingPlane } from './PaperPlane';

/** For each kind of plan, the screen where it can be made. All others are made in self-care. */
const PLACES: Record<string, RouteName> = {
  [PLAN_KINDS.EXERCISE]: 'ExerciseTab',
  [PLAN_KINDS.MEALS]: 'ComidasTab',
  [PLAN_KINDS.LEFTOVERS]: 'ComidasTab',
  [PLAN_KINDS.GOAL]: 'Goals',
  [PLAN_KINDS.BUDGET]: 'Budget',
  [PLAN_KINDS.HABITS]: 'Habits',
  [PLAN_KINDS.MOOD]: 'Mood',
  [PLAN_KINDS.REVIEW]: 'WeeklyReview',
  [PLAN_KINDS.PROGRAM]: 'MyPlan',
};
const placeOf = ({ kind }: SavedPlan): RouteName => PLACES[kind] ?? 'SelfCare';

/** How much lower the horizon is, to leave room for the plane. */
const LOWER = 104;
/** From this number of plans on there is a search. */
const SEARCHED_FROM = 20;
/** After years there may be hundreds of plans, so only the latest are drawn at first. */
const FIRST = 12;

function dateOf({ createdAt }: SavedPlan): string {
  const date = readDate(createdAt);
  const isOld = date?.getFullYear() !== new Date().getFullYear();
  return date ? writeDate(date, { day: 'numeric', month: 'long', year: isOld ? 'numeric' : undefined }) : '';
}

const open = ({ id }: SavedPlan) => navigate('PlanDetail', { planId: id });

/**
 * The saved plans of one kind, or all. The current one is drawn as a plane on its way to the sun, completed ones are
 * listed below.
 */
export function PlanHistoryScreen({ route }: ScreenProps<'PlanHistory'>) {
  const { kind, title = t('plans.savedSection') } = route.params ?? {};
  const { savedPlans } = useApp();
  const isRead = useLoaded('savedPlans');
  const { width } = useWindowDimensions();
  const plans = useMemo(() => plansByKind(savedPlans, kind), [savedPlans, kind]);
  const [underWay, done] = [plans.filter((plan) => !plan.done), plans.filter((plan) => plan.done)];
  if (!plans.length)
    return (
      <Screen title={title} sun="glow">
        {isRead && <Nothing kind={kind} />}
      </Screen>
    );

  const [current, ...others] = underWay;
  const about = underWay.length
    ? `${figure(plans.length, 0)}, ${t('plans.underWay', { count: underWay.length })}`
    : figure(plans.length, 0);
  return (
    <Screen title={title} subtitle={about} lower={LOWER} sun={{ x: width - 58, y: 112, r: 20 }}>
      {current ? <Current plan={current} /> : <Landed count={done.length} />}
      {others.length > 0 && (
        <Panel>
          {others.map((plan) => (
            <PlanRow key={plan.id} plans={[plan]} />
          ))}
        </Panel>
      )}
      <Done plans={done} isOfKind={Boolean(kind)} />
    </Screen>
  );
}

function Current({ plan }: { plan: SavedPlan }) {
  const [done, total] = [doneCount(plan, useToday()), plan.steps.length];
  return (
    <>
      <Flight done={done} total={Math.max(total, done + 1)} />
      <Hill>
        <View style={styles.current}>
          <View style={styles.words}>
            <Words as="bodyLarge">{t('plans.flying')}</Words>
            <Words as="displayLarge">{plan.title || t('plans.title')}</Words>
            {total > 0 && <Words>{t('plans.stepsDone', { done, count: total })}</Words>}
          </View>
          <PrimaryButton tone="white" title={t('plans.goOn')} onPress={() => open(plan)} />
        </View>
      </Hill>
    </>
  );
}

const Landed = ({ count }: { count: number }) => (
  <>
    <Flight done={1} total={1} />
    <Hill>
      <Words as="displayMedium">{t('plans.landed', { count })}</Words>
    </Hill>
  </>
);

/** Completed plans, the latest first. Those with the same kind and name share one row. */
function Done({ plans, isOfKind }: { plans: readonly SavedPlan[]; isOfKind: boolean }) {
  const [search, setSearch] = useState('');
  const [place, setPlace] = useState<RouteName | null>(null);
  const [isWhole, setWhole] = useState(false);
  const groups = useMemo(() => alike(plans, (plan) => `${placeOf(plan)} ${fold(plan.title)}`), [plans]);
  const places = [...new Set(plans.map(placeOf))];
  const found = groups.filter(
    ([last]) => (!place || placeOf(last!) === place) && fold(last!.title).includes(fold(search)),
  );
  const shown = isWhole || search ? found : found.slice(0, FIRST);
  return (
    <>
      {plans.length >= SEARCHED_FROM && (
        <FilterLine
          search={search}
          onSearch={setSearch}
          placeholder={t('plans.search')}
          filters={(isOfKind ? [] : places).map((key) => ({
            key,
            label: pickText(moduleOf(key)!),
            chosen: key === place,
            onPress: () => setPlace(key === place ? null : key),
          }))}
        />
      )}
      {shown.length > 0 && (
        <FlatPanel>
          {shown.map((group) => (
            <PlanRow key={group[0]!.id} plans={group} />
          ))}
        </FlatPanel>
      )}
      {shown.length < found.length && (
        <PrimaryButton
          variant="ghost"
          title={t('plans.seeAll', { count: found.length })}
          onPress={() => setWhole(true)}
        />
      )}
    </>
  );
}

/** A plan and its progress. If there are several with the same name, a tap shows their dates. */
function PlanRow({ plans }: { plans: readonly SavedPlan[] }) {
  const today = useToday();
  const [isOpen, setOpen] = useState(false);
  const [last] = plans;
  if (!last) return null;
  const shareOf = (plan: SavedPlan) =>
    plan.steps.length ? doneCount(plan, today) / plan.steps.length : Number(plan.done);
  const share = mean(plans.map(shareOf)) ?? 0;
  const isGroup = plans.length > 1;
  const title = last.title || t('plans.title');
  const note = isGroup
    ? t('plans.times', { count: plans.length, date: dateOf(last) })
    : t('plans.madeOn', { date: dateOf(last) });
  return (
    <>
      <Thing
        icon={lookOf(last).icon}
        done={last.done}
        title={title}
        note={note}
        label={`${title}. ${note}. ${t('plans.kept', { share: figure(share * 100, 0) })}`}
        expanded={isGroup ? isOpen : undefined}
        onPress={() => (isGroup ? setOpen(!isOpen) : open(last))}
        trailing={<Far share={share} />}
      />
      {isOpen &&
        plans.map((plan) => (
          <Thing
            key={plan.id}
            leading={<View style={styles.indent} />}
            done
            title={dateOf(plan)}
            onPress={() => open(plan)}
            trailing={<Far share={shareOf(plan)} />}
          />
        ))}
    </>
  );
}

function Nothing({ kind }: { kind?: string }) {
  const goOn = () => {
    if (kind === PLAN_KINDS.MEALS) navigate('Meals');
    else if (kind === PLAN_KINDS.EXERCISE) navigate('ExerciseTab');
    else navigate('AIWizard');
  };
  return (
    <View style={styles.nothing}>
      <WaitingPlane />
      <Words as="displayMedium" center style={styles.sentence}>
        {t('plans.empty')}
      </Words>
      <Words as="bodyLarge" tone="secondary" center>
        {t('plans.emptyDescription')}
      </Words>
      <PrimaryButton
        size="lg"
        leadingIcon="add"
        title={t('plans.first')}
        onPress={goOn}
        style={styles.first}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  current: { flexDirection: 'row', alignItems: 'flex-end', gap: spacing.md },
  words: { flex: 1, gap: 2 },
  indent: { width: 24 },
  nothing: { alignItems: 'center', gap: spacing.sm, paddingTop: 56, paddingHorizontal: spacing.xl },
  sentence: { marginTop: spacing.xl },
  first: { marginTop: spacing.lg },
});
