import { useMemo, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { dayKey, daysBetween, parseDay, readClock, weekdayKey } from '#/core/days';
import { capitalise, facts } from '#/core/text';
import { useNobodyReminds } from '#/features/agenda/scheduleEventReminder';
import { fmtMoney } from '#/i18n/money';
import { pick } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { longDate } from '#/i18n/time';
import { holidayFor } from '#/rules/agenda/holidays';
import type { FreeDayPlan, SpendTier } from '#/rules/freeday/plan';
import { planQueryFor } from '#/rules/freeday/theme';
import { workoutRowsFor } from '#/rules/freeday/workout';
import { affordabilityCheck } from '#/rules/money/affordability';
import { buildDocHtml } from '#/rules/records/printed';
import { open } from '#/services/navigation';
import { printHtml } from '#/services/print';
import { showToast } from '#/services/toast';
import { reserveForFreeDay, scheduleFreeDay } from '#/state/actions/freeday';
import { useApp } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { AccentOverride, useAccentColours } from '#/ui/accent';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { useFrame } from '#/ui/screen/frame';
import { useOnce } from '#/ui/secondTap';
import { PageSheet } from '#/ui/sheets/PageSheet';
import { Facts, Fold } from '#/ui/surfaces/Fold';
import { Dashed } from '#/ui/surfaces/Panel';
import { Thinking } from '#/ui/talk/Talk';
import { Heading } from '#/ui/text/Heading';
import { Icon } from '#/ui/text/Icon';
import { Strong, Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useKept } from '#/ui/useKept';
import { AMBER } from '../looks';
import { usePocket } from '../useFreeIdeas';
import { Media, Near } from './Around';
import { FIRST_STOP, MEADOW_HEIGHT, Meadow } from './Meadow';
import { costLabel, printedFreeDay, weatherLineFor } from './printed';
import { WaySteps } from './Steps';
import { type FreeDayAsked, useFreeDayPlan } from './useFreeDayPlan';

type Props = {
  idea: string | null;
  startISO: string;
  days: number;
  tier: SpendTier | null;
  onClose: () => void;
};

/** Makes a plan of one idea for the next free day: a way through the day, what it costs, and what is near. */
export function FreeDayPlanSheet({ idea, startISO, days, tier, onClose }: Props) {
  const pocket = usePocket();
  const { budget } = useApp();
  // biome-ignore lint/correctness/useExhaustiveDependencies: the money is that of the moment in which it was asked for
  const asked = useMemo(
    (): FreeDayAsked | null =>
      idea ? { idea, startISO, days, tier, pocket, currency: budget.currency } : null,
    [idea, startISO, days],
  );
  const shown = useKept(asked);
  return (
    <PageSheet visible={idea !== null} onClose={onClose} title={idea ?? undefined} bare>
      <AccentOverride accent={AMBER}>
        {shown ? <Plan key={`${shown.idea}${shown.startISO}`} asked={shown} onClose={onClose} /> : null}
      </AccentOverride>
    </PageSheet>
  );
}

/** "Este sábado" while it is near, the date when it is not. */
function dateLabelFor({ startISO, days }: Pick<FreeDayAsked, 'startISO' | 'days'>): string {
  const ahead = daysBetween(dayKey(), startISO);
  const near = [t('agenda.day.today'), t('agenda.day.tomorrow')][ahead];
  const day = near ?? capitalise(longDate(parseDay(startISO)!));
  return facts(day, days > 1 && t('freeDay.daysCount', { count: days }));
}

type Done = { isScheduled: boolean; isReserved: boolean };
const NOTHING_DONE: Done = { isScheduled: false, isReserved: false };

function Plan({ asked, onClose }: { asked: FreeDayAsked; onClose: () => void }) {
  const { idea, startISO, currency } = asked;
  const { profile, exercise, personalization } = useApp();
  const { top } = useSafeAreaInsets();
  // In a wide window the words stay in their column.
  const aside = useFrame().gutter - spacing.screenPad;
  const { background } = useColors();
  const { stage, plan, places, hint, isLocated, podcasts, books, load } = useFreeDayPlan(asked);
  // Kept when the plan is made again with places nearby: the day is in the agenda already.
  const [done, setDone] = useState(NOTHING_DONE);
  const { theme } = planQueryFor(idea);
  const hour = Math.floor((readClock(plan?.steps[0]?.time) ?? 600) / 60);
  const holiday = holidayFor(startISO, { country: profile?.country })?.name;
  const workout = workoutRowsFor(exercise[weekdayKey(startISO)]);
  const title = plan ? pick(plan.titleEs, plan.titleEn) : idea;

  return (
    <View style={[styles.page, { backgroundColor: background }]}>
      <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={styles.content}>
        <View style={styles.picture}>
          <Meadow theme={theme} hint={hint} hour={hour} arrivesAt={aside + FIRST_STOP} />
          <View style={[styles.title, { top: Math.max(top, 16) + 16, left: aside + spacing.xl }]}>
            <Words as="displayLarge" role="heading" lines={4}>
              {title}
            </Words>
            <Words as="bodyLarge">{facts(dateLabelFor(asked), holiday)}</Words>
            <Words as="bodyLarge">{weatherLineFor(hint, personalization.tempUnit)}</Words>
          </View>
        </View>
        <View style={{ marginHorizontal: aside }}>
          {stage === 'places' || stage === 'ai' ? (
            <View style={styles.loading}>
              <Thinking>{t(`freeDay.stage.${stage}`)}</Thinking>
            </View>
          ) : null}
          {stage === 'error' ? (
            <View style={styles.loading}>
              <Words>{t('freeDay.stage.error')}</Words>
              <PrimaryButton
                variant="secondary"
                title={t('freeDay.stage.again')}
                onPress={() => void load()}
              />
            </View>
          ) : null}
          {plan ? (
            <>
              <WaySteps steps={plan.steps} />
              {plan.summary ? <Words style={styles.summary}>{plan.summary}</Words> : null}
              {plan.checklist.length ? (
                <View style={styles.group}>
                  <Heading>{t('freeDay.plan.take')}</Heading>
                  <Words tone="secondary" style={styles.words}>
                    {`${plan.checklist.map(inLine).join(', ')}.`}
                  </Words>
                </View>
              ) : null}
              <Near places={places} theme={theme} hour={hour} />
              {isLocated ? null : (
                <Dashed onPress={() => void load(true)} label={t('freeDay.near.ask')} style={styles.ask}>
                  <Words as="h4">{t('freeDay.near.ask')}</Words>
                  <Words as="bodySmall" tone="secondary">
                    {t('freeDay.near.askWhy')}
                  </Words>
                </Dashed>
              )}
              {workout ? (
                <View style={styles.group}>
                  <Fold
                    title={t('freeDay.plan.workout')}
                    note={facts(workout.focus, workout.duration > 0 && `${workout.duration} min`)}
                    startsOpen={theme === 'active'}
                  >
                    <Aside title={t('miplan.training.warmup')} text={workout.warmup.join(', ')} />
                    <Facts items={workout.rows.map(({ name, scheme }) => ({ label: name, value: scheme }))} />
                    <Aside title={t('miplan.training.finisher')} text={workout.finisher} />
                  </Fold>
                </View>
              ) : null}
              {theme === 'food' ? (
                <Row
                  icon="restaurant-outline"
                  title={t('freeDay.plan.prep')}
                  onPress={() => {
                    onClose();
                    open('MealPrep');
                  }}
                />
              ) : null}
              <Media plan={plan} books={books} podcasts={podcasts} />
              <Share plan={plan} places={places} hint={hint} asked={asked} />
            </>
          ) : null}
        </View>
      </ScrollView>
      <View style={[styles.close, { top: Math.max(top, 16) + 10 }]}>
        <RoundButton icon="close" label={t('common.close')} onPress={onClose} />
      </View>
      {plan && stage === 'ready' ? (
        <Foot
          asked={asked}
          plan={plan}
          place={places[0]?.name ?? ''}
          currency={currency}
          done={done}
          onDone={(deed) => setDone((known) => ({ ...known, ...deed }))}
        />
      ) : null}
    </View>
  );
}

/** What follows the first thing of a list begins small, unless it is written in capitals. */
const inLine = (text: string, at: number) =>
  at > 0 && text.charAt(1) === text.charAt(1).toLowerCase()
    ? text.charAt(0).toLowerCase() + text.slice(1)
    : text;

/** What comes before or after the exercises. */
function Aside({ title, text }: { title: string; text: string }) {
  return text ? (
    <Words as="bodySmall" tone="secondary" style={styles.words}>
      <Strong>{`${title}: `}</Strong>
      {text}
    </Words>
  ) : null;
}

function Row({ icon, title, onPress }: { icon: string; title: string; onPress: () => void }) {
  const { ink } = useAccentColours();
  return (
    <ScalePressable haptic={8} dim={0.6} scaleTo={0.99} onPress={onPress} style={styles.row}>
      <Icon name={icon} size={22} color={ink} style={styles.sign} />
      <Words as="h4" color={ink}>
        {title}
      </Words>
    </ScalePressable>
  );
}

function Share({
  plan,
  asked,
  ...found
}: {
  plan: FreeDayPlan;
  asked: FreeDayAsked;
} & Pick<ReturnType<typeof useFreeDayPlan>, 'places' | 'hint'>) {
  const { once } = useOnce();
  const { tempUnit } = useApp().personalization;
  const share = async () => {
    const date = dateLabelFor(asked);
    const doc = printedFreeDay(plan, { ...found, tempUnit, date, currency: asked.currency });
    const done = await printHtml(buildDocHtml(doc), {
      fileName: t('freeDay.printed.fileName'),
      dialogTitle: t('freeDay.printed.dialog'),
    });
    if (!done.ok) showToast({ tone: 'error', message: t('freeDay.printed.failed') });
  };
  return <Row icon="document-text-outline" title={t('freeDay.plan.pdf')} onPress={() => once(share)} />;
}

/** What it costs, the money that can be set aside for it, and the way into the agenda. */
function Foot({
  asked,
  plan,
  place,
  currency,
  done: { isScheduled, isReserved },
  onDone,
}: {
  asked: FreeDayAsked;
  plan: FreeDayPlan;
  place: string;
  currency: string;
  done: Done;
  onDone: (deed: Partial<Done>) => void;
}) {
  const app = useApp();
  const { bottom } = useSafeAreaInsets();
  const { gutter } = useFrame();
  const { background, success, successInk } = useColors();
  const { ink } = useAccentColours();
  const { once } = useOnce();
  const nobodyReminds = useNobodyReminds();
  const { verdict, hasData } = affordabilityCheck({
    ...{ amount: plan.costMax, pocket: asked.pocket, goals: app.financeGoals },
  });

  const schedule = () => {
    scheduleFreeDay(app, plan, asked.startISO, place);
    onDone({ isScheduled: true });
    showToast({
      tone: 'success',
      title: t('freeDay.schedule.done'),
      message: nobodyReminds ? t('agenda.nobodyReminds') : dateLabelFor(asked),
    });
  };
  const reserve = () => {
    reserveForFreeDay(app, plan, asked.startISO);
    onDone({ isReserved: true });
  };

  return (
    <View
      style={[
        styles.foot,
        {
          backgroundColor: background,
          paddingBottom: Math.max(bottom, spacing.md) + 4,
          paddingHorizontal: gutter + spacing.cardPad,
        },
      ]}
    >
      <View style={styles.cost}>
        <Words tone="secondary" style={styles.grow}>
          {plan.costMax > 0 ? `${t('freeDay.cost.will')} ` : ''}
          <Strong>{costLabel(plan, currency)}</Strong>
        </Words>
        {plan.costMax > 0 ? (
          <ScalePressable
            haptic={10}
            dim={0.6}
            hitSlop={12}
            disabled={isReserved}
            onPress={() => once(reserve)}
          >
            <Words as="h4" color={isReserved ? successInk : ink}>
              {isReserved
                ? t('freeDay.cost.reserved')
                : t('freeDay.cost.reserve', { amount: fmtMoney(plan.costMax, currency) })}
            </Words>
          </ScalePressable>
        ) : null}
      </View>
      {hasData && plan.costMax > 0 && verdict !== 'yes' ? (
        <Words as="bodySmall" tone={verdict === 'no' ? 'danger' : 'warning'}>
          {t(`freeDay.cost.${verdict}`)}
        </Words>
      ) : null}
      <PrimaryButton
        size="lg"
        fullWidth
        tint={isScheduled ? success : AMBER}
        variant={isScheduled ? 'secondary' : 'primary'}
        disabled={isScheduled}
        leadingIcon={isScheduled ? 'checkmark-circle' : 'calendar-outline'}
        title={t(isScheduled ? 'freeDay.schedule.scheduled' : 'freeDay.schedule.cta')}
        onPress={() => once(schedule)}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  content: { paddingBottom: spacing.xl },
  picture: { height: MEADOW_HEIGHT },
  title: { position: 'absolute', width: 296, gap: 2 },
  loading: { gap: spacing.md, paddingHorizontal: spacing.xl, alignItems: 'flex-start' },
  group: { gap: spacing.xs, paddingHorizontal: spacing.screenPad },
  summary: { paddingHorizontal: spacing.xl, paddingBottom: spacing.md },
  words: { paddingHorizontal: spacing.cardPad },
  ask: { marginHorizontal: spacing.screenPad, marginTop: spacing.lg },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    minHeight: 52,
    paddingHorizontal: spacing.xl,
  },
  sign: { width: 24 },
  close: { position: 'absolute', right: spacing.screenPad },
  foot: { gap: spacing.sm, paddingTop: spacing.md },
  cost: { flexDirection: 'row', alignItems: 'baseline', gap: spacing.md },
  grow: { flex: 1 },
});
