import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { type DayKey, dayKey, parseDay } from '#/core/days';
import { t, weekdays } from '#/i18n/t';
import { daysOffIn, freeDaySignal } from '#/rules/freeday/freeTime';
import type { FreeTimeMode } from '#/rules/freeday/record';
import { putOffDaysOff, tellDaysOff } from '#/state/actions/freeday';
import { useApp } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { SideBySide } from '#/ui/buttons/SideBySide';
import { PillChoice } from '#/ui/choices/PillChoice';
import { Toggle } from '#/ui/fields/Toggle';
import { useOnce } from '#/ui/secondTap';
import { Inset, Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useToday } from '#/ui/useToday';

const MONDAY_FIRST = [1, 2, 3, 4, 5, 6, 0];

type Question = 'first' | 'weekly' | 'edit';

export const daysOffTitle = (question: Question) =>
  ({
    first: t('freeDay.daysOff.first'),
    weekly: t('freeDay.daysOff.weekly'),
    edit: t('freeDay.daysOff.edit'),
  })[question];

/** Asks for the days on which the user does not work. */
export function DaysOffQuestion({
  question,
  day = dayKey(),
  onDone,
}: {
  question: Question;
  /** In the week that is asked about. */
  day?: DayKey;
  /** Called after the answer; `isFirst` after the very first one. */
  onDone?: (isFirst: boolean) => void;
}) {
  const app = useApp();
  const { freeTime } = app;
  const { once } = useOnce();
  const [days, setDays] = useState(question === 'edit' ? daysOffIn(freeTime, day) : []);
  const [reminds, setReminds] = useState(freeTime.weeklyReminderOn);
  const toggle = (day: number) =>
    setDays((chosen) => (chosen.includes(day) ? chosen.filter((one) => one !== day) : [...chosen, day]));
  const save = (mode: FreeTimeMode, chosen: readonly number[]) =>
    once(() => {
      tellDaysOff(app, mode, chosen, reminds, day);
      onDone?.(question === 'first');
    });
  // At least one day has to be selected. Only when editing an earlier answer, the user may remove all of them.
  const none = question !== 'edit' && days.length === 0;
  const button = (
    title: string,
    mode: FreeTimeMode,
    chosen: readonly number[],
    isMain: boolean,
    disabled = none,
  ) => (
    <PrimaryButton
      title={title}
      variant={isMain ? 'primary' : 'secondary'}
      disabled={disabled}
      onPress={() => save(mode, chosen)}
      style={styles.button}
    />
  );
  return (
    <View style={styles.question}>
      {question === 'first' ? (
        <Words tone="secondary">{t('freeDay.daysOff.why', { brand: t('brand.name') })}</Words>
      ) : null}
      <PillChoice
        spread
        label={daysOffTitle(question)}
        value={days}
        options={MONDAY_FIRST.map((key) => ({
          key,
          label: weekdays('narrow')[key]!,
          spoken: weekdays('long')[key]!,
        }))}
        onChange={toggle}
      />
      <View style={styles.head}>
        <Words style={styles.title}>{t('freeDay.daysOff.remindVaries')}</Words>
        <Toggle label={t('freeDay.daysOff.remind')} value={reminds} onChange={setReminds} />
      </View>
      <SideBySide>
        {question === 'weekly' ? (
          <>
            {button(t('freeDay.daysOff.save'), 'varies', days, true)}
            {button(t('freeDay.daysOff.noneThisWeek'), 'varies', [], false, false)}
          </>
        ) : (
          <>
            {button(t('freeDay.daysOff.fixed'), 'fixed', days, true)}
            {button(t('freeDay.daysOff.varies'), 'varies', days, false)}
          </>
        )}
      </SideBySide>
    </View>
  );
}

/** Asks for the days off, if necessary. In the agenda it shows them once they are known. */
export function FreeDaysCard({
  variant = 'home',
  suppressAsk = false,
  onAskInterests,
}: {
  variant?: 'home' | 'agenda';
  suppressAsk?: boolean;
  /** Called after the very first answer. */
  onAskInterests?: () => void;
}) {
  const app = useApp();
  useToday();
  const [isEditing, setEditing] = useState(false);
  const { accent } = useAccentColours();
  const { needsInitialAsk, needsWeeklyAsk, isPutOff, thisWeek } = freeDaySignal(app.freeTime, {
    country: app.profile?.country,
  });
  const isOpen = needsInitialAsk || needsWeeklyAsk;
  if (!isOpen && !isEditing) {
    if (variant === 'home') return null;
    const names = thisWeek.map((day) => weekdays('long')[parseDay(day)!.getDay()]).join(', ');
    return (
      <Panel plain>
        <Thing
          icon="sunny-outline"
          title={names ? t('freeDay.daysOff.thisWeek', { names }) : t('freeDay.daysOff.none')}
          label={t('freeDay.daysOff.change')}
          onPress={() => setEditing(true)}
        />
      </Panel>
    );
  }
  if (!isEditing && (isPutOff || suppressAsk)) return null;
  const question = isEditing ? 'edit' : needsInitialAsk ? 'first' : 'weekly';
  return (
    <Panel>
      <Inset style={styles.card}>
        <View style={styles.head}>
          <Icon name="sunny-outline" size={22} color={accent} />
          <Words as="h3" role="heading" aria-level={2} style={styles.title}>
            {daysOffTitle(question)}
          </Words>
          {question === 'first' ? (
            <RoundButton
              icon="close"
              label={t('freeDay.daysOff.notNow')}
              onPress={() => putOffDaysOff(app)}
            />
          ) : null}
        </View>
        <DaysOffQuestion
          key={question}
          question={question}
          onDone={(isFirst) => {
            setEditing(false);
            if (isFirst) onAskInterests?.();
          }}
        />
      </Inset>
    </Panel>
  );
}

const styles = StyleSheet.create({
  card: { gap: spacing.md },
  head: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  title: { flex: 1 },
  question: { gap: spacing.md },
  button: { flex: 1, paddingHorizontal: spacing.sm },
});
