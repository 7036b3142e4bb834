import { useEffect, useState } from 'react';
import { dayKey } from '#/core/days';
import { isRecord, readText, textList, textOr } from '#/core/read';
import { MICRO_LESSONS, type MicroLesson } from '#/data/plan/lessons';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { areaForDay, pickLesson, suits, type Taught } from '#/rules/plan/lessons';
import { isFastingPlanned } from '#/rules/plan/path';
import { useApp } from '#/state/app';
import { createStored, useStored } from '#/storage/stored';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { FadeInUp } from '#/ui/motion';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useToday } from '#/ui/useToday';

const readLessons = createStored<string[]>({
  key: '@gavro:miplan_lessons_read',
  initial: [],
  read: (kept) => (Array.isArray(kept) ? textList(kept) : undefined),
});

/** Stored, so that it stays the same all day, even after it was read. */
const lessonOfDay = createStored<{ dateISO: string; id: string } | null>({
  key: '@gavro:miplan_lesson_of_day',
  initial: null,
  read: (kept) =>
    isRecord(kept) && readText(kept.id) ? { dateISO: textOr(kept.dateISO), id: textOr(kept.id) } : null,
});

const byId = (id?: string) => MICRO_LESSONS.find((lesson) => lesson.id === id) ?? null;

type Day = { isTraining: boolean; isFasting: boolean } & Required<Taught>;

/**
 * Today's lesson. If a workout is added to the day later, the lesson is replaced by one about training, unless it was
 * already read.
 */
async function lessonFor({ isTraining, isFasting, ...taught }: Day): Promise<MicroLesson> {
  const today = dayKey();
  const [kept, read] = await Promise.all([lessonOfDay.get(), readLessons.get()]);
  const chosen = kept?.dateISO === today ? byId(kept.id) : null;
  const known = chosen && suits(chosen, taught) ? chosen : null;
  const area = areaForDay(today, isTraining, isFasting);
  const isBetter = area === 'training' && known?.area !== 'training' && !read.includes(known?.id ?? '');
  if (known && !isBetter) return known;
  const picked = pickLesson(today, area, read, taught);
  const lesson = known && picked.area !== 'training' ? known : picked;
  await lessonOfDay.set({ dateISO: today, id: lesson.id });
  return lesson;
}

/** A short lesson for each day. A tap expands it. */
export function LessonCard({ isTraining }: { isTraining: boolean }) {
  const { fasting, limits, usualTargets } = useApp();
  const isLosing = (usualTargets?.deficitKcal ?? 0) > 0;
  const [mayFast, mayLose] = [!limits.mustNotFast, !limits.keepsWeight];
  const mayStrain = !limits.mustGoGently && !limits.mustNotMoveMore;
  const mayHaveMuch = !limits.mustNotDrinkMuch;
  const isFasting = mayFast && isFastingPlanned(fasting);
  const today = useToday();
  const read = useStored(readLessons);
  const { ink } = useAccentColours();
  const [lesson, setLesson] = useState<MicroLesson | null>(null);
  const [isOpen, setOpen] = useState(false);
  // biome-ignore lint/correctness/useExhaustiveDependencies: tomorrow has another lesson
  useEffect(() => {
    let isHere = true;
    void lessonFor({ isTraining, isFasting, mayFast, isLosing, mayLose, mayStrain, mayHaveMuch }).then(
      (found) => isHere && setLesson(found),
    );
    return () => {
      isHere = false;
    };
  }, [today, isTraining, isFasting, mayFast, isLosing, mayLose, mayStrain, mayHaveMuch]);
  if (!lesson) return null;
  const isRead = read.includes(lesson.id);
  return (
    <Panel>
      <Thing
        icon="book-outline"
        title={pickText(lesson.title)}
        note={t('miplan.lesson.eyebrow')}
        expanded={isOpen}
        onPress={() => {
          if (!isOpen && !isRead) void readLessons.set((ids) => [...new Set([...ids, lesson.id])]);
          setOpen(!isOpen);
        }}
        trailing={
          isRead ? (
            <Icon name="checkmark-circle" size={20} color={ink} />
          ) : (
            <Words as="caption" tone="secondary">
              {t('miplan.lesson.minute')}
            </Words>
          )
        }
      >
        {isOpen && (
          <FadeInUp distance={6}>
            <Words tone="secondary" style={{ marginTop: spacing.xs }}>
              {pickText(lesson.body)}
            </Words>
          </FadeInUp>
        )}
      </Thing>
    </Panel>
  );
}
