import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { type DayKey, dayKey, daysBetween, parseDay } from '#/core/days';
import { capitalise } from '#/core/text';
import { MODULES, moduleByLog } from '#/data/modules';
import type { RouteName } from '#/data/routes';
import { figure } from '#/i18n/figure';
import { isEN } from '#/i18n/language';
import { listed } from '#/i18n/listed';
import { fmtWhole, inWhole, moneyForOthers } from '#/i18n/money';
import { rangeWords } from '#/i18n/rangeWords';
import { t } from '#/i18n/t';
import { writeDate } from '#/i18n/time';
import { shareText } from '#/platform/shareText';
import { isLowForLong } from '#/rules/mood/day';
import { areaName, daysDone, eventDay, thingsDone } from '#/rules/today/feed';
import {
  type LifeRecap,
  lifeRecap,
  RECAP_PERIODS,
  type RecapExtras,
  type RecapPeriod,
  recapColumns,
  recapExtras,
} from '#/rules/today/recap';
import { dailyCoach } from '#/services/coach/dailyCoach';
import { navigate } from '#/services/navigation';
import { showToast } from '#/services/toast';
import { useApp, useLoaded } from '#/state/app';
import { useStored } from '#/storage/stored';
import { SECTION_ACCENTS } from '#/theme/accents';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { Bar } from '#/ui/charts/Progress';
import { Segments } from '#/ui/choices/Segments';
import { LowForLong } from '#/ui/health/HelpLines';
import { MoodFace } from '#/ui/people/MoodFace';
import { InColumn, Screen } from '#/ui/screen/Screen';
import { EmptyState } from '#/ui/surfaces/EmptyState';
import { Hill } from '#/ui/surfaces/Hill';
import { BigNumber } from '#/ui/text/BigNumber';
import { Heading } from '#/ui/text/Heading';
import { Icon } from '#/ui/text/Icon';
import { Strong, Words } from '#/ui/text/Words';
import { useTheme } from '#/ui/theme';
import { useToday } from '#/ui/useToday';
import { SunNames, Suns } from './Suns';

/** How much lower the horizon is than on other screens, to leave room for the suns. */
const SKY = 270;

const PLACE_OF: Record<keyof RecapExtras, RouteName> = {
  water: 'Water',
  workouts: 'Exercise',
  fasts: 'Fasting',
  spend: 'Budget',
};

const accentOf = (section: keyof typeof SECTION_ACCENTS) => SECTION_ACCENTS[section].light;

/** "jueves 7" for a week, otherwise "jueves 7 de mayo". In English the month is always included: "Thursday, May 7". */
function dayInWords(day: DayKey, period: RecapPeriod): string {
  const month = period === 'week' && !isEN() ? undefined : 'long';
  const written = writeDate(parseDay(day) ?? new Date(), { weekday: 'long', day: 'numeric', month });
  return isEN() ? written : written.replace(',', '');
}

/** The large number: all activities, or the active days if the log doesn't cover the whole period. */
const headline = ({ isWhole, totalActions, activeDays }: LifeRecap) =>
  isWhole
    ? { count: totalActions, unit: t('recap.done', { count: totalActions }) }
    : { count: activeDays, unit: t('recap.days', { count: activeDays }) };

