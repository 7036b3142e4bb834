/*
 * Shows habits in three parts of the day and lets each be ticked and unticked. The list of ticked
 * ids is the only state; the count on the hill, the count beside each heading and the flat or
 * separate panels are worked out from it on each render. A tick travels from a line through its
 * callback to the toggle in HabitsDay, which then redraws the groups. Names are stored as Spanish
 * and English pairs and spread into pick while drawing.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { percentText } from '#/i18n/figure';
import { pick } from '#/i18n/pick';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PillButton } from '#/ui/buttons/PillButton';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { Tally } from '#/ui/charts/Progress';
import { DayDots } from '#/ui/charts/Streak';
import { Tick } from '#/ui/choices/Tick';
import { Screen } from '#/ui/screen/Screen';
import { Hill } from '#/ui/surfaces/Hill';
import { Inset, Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { BigNumber } from '#/ui/text/BigNumber';
import { Heading } from '#/ui/text/Heading';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';

/**
 * The texts are pairs and not plain arrays, because spreading them into pick needs a known length.
 * A run of 0 hides the flame. The share is a whole percentage such as 93, not a fraction.
 */
type Habit = {
  id: string;
  name: [string, string];
  when: [string, string];
  icon: string;
  run: number;
  share: number;
  days: (boolean | null)[];
};

/**
 * Without the annotation this would be inferred as string[] and would not fit the when field.
 */
const daily: [string, string] = ['Cada día', 'Every day'];
/**
 * Reads one character per day: x gives true, a space gives null and anything else gives false. So
 * 'xx  xxx' becomes true, true, null, null, true, true, true. The length is not checked, and a
 * week needs seven characters.
 */
const week = (days: string) => [...days].map((day) => (day === ' ' ? null : day === 'x'));

/**
 * Ids must be unique across all groups, since the ticked ones share one list and a repeated id
 * would tick two habits at once. The groups hold 3 + 2 + 2 = 7 habits, a total that HabitsDay
 * writes out in the number on the hill and in its tally, so adding a habit means changing it there
 * too.
 */
const HABITS: Record<'morning' | 'afternoon' | 'night', Habit[]> = {
  morning: [
    {
      id: 'a',
      name: ['Meditar 10 minutos', 'Meditate 10 minutes'],
      when: daily,
      icon: 'leaf-outline',
      run: 23,
      share: 93,
      days: week('xxxxxxx'),
    },
    {
      id: 'b',
      name: ['Vaso de agua al despertar', 'Water on waking'],
      when: daily,
      icon: 'water-outline',
      run: 12,
      share: 86,
      days: week('xx-xxxx'),
    },
    {
      id: 'c',
      name: ['Estirar la espalda', 'Stretch your back'],
      when: ['De lunes a viernes', 'Monday to Friday'],
      icon: 'body-outline',
      run: 5,
      share: 78,
      days: week('xx  xxx'),
    },
  ],
  afternoon: [
    {
      id: 'd',
      name: ['Leer 20 páginas', 'Read 20 pages'],
      when: daily,
      icon: 'book-outline',
      run: 6,
      share: 71,
      days: week('xxxxxx-'),
    },
    {
      id: 'e',
      name: ['Caminar después de comer', 'Walk after lunch'],
      when: daily,
      icon: 'walk-outline',
      run: 3,
      share: 64,
      days: week('--xxx-x'),
    },
  ],
  night: [
    {
      id: 'f',
      name: ['Móvil fuera a las 22:30', 'Phone away at 22:30'],
      when: daily,
      icon: 'phone-portrait-outline',
      run: 0,
      share: 48,
      days: week('-x-x-x-'),
    },
    {
      id: 'g',
      name: ['Tres cosas buenas', 'Three good things'],
      when: daily,
      icon: 'create-outline',
      run: 2,
      share: 55,
      days: week('x-x-xx-'),
    },
  ],
};

/**
 * The array sets the order on screen. The satisfies clause rejects a key that HABITS lacks and
 * keeps the names as pairs for pick.
 */
const GROUPS = [
  { key: 'morning', icon: 'sunny-outline', name: ['Mañana', 'Morning'] },
  { key: 'afternoon', icon: 'partly-sunny-outline', name: ['Tarde', 'Afternoon'] },
  { key: 'night', icon: 'moon-outline', name: ['Noche', 'Night'] },
] satisfies { key: keyof typeof HABITS; icon: string; name: [string, string] }[];

