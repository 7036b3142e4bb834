import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { lastDays, mondayOf, parseDay, weekdayIndex } from '#/core/days';
import { figure } from '#/i18n/figure';
import { t, weekdays } from '#/i18n/t';
import { glassesOn, goalDays, sumGlasses } from '#/rules/food/water';
import { computeStreak, formatStreak } from '#/rules/habits/streak';
import { radius, spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { Streak } from '#/ui/charts/Streak';
import { Inset, Panel } from '#/ui/surfaces/Panel';
import { Heading } from '#/ui/text/Heading';
import { Words } from '#/ui/text/Words';
import type { useWater } from './useWater';

const TRACK = 96;
const WEEK = [0, 1, 2, 3, 4, 5, 6];

function Days({ water, today, goal }: Pick<ReturnType<typeof useWater>, 'water' | 'today' | 'goal'>) {
  const { accent, track } = useAccentColours();
  const days = lastDays(today, 7);
  const highest = Math.max(goal || 1, ...days.map((day) => glassesOn(water, day)));
  return (
    <View style={styles.days}>
      {days.map((day) => {
        const glasses = glassesOn(water, day);
        const weekday = parseDay(day)!.getDay();
        return (
          <View
            key={day}
            style={styles.day}
            accessible
            role="img"
            aria-label={`${weekdays('long')[weekday]}: ${t('water.glasses', { count: glasses })}`}
          >
            <Words as="caption" tone={day === today ? undefined : 'secondary'}>
              {glasses}
            </Words>
            <View style={[styles.track, { backgroundColor: track }]}>
              <View style={[styles.full, { backgroundColor: accent, height: (glasses / highest) * TRACK }]} />
            </View>
            <Words as={day === today ? 'h4' : 'caption'} tone={day === today ? undefined : 'secondary'}>
              {weekdays('narrow')[weekday]}
            </Words>
          </View>
        );
      })}
    </View>
  );
}

/** The last seven days, the current streak and the total. */
export function WaterWeek({ water, today, goal }: Parameters<typeof Days>[0]) {
  const reached = useMemo(() => goalDays(water), [water]);
  const total = useMemo(() => sumGlasses(water), [water]);
  const { current } = computeStreak(reached);
  const monday = mondayOf(today);
  const thisWeek = reached.filter((day) => day >= monday && day <= today).map(weekdayIndex);
  return (
    <>
      <Heading note={total ? t('water.everSince', { count: total, glasses: figure(total, 0) }) : undefined}>
        {t('water.week')}
      </Heading>
      <Panel>
        <Inset>
          {total ? (
            <Days water={water} today={today} goal={goal} />
          ) : (
            <Words tone="secondary">{t('water.empty')}</Words>
          )}
        </Inset>
        {total && goal ? (
          <Inset style={styles.streak}>
            <Streak week={WEEK.map((day) => thisWeek.includes(day))} today={weekdayIndex(today)}>
              {current ? t('water.streak', { days: formatStreak(current) }) : t('water.noStreak')}
            </Streak>
          </Inset>
        ) : null}
      </Panel>
    </>
  );
}

const styles = StyleSheet.create({
  days: { flexDirection: 'row', justifyContent: 'space-between' },
  day: { alignItems: 'center', gap: 6, flex: 1 },
  track: {
    width: 18,
    height: TRACK,
    borderRadius: radius.full,
    overflow: 'hidden',
    justifyContent: 'flex-end',
  },
  full: { borderRadius: radius.full },
  streak: { paddingVertical: spacing.md },
});
