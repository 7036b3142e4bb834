import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { parseDay } from '#/core/days';
import { instead } from '#/core/failure';
import { pick } from '#/i18n/pick';
import { t, weekdays } from '#/i18n/t';
import { freeDaySignal, weekKeyOf } from '#/rules/freeday/freeTime';
import type { FreeTimeMode } from '#/rules/freeday/record';
import { putOffDaysOff, tellDaysOff } from '#/state/actions/freeday';
import { useApp } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { PillChoice } from '#/ui/choices/PillChoice';
import { Toggle } from '#/ui/fields/Toggle';
import { useOnce } from '#/ui/secondTap';
import { Inset, Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useToday } from '#/ui/useToday';

const MONDAY_FIRST = [1, 2, 3, 4, 5, 6, 0];

/** Loaded when needed: this card is on the home, and must not slow down its start. */
const askToRemind = async () => (await import('#/features/agenda/scheduleEventReminder')).mayRemind();

type Question = 'first' | 'weekly' | 'edit';

export const daysOffTitle = (question: Question) =>
  ({
    first: pick('¿Qué días estás libre del trabajo?', 'Which days are you off work?'),
    weekly: pick('¿Qué días estás libre ESTA semana?', 'Which days are you off THIS week?'),
    edit: pick('Edita tus días libres', 'Edit your days off'),
  })[question];

/** Asks for the days on which the user does not work. */
export function DaysOffQuestion({
  question,
  onDone,
}: {
  question: Question;
  /** Called after the answer; `isFirst` after the very first one. */
  onDone?: (isFirst: boolean) => void;
}) {
  const app = useApp();
  const { freeTime } = app;
  const { once } = useOnce();
  const known =
    freeTime.mode === 'fixed' ? freeTime.fixedDays : (freeTime.weekOverrides[weekKeyOf(Date.now())] ?? []);
  const [days, setDays] = useState<number[]>(question === 'edit' ? known : []);
  const [reminds, setReminds] = useState(freeTime.weeklyReminderOn);
  const toggle = (day: number) =>
    setDays((chosen) => (chosen.includes(day) ? chosen.filter((one) => one !== day) : [...chosen, day]));
  const save = (mode: FreeTimeMode, chosen: number[]) =>
    once(() => {
      tellDaysOff(app, mode, chosen, reminds);
      onDone?.(question === 'first');
      if (mode === 'varies' && reminds) void askToRemind().catch(instead(false));
    });
  const none = days.length === 0;
  const button = (title: string, mode: FreeTimeMode, chosen: number[], isMain: boolean, disabled = none) => (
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
        <Words tone="secondary">
          {pick(
            `${t('brand.name')} los usará para cuadrar viajes, comidas, entreno y gastos alrededor de TU tiempo libre.`,
            `${t('brand.name')} will use them to plan trips, meals, training and money around YOUR free time.`,
          )}
        </Words>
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
        <Words style={styles.title}>
          {pick('Recordármelo cada lunes (si cambian)', 'Remind me every Monday (if they change)')}
        </Words>
        <Toggle
          label={pick('Recordármelo cada lunes', 'Remind me every Monday')}
          value={reminds}
          onChange={setReminds}
        />
      </View>
      <View style={styles.buttons}>
        {question === 'weekly' ? (
          <>
            {button(pick('Guardar esta semana', 'Save this week'), 'varies', days, true)}
            {button(pick('Esta semana no libro', 'No days off this week'), 'varies', [], false, false)}
          </>
        ) : (
          <>
            {button(pick('Así cada semana', 'Same every week'), 'fixed', days, true)}
            {button(pick('Cambian cada semana', 'They change weekly'), 'varies', days, false)}
          </>
        )}
      </View>
    </View>
  );
}

/**
 * The question for the days off, as long as it is open. In the agenda it says which they are, once they are known.
 */
export function FreeDaysCard({
  variant = 'home',
  suppressAsk = false,
  onAskInterests,
}: {
  variant?: 'home' | 'agenda';
  suppressAsk?: boolean;
  /** After the very first answer. */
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
          title={
            names
              ? pick(`Estás libre esta semana: ${names}`, `Days off this week: ${names}`)
              : pick('Esta semana sin días libres', 'No days off this week')
          }
          label={pick('Cambiar tus días libres', 'Change your days off')}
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
              label={pick('Ahora no', 'Not now')}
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
  buttons: { flexDirection: 'row', gap: spacing.sm },
  button: { flex: 1, paddingHorizontal: spacing.sm },
});
