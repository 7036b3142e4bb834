/*
 * Draws the two kinds of row in the study lists, one for a course and one for an assignment. Both
 * derive their captions from the records passed in while rendering and keep no state. Opening a
 * record is left to the caller's callback, whereas the tick of an assignment changes the app state
 * directly through toggleAssignment.
 */
import type { DayKey } from '#/core/days';
import { facts } from '#/core/text';
import { percentText } from '#/i18n/figure';
import { t } from '#/i18n/t';
import { courseAveragePct, percentToLetter, pointsToLetter, readGrade } from '#/rules/work/grades';
import type { Assignment, Course } from '#/rules/work/record';
import { assignmentTitle, courseName, courseNote, dueCaption, fmtDue, letterText } from '#/rules/work/words';
import { toggleAssignment } from '#/state/actions/study';
import { useAppNow } from '#/state/app';
import { useAccentColours } from '#/ui/accent';
import { Tick } from '#/ui/choices/Tick';
import { Thing } from '#/ui/surfaces/Thing';
import { Words } from '#/ui/text/Words';

/** A course with its final grade, or else with its current average. */
export function CourseRow({
  course,
  assignments,
  onPress,
}: {
  course: Course;
  assignments: readonly Assignment[];
  onPress: () => void;
}) {
  const { ink } = useAccentColours(course.color);
  const average = courseAveragePct(course.id, assignments);
  const final = readGrade(course.grade);
  // A final grade is in points and an average in percent, so each needs its own conversion. A
  // final grade of 0 still wins over the average, because the test is for null. The right side
  // shows the average even when the letter comes from the final grade.
  const letter = final !== null ? pointsToLetter(final) : average === null ? null : percentToLetter(average);
  return (
    <Thing
      leading={
        <Words as="numericLarge" color={letter ? ink : undefined} tone="secondary" style={{ width: 44 }}>
          {letter ? letterText(letter) : '–'}
        </Words>
      }
      title={courseName(course)}
      note={courseNote(course)}
      onPress={onPress}
      trailing={
        <Words tone="secondary">
          {average === null ? (letter ? '' : t('study.course.noGrade')) : percentText(average)}
        </Words>
      }
    />
  );
}

/** An assignment. The checkbox marks it as handed in, a tap on the row edits it. */
export function AssignmentRow({
  assignment,
  course,
  today,
  onEdit,
}: {
  assignment: Assignment;
  course: Course | undefined;
  today: DayKey;
  onEdit: (assignment: Assignment) => void;
}) {
  const app = useAppNow();
  const { id, done, dueISO, weightPct, grade } = assignment;
  // An empty date sorts before any day as a string, so it has to be excluded or undated work would
  // be late. Work due today isn't late, since the comparison is strict.
  const isLate = !done && dueISO !== '' && dueISO < today;
  return (
    <Thing
      leading={
        <Tick
          done={done}
          color={course?.color}
          label={assignmentTitle(assignment)}
          onPress={() => toggleAssignment(app, id)}
        />
      }
      title={assignmentTitle(assignment)}
      note={facts(courseName(course), weightPct > 0 && percentText(weightPct), fmtDue(dueISO))}
      done={done}
      onPress={() => onEdit(assignment)}
      trailing={
        <Words as="caption" tone={isLate ? 'danger' : 'secondary'}>
          {grade === null ? dueCaption(dueISO, today) : percentText(grade)}
        </Words>
      }
    />
  );
}
