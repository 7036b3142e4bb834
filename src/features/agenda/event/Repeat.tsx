import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { addDays, dayKey, parseDay } from '#/core/days';
import { clamp } from '#/core/read';
import { t, weekdays } from '#/i18n/t';
import { longDate } from '#/i18n/time';
import type { Frequency, RecurrenceRule } from '#/rules/agenda/record';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { RoundButton } from '#/ui/buttons/RoundButton';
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

const everyText = ({ freq, interval }: Pick<RecurrenceRule, 'freq' | 'interval'>): string =>
  t(`agenda.recur.every.${freq}`, { count: interval });

/** The rule with another frequency. The interval stays; weekdays only make sense for a weekly event. */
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

/** The repetition of an event. `weekday` is the weekday of its date, which is always part of a weekly repetition. */
export function Repeat({
  rule,
  weekday,
  onChange,
}: {
  rule: RecurrenceRule | null;
  weekday: number | null;
  onChange: (rule: RecurrenceRule | null) => void;
}) {
  const [isChoosing, setChoosing] = useState(!rule);
  const choose = (freq: Frequency | 'none') => {
    setChoosing(freq === 'none');
    onChange(freq === 'none' ? null : withFrequency(rule, freq));
  };
  const step = (by: number) =>
    rule && onChange({ ...rule, interval: clamp(rule.interval + by, 1, MOST_INTERVAL) });
  return (
    <View style={styles.repeat}>
      <Line
        icon="repeat"
        title={rule ? everyText(rule) : t('agenda.recur.label')}
        onPress={() => setChoosing(!isChoosing)}
      >
        {rule ? (
          <>
            <RoundButton icon="remove" label={t('agenda.recur.less')} onPress={() => step(-1)} />
            <RoundButton icon="add" label={t('agenda.recur.more')} onPress={() => step(1)} />
          </>
        ) : null}
      </Line>
      {isChoosing || !rule ? (
        <PillChoice
          label={t('agenda.recur.label')}
          value={rule?.freq ?? 'none'}
          options={[
            { key: 'none' as const, label: t('agenda.recur.none') },
            ...FREQUENCIES.map((key) => ({ key, label: t(`agenda.recur.unit.${key}`) })),
          ]}
          onChange={choose}
        />
      ) : null}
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
      {rule ? <Ending rule={rule} onChange={onChange} /> : null}
    </View>
  );
}

function endInWords({ until, count }: RecurrenceRule): string {
  if (until) return t('agenda.recur.until', { day: longDate(parseDay(until.slice(0, 10))!) });
  return count ? t('agenda.recur.after', { count }) : t('agenda.recur.end.never');
}

/** When the repetition ends, as a row that opens the options. */
function Ending({ rule, onChange }: { rule: RecurrenceRule; onChange: (rule: RecurrenceRule) => void }) {
  const { ink } = useAccentColours();
  const [isChoosing, setChoosing] = useState(false);
  const [asksDate, setAsksDate] = useState(false);
  const end = endOf(rule);
  return (
    <>
      <Line icon="flag-outline" title={t('agenda.recur.ends')} onPress={() => setChoosing(!isChoosing)}>
        <Words tone="secondary">{endInWords(rule)}</Words>
      </Line>
      {isChoosing ? (
        <>
          <PillChoice
            label={t('agenda.recur.ends')}
            value={end}
            options={(['never', 'date', 'times'] as const).map((key) => ({
              key,
              label: t(`agenda.recur.end.${key}`),
              spoken: t(`agenda.recur.endSpoken.${key}`),
            }))}
            onChange={(key) => onChange(withEnd(rule, key))}
          />
          {end === 'date' ? (
            <ScalePressable haptic={8} dim={0.6} onPress={() => setAsksDate(true)} style={styles.date}>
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
        </>
      ) : null}
      <DateDialog
        open={asksDate ? 'date' : null}
        value={parseDay(rule.until?.slice(0, 10)) ?? new Date()}
        onDone={(picked) => {
          setAsksDate(false);
          if (picked) onChange({ ...rule, until: `${dayKey(picked)}T23:59` });
        }}
      />
    </>
  );
}

function Line({
  icon,
  title,
  onPress,
  children,
}: {
  icon: string;
  title: string;
  onPress: () => void;
  children?: ReactNode;
}) {
  const { ink } = useAccentColours();
  return (
    <View style={styles.line}>
      <ScalePressable haptic={8} dim={0.6} scaleTo={0.99} onPress={onPress} style={styles.title}>
        <Icon name={icon} size={20} color={ink} style={styles.icon} />
        <Words as="h4">{title}</Words>
      </ScalePressable>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  repeat: { gap: spacing.sm },
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm, minHeight: 46 },
  title: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: spacing.md, minHeight: 44 },
  icon: { width: 24 },
  date: { minHeight: 44, justifyContent: 'center' },
});
