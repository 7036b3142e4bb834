import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { addMonths, type DayKey, firstOfMonth } from '#/core/days';
import { pick } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { shortDay } from '#/i18n/time';
import { type CalendarMark, calendarOf } from '#/rules/health/cycleCalendar';
import { type CycleToday, shownAhead } from '#/rules/health/cycleToday';
import { useApp } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { type DayMark, Legend, MonthMarks } from '#/ui/charts/MonthMarks';
import { Facts } from '#/ui/surfaces/Fold';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useToday } from '#/ui/useToday';
import { useCycleColour } from './colour';

/** Predictions beyond two months would be too uncertain. */
const MONTHS_AHEAD = 2;

/** "21 – 25 abr" or "Apr 21 – 25", with both months if they differ. */
export function shortRange(from: DayKey, to: DayKey | null | undefined): string {
  if (!to || to === from) return shortDay(from);
  if (from.slice(0, 7) !== to.slice(0, 7)) return `${shortDay(from)} – ${shortDay(to)}`;
  const [first, last] = [from, to].map((day) => String(Number(day.slice(8))));
  return pick(`${first} – ${shortDay(to)}`, `${shortDay(from)} – ${last}`);
}

/** A calendar of this month and the next two. Logged days are solid, predicted ones dashed. */
export function Months({ now }: { now: CycleToday }) {
  const { cycle } = useApp();
  const prediction = useMemo(() => shownAhead(now), [now]);
  const colors = useColors();
  const own = useCycleColour();
  const today = useToday();
  const [ahead, setAhead] = useState(0);
  const markOf = useMemo(() => calendarOf(cycle, now), [cycle, now]);
  const first = firstOfMonth(today);
  const month = addMonths(first, ahead);
  const looks = {
    menstrual: { look: 'full', color: colors.danger, label: t('cycle.calendar.period') },
    likely: { look: 'dashed', color: colors.danger, label: t('cycle.calendar.likely') },
    fertile: { look: 'soft', color: colors.success, label: t('cycle.calendar.fertile') },
    ovulation: { look: 'full', color: colors.success, label: t('cycle.calendar.ovulation') },
    pms: { look: 'soft', color: own, label: t('cycle.calendar.pms') },
  } satisfies Record<string, DayMark>;
  const lookOf = (mark: CalendarMark | null) =>
    mark && looks[mark.phase === 'menstrual' && mark.projected ? 'likely' : mark.phase];
  const { nextPeriodISO, nextPeriodRangeStartISO, nextPeriodRangeEndISO, confidence } = prediction;
  const { fertileStartISO, fertileEndISO, ovulationISO } = prediction;
  // Only what can be in the calendar: in a pregnancy, or when a period is very late, nothing is foreseen.
  const legend = [
    looks.menstrual,
    ...(nextPeriodISO ? [looks.likely] : []),
    ...(fertileStartISO ? [looks.fertile, looks.ovulation] : []),
    ...(nextPeriodISO ? [looks.pms] : []),
  ];
  return (
    <View style={styles.calendar}>
      <MonthMarks
        month={month}
        onMonth={(next) => setAhead(next > month ? ahead + 1 : ahead - 1)}
        earliest={first}
        latest={addMonths(first, MONTHS_AHEAD)}
        markOf={(day) => lookOf(markOf(day))}
      />
      <Legend items={legend} />
      {nextPeriodISO && (
        <Facts
          items={[
            {
              label: t('cycle.calendar.next'),
              value: shortRange(nextPeriodRangeStartISO ?? nextPeriodISO, nextPeriodRangeEndISO),
            },
            ...(fertileStartISO
              ? [
                  {
                    label: t('cycle.calendar.fertileDays'),
                    value: shortRange(fertileStartISO, fertileEndISO),
                  },
                  { label: t('cycle.calendar.ovulation'), value: shortDay(ovulationISO) },
                ]
              : []),
            { label: t('cycle.calendar.confidence'), value: t(`cycle.calendar.${confidence ?? 'low'}`) },
          ]}
        />
      )}
      <Words as="bodySmall" tone="secondary" style={styles.note}>
        {t('cycle.calendar.note')}
      </Words>
    </View>
  );
}

const styles = StyleSheet.create({
  calendar: { gap: spacing.md },
  note: { paddingHorizontal: spacing.cardPad },
});
