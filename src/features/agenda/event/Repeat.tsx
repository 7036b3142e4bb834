import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { addDays, dayKey, parseDay } from '#/core/days';
import { t, weekdays } from '#/i18n/t';
import { longDate } from '#/i18n/time';
import type { Frequency, RecurrenceRule } from '#/rules/agenda/record';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { PillChoice } from '#/ui/choices/PillChoice';
import { DateDialog } from '#/ui/fields/DateDialog';
import { Stepper } from '#/ui/fields/Stepper';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';

const FREQUENCIES: readonly Frequency[] = ['daily', 'weekly', 'monthly', 'yearly'];
const MOST_INTERVAL = 60;
const MOST_TIMES = 365;
const FIRST_TIMES = 10;
const FIRST_DAYS = 30;

export const everyText = ({ freq, interval }: Pick<RecurrenceRule, 'freq' | 'interval'>): string =>
  t(`agenda.recur.every.${freq}`, { count: interval });

/** A rule that goes on as often as before: the days of the week belong to weeks only. */
function withFrequency(rule: RecurrenceRule | null, freq: Frequency): RecurrenceRule {
  const { byweekday, ...rest } = rule ?? { interval: 1 };
  return {
    ...rest,
    interval: rest.interval ?? 1,
    freq,
    ...(freq === 'weekly' && byweekday && { byweekday }),
  };
}

function withWeekday(rule: RecurrenceRule, weekday: number): RecurrenceRule {
  const { byweekday = [], ...rest } = rule;
  const days = byweekday.includes(weekday)
    ? byweekday.filter((day) => day !== weekday)
    : [...byweekday, weekday].sort((a, b) => a - b);
  return { ...rest, ...(days.length > 0 && { byweekday: days }) };
}

type End = 'never' | 'date' | 'times';
const endOf = ({ until, count }: RecurrenceRule): End => (until ? 'date' : count ? 'times' : 'never');

function withEnd(rule: RecurrenceRule, end: End): RecurrenceRule {
  const { until, count, ...rest } = rule;
  if (end === 'date') return { ...rest, until: until ?? `${addDays(dayKey(), FIRST_DAYS)}T23:59` };
  return end === 'times' ? { ...rest, count: count ?? FIRST_TIMES } : rest;
}

/** How an event repeats. `weekday` is that of its day, which a weekly one has without being told. */
export function Repeat({
  rule,
  weekday,
  onChange,
}: {
  rule: RecurrenceRule | null;
  weekday: number | null;
  onChange: (rule: RecurrenceRule | null) => void;
}) {
  const { ink } = useAccentColours();
  const [asksDate, setAsksDate] = useState(false);
  const end = rule && endOf(rule);
  return (
    <View style={styles.repeat}>
      <View style={styles.line}>
        <Icon name="repeat" size={20} color={ink} style={styles.icon} />
        <Words as="h4" style={styles.grow}>
          {rule ? everyText(rule) : t('agenda.recur.label')}
        </Words>
        {rule ? (
          <Stepper
            value={rule.interval}
            least={1}
            most={MOST_INTERVAL}
            label={t('agenda.recur.interval')}
            onChange={(interval) => onChange({ ...rule, interval })}
          />
        ) : null}
      </View>
      <PillChoice
        label={t('agenda.recur.label')}
        value={rule?.freq ?? 'none'}
        options={[
          { key: 'none' as const, label: t('agenda.recur.none') },
          ...FREQUENCIES.map((key) => ({ key, label: t(`agenda.recur.unit.${key}`) })),
        ]}
        onChange={(key) => onChange(key === 'none' ? null : withFrequency(rule, key))}
      />
      {rule?.freq === 'weekly' ? (
        <PillChoice
          spread
          label={t('agenda.recur.onDays')}
          value={rule.byweekday ?? (weekday === null ? [] : [weekday])}
          options={[1, 2, 3, 4, 5, 6, 0].map((key) => ({
            key,
            label: weekdays('narrow')[key]!,
            spoken: weekdays('long')[key]!,
          }))}
          onChange={(key) =>
            onChange(
              withWeekday(rule.byweekday || weekday === null ? rule : { ...rule, byweekday: [weekday] }, key),
            )
          }
        />
      ) : null}
      {rule?.freq === 'yearly' ? (
        <Words as="bodySmall" tone="secondary">
          {t('agenda.recur.birthdayHint')}
        </Words>
      ) : null}
      {rule ? (
        <>
          <View style={styles.line}>
            <Icon name="flag-outline" size={20} color={ink} style={styles.icon} />
            <Words as="h4" style={styles.grow}>
              {t('agenda.recur.ends')}
            </Words>
            {end === 'date' ? (
              <ScalePressable haptic={8} dim={0.6} onPress={() => setAsksDate(true)}>
                <Words as="h4" color={ink}>
                  {longDate(parseDay(rule.until!.slice(0, 10))!)}
                </Words>
              </ScalePressable>
            ) : null}
            {end === 'times' ? (
              <Stepper
                value={rule.count!}
                least={1}
                most={MOST_TIMES}
                label={t('agenda.recur.count')}
                text={t('agenda.recur.times', { count: rule.count })}
                onChange={(count) => onChange({ ...rule, count })}
              />
            ) : null}
          </View>
          <PillChoice
            label={t('agenda.recur.ends')}
            value={end}
            options={(['never', 'date', 'times'] as const).map((key) => ({
              key,
              label: t(`agenda.recur.end.${key}`),
              spoken: t(`agenda.recur.endSpoken.${key}`),
            }))}
            onChange={(key) => key && onChange(withEnd(rule, key))}
          />
          <DateDialog
            open={asksDate ? 'date' : null}
            value={parseDay(rule.until?.slice(0, 10)) ?? new Date()}
            onDone={(picked) => {
              setAsksDate(false);
              if (picked) onChange({ ...rule, until: `${dayKey(picked)}T23:59` });
            }}
          />
        </>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  repeat: { gap: spacing.sm, paddingVertical: spacing.xs },
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.md, minHeight: 46 },
  icon: { width: 24 },
  grow: { flex: 1 },
});
