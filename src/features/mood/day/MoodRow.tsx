import type { DayKey } from '#/core/days';
import { facts } from '#/core/text';
import { MOOD_NAMES } from '#/data/mood/moods';
import { dayName } from '#/i18n/dayName';
import { pickText } from '#/i18n/pick';
import { wholeMood } from '#/rules/mood/day';
import { tagLabel } from '#/rules/mood/tags';
import { useApp } from '#/state/app';
import { MoodFace } from '#/ui/people/MoodFace';
import { Thing } from '#/ui/surfaces/Thing';
import { useToday } from '#/ui/useToday';

/** What was noted of one day, in full. */
export function MoodRow({ day, onPress }: { day: DayKey; onPress: (day: DayKey) => void }) {
  const { mood } = useApp();
  const today = useToday();
  const { score, note, tags } = wholeMood(mood, day);
  return (
    <Thing
      leading={score ? <MoodFace score={score} size={32} /> : undefined}
      icon={score ? undefined : 'create-outline'}
      title={dayName(day, today)}
      note={[facts(score && pickText(MOOD_NAMES[score - 1]!), ...tags.map((tag) => tagLabel(tag))), note]
        .filter(Boolean)
        .join('\n')}
      onPress={() => onPress(day)}
    />
  );
}