function HabitLine({ habit, done, onTick }: { habit: Habit; done: boolean; onTick: () => void }) {
  const { warningInk } = useColors();
  // The streak is tested with a comparison because a bare 0, as in the habit about the phone,
  // would itself be rendered, and React Native does not accept a number outside a text element.
  return (
    <Thing
      done={done}
      leading={<Tick done={done} icon={habit.icon} label={pick(...habit.name)} onPress={onTick} />}
      title={pick(...habit.name)}
      note={
        <View style={styles.line}>
          <Words as="bodySmall" tone="secondary">
            {pick(...habit.when)}
          </Words>
          {habit.run > 0 && (
            <View style={styles.run}>
              <Icon name="flame" size={12} color={warningInk} />
              <Words as="caption" tone="warning">
                {habit.run}
              </Words>
            </View>
          )}
        </View>
      }
      trailing={
        <View style={styles.past}>
          <DayDots days={habit.days} />
          <Words as="caption" tone="secondary">
            {percentText(habit.share)}
          </Words>
        </View>
      }
      style={done ? styles.done : styles.waiting}
    />
  );
}

/**
 * The button calls the same toggle as the tick on the line. HabitsDay therefore shows this offer
 * only while the habit is open; on a ticked one a press would undo it.
 */
function ReadAlready({ onTick }: { onTick: () => void }) {
  const { ink } = useAccentColours();
  return (
    <Inset tinted style={styles.offer}>
      <Icon name="book-outline" size={16} color={ink} />
      <Words as="bodySmall" color={ink} style={styles.grow}>
        {pick('Ya lo hiciste en Lectura hoy', 'You did it in Reading today')}
      </Words>
      <PillButton filled icon="checkmark" title={pick('Marcar', 'Tick')} onPress={onTick} />
    </Inset>
  );
}

/** Habits that are done lie flat on one sheet; open ones stand on their own cards. */
export function HabitsDay() {
  // Starts with the whole morning and the walk ticked, so the morning opens as one sheet and the
  // other groups as separate panels. The three left are those named in the sentence on the hill.
  const [done, setDone] = useState(['a', 'b', 'c', 'e']);
  // Works from the list React passes in, so two quick presses both count. An id already present is
  // removed, and either way a new array is returned, because React would skip the redraw for the
  // same one.
  const tick = (id: string) =>
    setDone((ids) => (ids.includes(id) ? ids.filter((one) => one !== id) : [...ids, id]));

  return (
    <Screen
      section="bienestar"
      hour={16}
      title={pick('Hábitos', 'Habits')}
      subtitle={pick('Martes 14 de octubre', 'Tuesday, October 14')}
      onBack={() => {}}
      right={<RoundButton icon="add" label={pick('Nuevo hábito', 'New habit')} />}
    >
      <Hill>
        <BigNumber unit={pick('de 7', 'of 7')}>{done.length}</BigNumber>
        <Tally done={done.length} total={7} />
        <Words>
          {pick(
            'Te faltan leer y las dos cosas de la noche.',
            'Reading and two things for tonight are left.',
          )}
        </Words>
      </Hill>
      {GROUPS.map(({ key, icon, name }) => {
        const habits = HABITS[key];
        // Counts within the group, as done mixes the ids of all groups. The afternoon starts at 1
        // of 2.
        const ticked = habits.filter((habit) => done.includes(habit.id));
        // A group without habits would also count as whole, since 0 equals 0.
        const whole = ticked.length === habits.length;
        // Serves both layouts. Its key matters on the shared sheet, where lines are siblings;
        // otherwise the panel around each line carries the key.
        const line = (habit: Habit) => (
          <HabitLine
            key={habit.id}
            habit={habit}
            done={done.includes(habit.id)}
            onTick={() => tick(habit.id)}
          />
        );
        // Ticking the last open habit swaps the separate panels for one sheet, so React mounts
        // those lines anew and any state inside them is lost.
        return [
          <Heading key={key} icon={icon} right={`${ticked.length} ${pick('de', 'of')} ${habits.length}`}>
            {pick(...name)}
          </Heading>,
          whole ? (
            <Panel key={`${key} done`} flat>
              {habits.map(line)}
            </Panel>
          ) : (
            habits.map((habit) => (
              <Panel key={habit.id} flat={done.includes(habit.id)}>
                {line(habit)}
                {habit.id === 'd' && !done.includes('d') ? <ReadAlready onTick={() => tick('d')} /> : null}
              </Panel>
            ))
          ),
        ];
      })}
    </Screen>
  );
}

/**
 * HabitLine chooses between done and waiting: 5 against 15 of padding above and below, a
 * difference of 20 in height.
 */
const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  run: { flexDirection: 'row', alignItems: 'center', gap: 2 },
  past: { alignItems: 'flex-end', gap: 4 },
  done: { paddingVertical: 5 },
  waiting: { paddingVertical: 15 },
  offer: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    paddingVertical: spacing.sm,
    paddingRight: spacing.sm + 1,
  },
  grow: { flex: 1 },
});
