import { useMemo } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { readClock, weekdayKey } from '#/core/days';
import { facts } from '#/core/text';
import { pick } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { holidayFor } from '#/rules/agenda/holidays';
import type { FreeDayPlan, SpendTier } from '#/rules/freeday/plan';
import { planQueryFor } from '#/rules/freeday/theme';
import { workoutRowsFor } from '#/rules/freeday/workout';
import { buildDocHtml } from '#/rules/records/printed';
import { getCoordsDetailed } from '#/services/location';
import { open } from '#/services/navigation';
import { printHtml } from '#/services/print';
import { showToast } from '#/services/toast';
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
import { Sources } from '#/ui/text/Sources';
import { Strong, Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useKept } from '#/ui/useKept';
import { AMBER } from '../looks';
import { useMoneyToday } from '../useFreeIdeas';
import { Media, Near } from './Around';
import { dateLabelFor, Foot } from './Foot';
import { FIRST_STOP, MEADOW_HEIGHT, Meadow } from './Meadow';
import { printedFreeDay, weatherLineFor } from './printed';
import { WaySteps } from './Steps';
import { type FreeDayAsked, useFreeDayPlan } from './useFreeDayPlan';

type Props = {
  idea: string | null;
  startISO: string;
  days: number;
  tier: SpendTier | null;
  onClose: () => void;
};

/** A plan for an idea on the next free day: its steps, its cost, and places nearby. */
export function FreeDayPlanSheet({ idea, startISO, days, tier, onClose }: Props) {
  const pocket = useMoneyToday();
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

function Plan({ asked, onClose }: { asked: FreeDayAsked; onClose: () => void }) {
  const { idea, startISO } = asked;
  const { profile, exerciseToTell, personalization } = useApp();
  const { top } = useSafeAreaInsets();
  // In a wide window, text stays in the middle column.
  const aside = useFrame().gutter - spacing.screenPad;
  const { background } = useColors();
  const { stage, plan, places, hint, sources, isLocated, podcasts, books, load } = useFreeDayPlan(asked);
  const { once } = useOnce();
  /** Makes the plan again with places nearby, after the user has allowed the location. */
  const lookNearby = async () => {
    const { coords, reason } = await getCoordsDetailed();
    if (coords) void load();
    else if (reason !== 'denied') showToast({ tone: 'warn', message: t('freeDay.near.lost') });
  };
  const { theme } = planQueryFor(idea);
  const hour = Math.floor((readClock(plan?.steps[0]?.time) ?? 600) / 60);
  const holiday = holidayFor(startISO, { country: profile?.country })?.name;
  const workout = workoutRowsFor(exerciseToTell[weekdayKey(startISO)], profile?.units);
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
              <Sources of={sources} />
              {isLocated ? null : (
                <Dashed onPress={() => once(lookNearby)} label={t('freeDay.near.ask')} style={styles.ask}>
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
      {plan && stage === 'ready' ? <Foot asked={asked} plan={plan} place={plan.placeNames[0] ?? ''} /> : null}
    </View>
  );
}

/** Items after the first begin with a small letter, except for words in capitals ("DNI"). */
const inLine = (text: string, at: number) =>
  at > 0 && text.charAt(1) === text.charAt(1).toLowerCase()
    ? text.charAt(0).toLowerCase() + text.slice(1)
    : text;

/** The warm-up before the exercises, or the stretching after them. */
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
});
