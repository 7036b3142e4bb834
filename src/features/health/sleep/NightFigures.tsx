/*
 * Shows what is known about the user's sleep in two pieces: a row of large figures, and a fold
 * with the statistics of the month. Both receive finished stats and the scored night from their
 * caller, and drop whatever has too little data instead of showing a zero. The fold also reads the
 * app's records itself, for the best and worst night and for the link between sleep and energy.
 */
import { StyleSheet, View } from 'react-native';
import { round } from '#/core/read';
import { facts } from '#/core/text';
import { dayName } from '#/i18n/dayName';
import { figure, percentText } from '#/i18n/figure';
import { t, tx } from '#/i18n/t';
import { fmtHours, hoursFigure } from '#/rules/health/night';
import type { ScoredNight } from '#/rules/health/sleepScore';
import {
  bestWorstNight,
  lacksSleep,
  SLEEP_TIP_KEY,
  type SleepStats,
  sleepEnergyLink,
} from '#/rules/health/sleepStats';
import { useApp } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { Bar } from '#/ui/charts/Progress';
import { Facts, Fold } from '#/ui/surfaces/Fold';
import { BigNumber } from '#/ui/text/BigNumber';
import { Words } from '#/ui/text/Words';
import { useToday } from '#/ui/useToday';

/** Last night's score, the average, and the regularity. Unknown values are left out. */
export function NightFigures({
  stats,
  scored,
  watched,
}: {
  stats: SleepStats;
  scored: ScoredNight | null;
  /** The hours measured by the watch, if the user has entered others. The score is based on them. */
  watched: number | null;
}) {
  const today = useToday();
  // Names the day only if the score belongs to another day than today. It is falsy without a score
  // or when the score is today's.
  const scoreOf = scored && scored.dateISO !== today && dayName(scored.dateISO, today);
  // Each entry is either a figure or something falsy, which the filter at the end removes. The
  // name of the score is chosen in order: an older night gets its date even if the watch has
  // hours, then come the watch's hours, then the plain name. Regularity needs at least 3 nights in
  // count30.
  const figures = [
    scored && {
      value: figure(scored.score, 0),
      unit: t('sleep.figures.of'),
      name: scoreOf
        ? t('sleep.figures.scoreOf', { date: scoreOf })
        : watched
          ? t('sleep.figures.scoreWatch', { hours: fmtHours(watched) })
          : t('sleep.figures.score'),
    },
    stats.usualH > 0 && {
      value: hoursFigure(stats.usualH),
      unit: t('sleep.modal.hoursUnit'),
      name: t('sleep.figures.average'),
    },
    stats.count30 >= 3 && {
      value: figure(stats.consistency, 0),
      unit: '%',
      name: t('sleep.figures.rhythm'),
    },
  ].filter((one) => !!one);
  // The names are the keys, so each figure needs a different one.
  return (
    <View style={styles.figures}>
      {figures.map(({ value, unit, name }) => (
        <View key={name} accessible style={styles.figure}>
          <BigNumber size="numericLarge" unit={unit}>
            {value}
          </BigNumber>
          <Words as="caption" tone="secondary">
            {name}
          </Words>
        </View>
      ))}
    </View>
  );
}

/** Statistics of the last month. */
export function MonthOfNights({
  stats,
  scored,
  isFelt,
}: {
  stats: SleepStats;
  scored: ScoredNight | null;
  /** Last night was another one for its sleeper than the score says, so it isn't praised. */
  isFelt: boolean;
}) {
  const { healthDaily, sleep, mood } = useApp();
  const today = useToday();
  // Best and worst are only listed when available is set, so both rows appear or neither does.
  const { available, best, worst } = bestWorstNight({ healthDaily, sleep });
  const link = sleepEnergyLink({ healthDaily, sleep, mood });
  // An absent night gives an empty text, so the rows can be built without further checks.
  const told = (night: typeof best) =>
    night ? facts(t('sleep.hours', { hours: night.hours }), dayName(night.dateISO, today)) : '';
  // Only the average is unconditional. The label of the score and the tip both disappear when
  // isFelt is set. The tip also gives way when the stats are "solid" but sleep is lacking, as the
  // two would contradict each other. The bar takes a share from 0 to 1, so a consistency of 82
  // becomes 0.82.
  return (
    <Fold title={t('sleep.month')}>
      <Facts
        items={[
          { label: t('sleep.stats.average30'), value: t('sleep.hours', { hours: stats.avg30h }) },
          ...(available
            ? [
                { label: t('sleep.stats.best'), value: told(best) },
                { label: t('sleep.stats.worst'), value: told(worst) },
              ]
            : []),
          ...(scored && !isFelt
            ? [{ label: t('sleep.figures.score'), value: tx(`sleep.score.${scored.label}`) }]
            : []),
        ]}
      />
      <View style={styles.words}>
        {stats.count30 >= 3 ? (
          <View style={styles.rhythm}>
            <Words tone="secondary">{`${t('sleep.figures.rhythm')}: ${percentText(round(stats.consistency))}`}</Words>
            <Bar share={stats.consistency / 100} />
          </View>
        ) : null}
        {scored && !isFelt && !(stats.label === 'solid' && lacksSleep(stats)) ? (
          <Words>{t(`sleep.stats.${SLEEP_TIP_KEY[stats.label]}`)}</Words>
        ) : null}
        {link.available ? (
          <Words>{t(link.dir === 'up' ? 'sleep.stats.energyUp' : 'sleep.stats.energyDown')}</Words>
        ) : null}
        {scored?.hasStages ? (
          <Words tone="secondary">
            {t(scored.personalBands ? 'sleep.bands.own' : 'sleep.bands.reference')}
          </Words>
        ) : null}
      </View>
    </Fold>
  );
}

/**
 * The figures share the width and wrap to a new row when long names or large text need it.
 */
const styles = StyleSheet.create({
  figures: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.md, paddingHorizontal: spacing.cardPad },
  figure: { flexGrow: 1 },
  words: { gap: spacing.sm, paddingHorizontal: spacing.cardPad },
  rhythm: { gap: 6 },
});
