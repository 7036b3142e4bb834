import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import {
  AS_NEEDED,
  type ClockTime,
  daysApart,
  goesByMeals,
  type Rhythm,
  timeKey,
  withFrequency,
  withMeals,
  withTimeAt,
} from '#/rules/health/medicationTimes';
import { doseTime } from '#/rules/health/medicationWords';
import { spacing } from '#/theme/tokens';
import { ChoicePill, PillChoice } from '#/ui/choices/PillChoice';
import { Stepper } from '#/ui/fields/Stepper';
import { TimeWheelSheet } from '#/ui/fields/TimeWheelSheet';
import { Words } from '#/ui/text/Words';

type Frequency = Pick<Rhythm, 'everyHours' | 'timesPerDay'>;

const aDay = (timesPerDay: number): Frequency => ({ everyHours: null, timesPerDay });
const every = (everyHours: number): Frequency => ({ everyHours, timesPerDay: null });
const WEEKLY = 7 * 24;
const USUAL = [aDay(1), aDay(2), aDay(3), every(12), every(8), every(WEEKLY), AS_NEEDED];
const OTHER = 'other';

const keyOf = ({ everyHours, timesPerDay }: Frequency) => `${everyHours ?? ''}/${timesPerDay ?? ''}`;
const nameOf = ({ everyHours, timesPerDay }: Frequency) =>
  everyHours === WEEKLY
    ? t('meds.often.weekly')
    : everyHours
      ? t('meds.often.every', { count: everyHours })
      : timesPerDay
        ? t('meds.often.perDay', { count: timesPerDay })
        : t('meds.often.asNeeded');

/** Any other number of doses a day or hours between them. */
function OtherFrequency({ rhythm, onChange }: { rhythm: Rhythm; onChange: (frequency: Frequency) => void }) {
  const { everyHours, timesPerDay } = rhythm;
  const days = daysApart(everyHours);
  const hours = days === 1 ? everyHours : null;
  return (
    <View style={styles.other}>
      <View style={styles.line}>
        <Words style={styles.grow}>{t('meds.often.countADay')}</Words>
        <Stepper
          label={t('meds.often.countADay')}
          least={1}
          most={12}
          value={timesPerDay ?? 0}
          text={timesPerDay ? String(timesPerDay) : '–'}
          onChange={(count) => onChange(aDay(count))}
        />
      </View>
      <View style={styles.line}>
        <Words style={styles.grow}>{t('meds.often.hoursBetween')}</Words>
        <Stepper
          label={t('meds.often.hoursBetween')}
          least={1}
          most={24}
          value={hours ?? 0}
          text={hours ? String(hours) : '–'}
          onChange={(count) => onChange(every(count))}
        />
      </View>
      <View style={styles.line}>
        <Words style={styles.grow}>{t('meds.often.daysBetween')}</Words>
        <Stepper
          label={t('meds.often.daysBetween')}
          least={1}
          most={90}
          value={days}
          text={days > 1 ? String(days) : '–'}
          onChange={(count) => onChange(every(count * 24))}
        />
      </View>
    </View>
  );
}

/** How often and at what times. Changing the first time moves the others along, unless each belongs to its meal. */
export function RhythmField({
  value: chosen,
  name,
  onChange,
}: {
  /** Null as long as nobody has chosen it. */
  value: Rhythm | null;
  /** What the medicine is called. */
  name: string;
  onChange: (rhythm: Rhythm) => void;
}) {
  const value = chosen ?? AS_NEEDED;
  const isUsual = USUAL.some((frequency) => keyOf(frequency) === keyOf(value));
  const [isOther, setOther] = useState(!isUsual);
  const [asked, setAsked] = useState<number | null>(null);
  const options = [
    ...USUAL.map((frequency) => ({ key: keyOf(frequency), label: nameOf(frequency) })),
    { key: OTHER, label: t('meds.often.other') },
  ];
  const isByMeals = goesByMeals(name, value);
  const change = (frequency: Frequency) => {
    // What only went by the meals because it was taken twice a day doesn't any more.
    const withFood = goesByMeals(name, frequency) || (value.withFood && !isByMeals);
    onChange(withFrequency({ ...value, withFood }, frequency));
  };
  const choose = (key: string) => {
    const frequency = USUAL.find((known) => keyOf(known) === key);
    setOther(!frequency);
    if (frequency) change(frequency);
  };
  const setTime = (time: ClockTime) => {
    const times = value.times.map((other) => (isByMeals ? { ...other, custom: true as const } : other));
    if (asked !== null) onChange(withTimeAt({ ...value, times }, asked, time));
    setAsked(null);
  };
  return (
    <View style={styles.field}>
      <PillChoice
        label={t('meds.field.frequency')}
        options={options}
        value={isOther ? OTHER : chosen ? keyOf(chosen) : undefined}
        onChange={choose}
      />
      {isOther && <OtherFrequency rhythm={value} onChange={change} />}
      <View style={styles.times}>
        {value.times.map((time, at) => {
          const text = doseTime(time.hour * 60 + time.minute);
          return (
            <ChoicePill
              key={timeKey(time)}
              role="button"
              icon="time-outline"
              label={text}
              spoken={t('meds.doseAt', { number: at + 1, time: text })}
              onPress={() => setAsked(at)}
            />
          );
        })}
        {value.timesPerDay !== null && (
          <ChoicePill
            icon="restaurant-outline"
            label={t('meds.often.withFood')}
            chosen={value.withFood}
            onPress={() => onChange(withMeals(value, !value.withFood))}
          />
        )}
      </View>
      <TimeWheelSheet
        visible={asked !== null}
        title={t('meds.chooseTime')}
        value={value.times[asked ?? 0]}
        onClose={() => setAsked(null)}
        onConfirm={setTime}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  field: { gap: spacing.md, paddingVertical: spacing.sm },
  times: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
  other: { gap: spacing.xs },
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  grow: { flex: 1 },
});
