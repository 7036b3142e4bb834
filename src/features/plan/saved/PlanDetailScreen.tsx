import { useEffect, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { readDate } from '#/core/days';
import { facts } from '#/core/text';
import type { ScreenProps } from '#/data/routes';
import { figure } from '#/i18n/figure';
import { t } from '#/i18n/t';
import { fmtTime, otherYear, writeDate } from '#/i18n/time';
import { shareText } from '#/platform/shareText';
import type { SavedPlan, SavedPlanStep } from '#/rules/plan/record';
import {
  deadlineOf,
  dishIn,
  headingIn,
  isDailyRoutine,
  isPlanUnfit,
  planFacts,
  planToDoc,
  planToText,
  stepsOn,
} from '#/rules/plan/saved';
import { recallMealImages, useDishImage } from '#/services/meals/images';
import { goBack, navigate } from '#/services/navigation';
import { showOptionSheet } from '#/services/optionSheet';
import { printDocument } from '#/services/print';
import { showToast } from '#/services/toast';
import { removePlan, setPlanDone, togglePlanStep, updatePlan } from '#/state/actions/savedPlans';
import { useApp, useLoaded } from '#/state/app';
import { withUndo } from '#/state/undo';
import { DRAWN_WIDTH } from '#/theme/ground';
import { spacing } from '#/theme/tokens';
import { AccentOverride, useAccentColours } from '#/ui/accent';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { ChoicePill } from '#/ui/choices/PillChoice';
import { lookOf } from '#/ui/lists/savedPlanLook';
import { Photo } from '#/ui/people/Photo';
import { Screen } from '#/ui/screen/Screen';
import { useOnce } from '#/ui/secondTap';
import { EmptyState } from '#/ui/surfaces/EmptyState';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Heading } from '#/ui/text/Heading';
import { Icon } from '#/ui/text/Icon';
import { Remark } from '#/ui/text/Remark';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useCanRemind } from '#/ui/useCanRemind';
import { useToday } from '#/ui/useToday';
import { PlanWay, SUN } from './PlanWay';

const HOURS = ['08:00', '14:00', '20:00'];

function Reminder({ plan }: { plan: SavedPlan }) {
  const app = useApp();
  const { canRemind, allow } = useCanRemind();
  // An hour at which nothing can ring is not shown as chosen.
  const isChosen = (hour: string) => canRemind && plan.remindAt === hour;
  async function choose(remindAt: string): Promise<void> {
    const isOff = isChosen(remindAt);
    if (!isOff && !(await allow())) return;
    updatePlan(app, plan.id, { remindAt: isOff ? undefined : remindAt });
  }
  return (
    <View style={styles.reminder}>
      <Words as="h4" style={styles.grow}>
        {t('plans.remindAt')}
      </Words>
      <View style={styles.hours}>
        {HOURS.map((hour) => (
          <ChoicePill
            key={hour}
            label={fmtTime(hour).replace(/^0/, '')}
            chosen={isChosen(hour)}
            onPress={() => void choose(hour)}
            style={!isChosen(hour) && styles.hour}
          />
        ))}
      </View>
    </View>
  );
}

function Step({
  step,
  number,
  onPress,
}: {
  step: SavedPlanStep;
  number: number;
  onPress: (id: string) => void;
}) {
  const { ink } = useAccentColours();
  const { successInk } = useColors();
  const { id, task, done, minutes } = step;
  const duration = minutes ? t('plans.minutes', { count: minutes }) : '';
  return (
    <Thing
      leading={
        done ? (
          <Icon name="checkmark-circle" size={20} color={successInk} />
        ) : (
          <Words as="numeric" color={ink} style={styles.number}>
            {number}
          </Words>
        )
      }
      title={task}
      done={done}
      onPress={() => onPress(id)}
      label={[task, duration, t(done ? 'plans.markOpen' : 'plans.tick')].filter(Boolean).join('. ')}
      trailing={<Words tone="secondary">{duration}</Words>}
    />
  );
}

/** A dish with its photo, if there is one. */
function DishLine({ dish }: { dish: NonNullable<ReturnType<typeof dishIn>> }) {
  const uri = useDishImage(dish.name);
  const kcal = dish.kcal ? `${figure(dish.kcal, 0)} kcal` : '';
  return (
    <Thing
      leading={<Photo uri={uri} icon="restaurant-outline" width={44} />}
      title={dish.name}
      note={facts(dish.slot, kcal) || undefined}
    />
  );
}

function Sections({ plan }: { plan: SavedPlan }) {
  useEffect(() => {
    const dishes = plan.sections.flatMap(({ items }) => items.flatMap((item) => dishIn(item) ?? []));
    void recallMealImages(dishes);
  }, [plan]);
  return plan.sections.map(({ heading, items }, at) => (
    <View key={at} style={styles.section}>
      {heading ? <Heading>{headingIn(heading)}</Heading> : null}
      <AccentOverride>
        <Panel>
          {items.map((item, line) => {
            const dish = dishIn(item);
            return dish ? <DishLine key={line} dish={dish} /> : <Thing key={line} title={item} />;
          })}
        </Panel>
      </AccentOverride>
    </View>
  ));
}

/** The text below the plan's name. */
function subtitleOf(plan: SavedPlan): string {
  const [until, made] = [deadlineOf(plan), readDate(plan.createdAt)];
  const day = (date: Date) => writeDate(date, { day: 'numeric', month: 'long', ...otherYear(date) });
  if (until) return t('plans.until', { date: day(until) });
  return made ? t('plans.madeOn', { date: day(made) }) : '';
}

