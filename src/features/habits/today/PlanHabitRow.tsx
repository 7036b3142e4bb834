import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { isExercise } from '#/data/habits/kinds';
import { contentFor, type HabitTip } from '#/data/habits/tips';
import { isEN } from '#/i18n/language';
import { t } from '#/i18n/t';
import type { Habit } from '#/rules/habits/record';
import { seedDisplayName } from '#/rules/habits/seeds';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { useExertion } from '#/ui/body/useExertion';
import { MoreButton } from '#/ui/buttons/MoreButton';
import { Tick } from '#/ui/choices/Tick';
import { FadeInUp } from '#/ui/motion';
import { Thing } from '#/ui/surfaces/Thing';
import { Words } from '#/ui/text/Words';
import { HabitAnimation } from '../pictures/HabitAnimation';

function Tip({ text, books }: HabitTip) {
  return (
    <FadeInUp distance={6} style={styles.tip}>
      <Words as="bodySmall" tone="secondary">
        {text}
      </Words>
      {books?.map(({ title, author, color }) => (
        <View key={title} style={styles.book}>
          <View style={[styles.cover, { backgroundColor: color }]}>
            <Words as="overline" color="#FFFFFF" lines={3} aria-hidden style={styles.onCover}>
              {title}
            </Words>
          </View>
          <View style={styles.grow}>
            <Words as="h4" lines={2}>
              {title}
            </Words>
            <Words as="bodySmall" tone="secondary" lines={1}>
              {author}
            </Words>
          </View>
        </View>
      ))}
    </FadeInUp>
  );
}

/**
 * One of today's habits: its picture, a tip that opens with a tap on the name, and the button that marks it as done.
 */
export function PlanHabitRow({
  habit,
  habitKey,
  done,
  active,
  onToggle,
  onManage,
}: {
  habit: Habit;
  habitKey: string;
  done: boolean;
  /** Whether this is the next habit to do; then its picture is animated. */
  active: boolean;
  onToggle?: (id: string) => void;
  onManage?: (habit: Habit) => void;
}) {
  const [isOpen, setOpen] = useState(false);
  const { soft, accent } = useAccentColours();
  const name = seedDisplayName(habit) || t('habits.unnamed');
  const { mayWalk } = useExertion();
  return (
    <View>
      <Thing
        done={done}
        title={name}
        expanded={isOpen}
        onPress={() => setOpen(!isOpen)}
        onLongPress={onManage && (() => onManage(habit))}
        leading={
          <View style={styles.picture}>
            <HabitAnimation habitKey={habitKey} active={active} size={34} accent={accent} bg={soft} />
          </View>
        }
        trailing={null}
        action={
          <View style={styles.controls}>
            {onManage && (
              <MoreButton label={t('habits.today.options', { name })} onPress={() => onManage(habit)} />
            )}
            <Tick done={done} size={32} label={name} onPress={() => onToggle?.(habit.id)} />
          </View>
        }
        style={styles.row}
      />
      {isOpen && <Tip {...contentFor(mayWalk || !isExercise(name) ? habitKey : '', isEN())} />}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { paddingVertical: 8 },
  picture: { width: 40, height: 40, alignItems: 'center', justifyContent: 'center' },
  controls: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  tip: { gap: spacing.sm, paddingLeft: 68, paddingRight: spacing.cardPad, paddingBottom: spacing.md },
  book: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  cover: { width: 38, height: 54, borderRadius: 4, padding: 4, justifyContent: 'flex-end' },
  onCover: { fontSize: 7, lineHeight: 9, letterSpacing: 0 },
  grow: { flex: 1 },
});
