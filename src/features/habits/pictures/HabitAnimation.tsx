import { own } from '#/core/read';
import { iconForKey } from '#/data/habits/kinds';
import { IconBadge } from '#/ui/text/IconBadge';
import { HABIT_ANIMATIONS } from './catalogue';
import { Picture } from './Picture';

/** The animated picture of a kind of habit, or its icon if it has none. */
export function HabitAnimation({
  habitKey,
  active = false,
  size = 28,
  accent,
  bg,
}: {
  habitKey?: string;
  active?: boolean;
  size?: number;
  accent?: string;
  bg?: string;
}) {
  const parts = own(HABIT_ANIMATIONS, habitKey);
  if (parts) return <Picture parts={parts} active={active} size={size} />;
  return <IconBadge name={iconForKey(habitKey)} size={size} color={accent} bg={bg} rounded={false} />;
}