function Plan({ plan }: { plan: SavedPlan }) {
  const app = useApp();
  const { id } = plan;
  const steps = stepsOn(plan, useToday());
  const next = steps.findIndex(({ done }) => !done);
  const [chosen, setChosen] = useState<number | null>(null);
  const shown = chosen ?? next;
  const step = steps[shown];
  // After a step is ticked, the next one appears in the same place. A second tap must not tick it too.
  const { once } = useOnce();
  const toggle = (stepId: string) =>
    once(() => {
      togglePlanStep(app, id, stepId);
      setChosen(null);
    });
  const open = steps.filter((one, at) => !one.done && at !== shown);
  const done = steps.filter((one) => one.done);
  const row = (one: SavedPlanStep) => (
    <Step key={one.id} step={one} number={steps.indexOf(one) + 1} onPress={toggle} />
  );
  const title = (
    <>
      <Words as={plan.title.length > 24 ? 'h1' : 'displayLarge'} role="heading" aria-level={1}>
        {plan.title || t('plans.title')}
      </Words>
      <Words as="bodyLarge">{subtitleOf(plan)}</Words>
      {planFacts(plan).map((fact) => (
        <Words key={fact} as="bodySmall">
          {fact}
        </Words>
      ))}
    </>
  );
  return (
    <>
      <PlanWay
        title={title}
        way={steps.length ? { steps: steps.map((one) => one.done), shown, onShow: setChosen } : undefined}
      >
        {step ? (
          <View style={styles.now}>
            <View style={styles.grow}>
              <Words as="h2">{step.task}</Words>
              <Words>
                {t(step.minutes ? 'plans.stepMinutes' : 'plans.step', {
                  at: shown + 1,
                  count: steps.length,
                  minutes: step.minutes,
                })}
              </Words>
            </View>
            <PrimaryButton
              tone="white"
              title={t(step.done ? 'common.undo' : 'plans.done')}
              onPress={() => toggle(step.id)}
            />
          </View>
        ) : steps.length ? (
          <View>
            <Words as="h2">{t('plans.arrived')}</Words>
            <Words>{t('plans.arrivedText', { count: steps.length })}</Words>
          </View>
        ) : null}
      </PlanWay>
      {open.length > 0 && (
        <View style={styles.section}>
          <Heading>{t('plans.next')}</Heading>
          <Panel>{open.map(row)}</Panel>
        </View>
      )}
      {plan.done ? null : isPlanUnfit(plan, app.limits) ? (
        <Remark icon="medkit-outline">{t('habits.harms')}</Remark>
      ) : (
        (!steps.length || next >= 0 || isDailyRoutine(plan)) && <Reminder plan={plan} />
      )}
      <Sections plan={plan} />
      {done.length > 0 && (
        <View style={styles.section}>
          <Heading>{t('plans.doneSteps')}</Heading>
          <Panel flat>{done.map(row)}</Panel>
        </View>
      )}
    </>
  );
}

/** A saved plan with its next step and its whole content. */
export function PlanDetailScreen({ route }: ScreenProps<'PlanDetail'>) {
  const app = useApp();
  const isRead = useLoaded('savedPlans');
  const { width } = useWindowDimensions();
  const { planId, highlight } = route.params ?? {};
  const plan = app.savedPlans.find(({ id }) => id === (planId ?? highlight?.[0]));
  if (!plan) {
    return (
      <Screen back title={isRead ? t('plans.savedSection') : undefined}>
        {isRead && (
          <EmptyState
            icon="albums-outline"
            title={t('plans.gone')}
            description={t('plans.goneText')}
            action={{ label: t('plans.savedSection'), onPress: () => navigate('PlanHistory') }}
          />
        )}
      </Screen>
    );
  }

  async function print(): Promise<void> {
    if (plan && !(await printDocument(planToDoc(plan)))) {
      showToast({ tone: 'error', message: t('plans.printFailed') });
    }
  }
  const remove = () => {
    goBack();
    withUndo(app, t('plans.removed'), () => removePlan(app, plan.id));
  };
  const more = () =>
    showOptionSheet({
      title: plan.title || t('plans.title'),
      icon: lookOf(plan).icon,
      options: [
        { label: t('plans.print'), icon: 'print-outline', onPress: () => void print() },
        { label: t('plans.share'), icon: 'share-outline', onPress: () => void shareText(planToText(plan)) },
        {
          label: t(plan.done ? 'plans.markOpen' : 'plans.markDone'),
          icon: plan.done ? 'refresh' : 'checkmark-done',
          onPress: () => setPlanDone(app, plan.id, !plan.done),
        },
        { label: t('plans.remove'), icon: 'trash-outline', tone: 'destructive', onPress: remove },
      ],
    });

  return (
    <AccentOverride section={lookOf(plan).section}>
      <Screen
        back
        sun={{ x: (SUN.x * width) / DRAWN_WIDTH, y: 134 }}
        lower={90}
        right={<RoundButton icon="ellipsis-horizontal" label={t('plans.more')} onPress={more} />}
      >
        <Plan plan={plan} />
      </Screen>
    </AccentOverride>
  );
}

const styles = StyleSheet.create({
  grow: { flex: 1 },
  now: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  section: { gap: spacing.md },
  number: { minWidth: 16 },
  reminder: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: spacing.xs,
    paddingLeft: spacing.cardPad,
  },
  hours: { flexDirection: 'row' },
  hour: { backgroundColor: 'transparent' },
});