function useRecap(period: RecapPeriod) {
  const { activityLog, doneDays: kept, doneThisWeek, body, habits, meds, mood, profile } = useApp();
  const { water, workoutLog, exercise, budget, fasting, limits } = useApp();
  const { journal } = useStored(dailyCoach);
  const today = useToday();
  return useMemo(() => {
    const window = lifeRecap({ done: [], activityLog, mood: [] }, { today, period });
    const reflectionsCount = journal.filter(
      ({ kind, ts }) => kind === 'reflection' && dayKey(ts) >= window.from,
    ).length;
    const { fasts, ...others } = recapExtras({ water, workoutLog, exercise, budget, fasting }, window);
    // Fasts are nothing to be proud of for who must not.
    const extras = {
      ...others,
      ...(!limits.mustNotFast && { fasts }),
      // Nor is much water for who may drink little.
      ...(limits.mustNotDrinkMuch && { water: 0 }),
    };
    const done = thingsDone(
      { activityLog, body, fasting, habits, meds, mood, profile, water },
      daysBetween(window.countedFrom, today) + 1,
      today,
    );
    const doneDays = daysDone(kept, doneThisWeek, today);
    const recap = lifeRecap(
      { done, activityLog, doneDays, habits, mood, extras, reflectionsCount },
      { today, period },
    );
    const days = recap.isWhole ? done.map(eventDay) : doneDays;
    const unpraised = [limits.mustNotFast && 'fasting', limits.mustNotDrinkMuch && 'water'];
    return {
      recap: {
        ...recap,
        topModules: recap.topModules.filter(({ module }) => !unpraised.includes(module)),
      },
      columns: recapColumns(days, period, today),
      currency: budget.currency,
    };
  }, [
    activityLog,
    kept,
    doneThisWeek,
    body,
    habits,
    meds,
    mood,
    profile,
    water,
    workoutLog,
    exercise,
    budget,
    fasting,
    limits,
    journal,
    period,
    today,
  ]);
}

/** The numbers as parts of a sentence, in their order: "bebiste **41 vasos** de agua". */
function clauses(
  { extras }: LifeRecap,
  write: (amount: number) => string,
): { key: keyof RecapExtras; text: string }[] {
  const { water = 0, workouts = 0, fasts = 0, spend = 0 } = extras;
  return [
    ...(water ? [{ key: 'water' as const, text: t('recap.water', { count: water }) }] : []),
    ...(workouts ? [{ key: 'workouts' as const, text: t('recap.workouts', { count: workouts }) }] : []),
    ...(fasts ? [{ key: 'fasts' as const, text: t('recap.fasts', { count: fasts }) }] : []),
    ...(spend ? [{ key: 'spend' as const, text: t('recap.spend', { amount: write(spend) }) }] : []),
  ];
}

/** A number in the colour of its area, kept on one line with its unit. */
function Figure({ place, children }: { place: RouteName; children: string }) {
  const { ink } = useAccentColours(accentOf(MODULES[place].section));
  return <Strong color={ink}>{children.replaceAll(' ', '\u00A0')}</Strong>;
}

function Sentence({ parts }: { parts: ReturnType<typeof clauses> }) {
  const { typography } = useTheme();
  if (!parts.length) return null;
  const whole = `${capitalise(listed(parts.map(({ text }) => text)))}.`;
  const pieces = whole.split('**');
  return (
    <InColumn>
      <Words
        as="displayMedium"
        tone="secondary"
        style={[styles.sentence, { fontFamily: typography.caption.fontFamily }]}
      >
        {pieces.map((piece, at) =>
          at % 2 ? (
            <Figure key={at} place={PLACE_OF[parts[(at - 1) / 2]!.key]}>
              {piece}
            </Figure>
          ) : (
            piece
          ),
        )}
      </Words>
    </InColumn>
  );
}

function TopModule({ module, count, most }: { module: string; count: number; most: number }) {
  const place = moduleByLog(module);
  const { accent, ink } = useAccentColours(accentOf(place?.section ?? 'inicio'));
  return (
    <View style={styles.module} accessible role="img" aria-label={`${areaName(module)}: ${figure(count, 0)}`}>
      <Icon name={place?.icon ?? 'ellipse'} size={20} color={ink} style={styles.sign} />
      <View style={styles.bar}>
        <View style={styles.names}>
          <Words as="h4">{areaName(module)}</Words>
          <Words as="numeric">{figure(count, 0)}</Words>
        </View>
        <Bar share={Math.max(0.12, count / most)} color={accent} />
      </View>
    </View>
  );
}

function Feeling({ moodAvg, moodTrend, moodCheckins, reflections }: LifeRecap) {
  const { mood } = useApp();
  const isLow = isLowForLong(mood, useToday());
  if (!moodAvg) return null;
  const trend = isLow && moodTrend === 'flat' ? null : moodTrend;
  const notes = t('recap.checkins', { count: moodCheckins });
  const others = reflections ? t('recap.reflections', { count: reflections }) : '';
  return (
    <>
      <Heading>{t('recap.mood')}</Heading>
      <LowForLong />
      <InColumn>
        <View style={styles.feeling}>
          <MoodFace score={moodAvg} size={52} />
          <View style={styles.bar}>
            <Words as="bodySmall" tone="secondary">
              <Words as="numericLarge">{figure(moodAvg, 1)}</Words>
              {` ${t(trend ? `recap.${trend}` : 'recap.ofFive')}`}
            </Words>
            <Words as="bodySmall" tone="secondary">
              {others ? listed([notes, others]) : notes}
            </Words>
          </View>
        </View>
      </InColumn>
    </>
  );
}

/** A review of the last week, month or year. */
export function RecapScreen() {
  const [period, setPeriod] = useState<RecapPeriod>('week');
  const { recap, columns, currency } = useRecap(period);
  const { doneDays } = useApp();
  const isRead = useLoaded(
    'activityLog',
    'doneDays',
    'body',
    'habits',
    'meds',
    'mood',
    'water',
    'workoutLog',
    'exercise',
    'budget',
    'fasting',
  );
  const { ok, isWhole, busiestDay, streak, topModules } = recap;
  const { count: total, unit } = headline(recap);
  const parts = clauses(recap, (amount) => fmtWhole(amount, currency));
  const best = [
    busiestDay && isWhole ? t('recap.best', { day: dayInWords(busiestDay, period) }) : '',
    streak ? t('recap.streak', { count: streak }) : '',
  ].filter(Boolean);

  async function share() {
    const told = clauses(recap, (amount) => moneyForOthers(inWhole(amount), currency));
    const figures = told.length
      ? [`${capitalise(listed(told.map(({ text }) => text)))}.`.replaceAll('**', '')]
      : [];
    const text = [`${t('recap.title')}: ${figure(total, 0)} ${unit}.`, ...best, ...figures].join(' ');
    if ((await shareText(text)) === 'copied') showToast(t('recap.shared'));
  }

  return (
    <Screen title={t('recap.title')} subtitle={rangeWords(columns[0]!.from, dayKey())} sun="glow" lower={SKY}>
      <Segments
        value={period}
        onChange={setPeriod}
        segments={RECAP_PERIODS.map((key) => ({ key, label: t(`recap.period.${key}`) }))}
      />
      {isRead && ok ? (
        <>
          <View>
            <Suns columns={columns} period={period} />
            <Hill>
              <SunNames columns={columns} period={period} />
              <BigNumber unit={unit}>{total}</BigNumber>
              {best.length > 0 && <Words as="body">{best.join(' ')}</Words>}
              <PrimaryButton
                tone="white"
                style={styles.share}
                leadingIcon="share-outline"
                title={t('recap.share')}
                onPress={share}
              />
            </Hill>
          </View>
          <Sentence parts={parts} />
          {topModules.length > 0 && (
            <>
              <Heading>{t(isWhole ? 'recap.most' : 'recap.mostLately')}</Heading>
              <InColumn>
                {topModules.map(({ module, count }) => (
                  <TopModule key={module} module={module} count={count} most={topModules[0]!.count} />
                ))}
              </InColumn>
            </>
          )}
          <Feeling {...recap} />
        </>
      ) : (
        isRead && (
          <EmptyState
            icon="stats-chart"
            title={t(doneDays.length ? 'recap.pausedTitle' : 'recap.emptyTitle')}
            description={t(doneDays.length ? 'activity.pausedBody' : 'recap.emptyBody')}
            action={{ label: t('activity.firstGlass'), onPress: () => navigate('Water') }}
          />
        )
      )}
    </Screen>
  );
}

const styles = StyleSheet.create({
  sentence: { fontSize: 23, lineHeight: 33 },
  share: { alignSelf: 'flex-start' },
  module: { flexDirection: 'row', alignItems: 'center', gap: spacing.md, paddingVertical: 7 },
  sign: { width: 24, textAlign: 'center' },
  bar: { flex: 1, gap: 4 },
  names: { flexDirection: 'row', justifyContent: 'space-between', alignItems: 'baseline' },
  feeling: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
});
