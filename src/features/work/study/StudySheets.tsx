/*
 * Holds the forms that create and edit courses and assignments, and the one that creates decks.
 * Each describes its fields to RecordSheet, which hands a flat draft to the save function; that
 * function turns the draft into the shape of the stored record and passes it to an action. For
 * courses and assignments, a null record means a new one, which decides the labels, the missing id
 * and whether deletion is offered. Deleting closes the sheet first and then runs through withUndo.
 */
import { StyleSheet, View } from 'react-native';
import { clockText, readClock, WEEKDAYS, type WeekdayKey } from '#/core/days';
import { clamp, round } from '#/core/read';
import { COURSE_MODULES } from '#/data/work/grades';
import { figure } from '#/i18n/figure';
import { t } from '#/i18n/t';
import type { Assignment, Course } from '#/rules/work/record';
import { assignmentTitle, courseName, weekdayShort } from '#/rules/work/words';
import {
  addDeck,
  openWorkOf,
  removeAssignment,
  removeCourse,
  saveAssignment,
  saveCourse,
} from '#/state/actions/study';
import { useApp, useAppNow } from '#/state/app';
import { withUndo } from '#/state/undo';
import { colors as lightColours, radius, spacing } from '#/theme/tokens';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { weekLetters } from '#/ui/charts/Streak';
import { PillChoice, type PillOption } from '#/ui/choices/PillChoice';
import { type RecordField, RecordSheet } from '#/ui/forms/RecordSheet';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useLatest } from '#/ui/useKept';

/** The record to edit, or "new". Null while the sheet is closed. */
export type Edited<T> = T | 'new' | null;

/** The edited record, kept while the sheet closes. */
function useEdited<T extends { id: string }>(edited: Edited<T>, records: readonly T[]): T | null {
  // The live records are passed along with the edited one, and the sheets read their initial
  // values from the result.
  const shown = useLatest(edited, records);
  // "new" and a closed sheet with nothing kept both end up as null, so visibility must be read
  // from the edited prop and not from this result.
  return shown === 'new' ? null : shown;
}

/** Always the colours of the light mode, so that a stored colour is found again in the other mode. */
const COLOURS = COURSE_MODULES.map((name) => lightColours.modules[name].from);

/**
 * Reads a typed time and writes it back in the form of clockText, so that stored times look alike.
 * A time that can't be read becomes an empty string.
 */
const padded = (time: string) => {
  const minutes = readClock(time);
  return minutes === null ? '' : clockText(minutes);
};

/**
 * The form's flat view of a course: the day and times of one class stand beside the course's own
 * values, and saving folds them into the schedule.
 */
type CourseDraft = {
  name: string;
  /**
   * Null is an empty field. Saving stores it as 0, and a stored 0 opens as an empty field again.
   */
  credits: number | null;
  color: string;
  /**
   * An empty string means that the form has no class; the times are then ignored on saving.
   */
  day: WeekdayKey | '';
  start: string;
  end: string;
};

const HOUR = 60;
/**
 * 1439, which is 23:59. A class can't run past midnight, because its end would then read as
 * earlier than its start.
 */
const LAST_MINUTE = 24 * 60 - 1;

/** The minutes of a class; an hour while its times aren't known. */
function lengthOf({ start, end }: Pick<CourseDraft, 'start' | 'end'>): number {
  const [from, until] = [readClock(start), readClock(end)];
  // The result may be zero or negative: 10:00 to 09:00 gives -60. Callers have to handle that, and
  // the end field uses it to find a wrong order.
  return from === null || until === null ? HOUR : until - from;
}

/** A class that begins at another time is as long as before. */
function endFor(start: string, before: CourseDraft): string {
  // Measured on the draft from before the change, because the new start together with the old end
  // would give a different length.
  const length = lengthOf(before);
  // A class from 09:00 to 10:30 that moves to 11:00 ends at 660 + 90 = 750, so 12:30. Moved to
  // 23:30 it would end at 1500 and is cut to 1439. A length of zero or less is replaced by an
  // hour, and a start that can't be read counts as midnight.
  return clockText(Math.min(LAST_MINUTE, (readClock(start) ?? 0) + (length > 0 ? length : HOUR)));
}

/**
 * The unselected ring keeps a transparent border instead of none, so the circles don't shift when
 * the selection moves. The comparison is exact: a stored colour that isn't among COLOURS leaves
 * every circle unselected.
 */
function ColourChoice({ value, onChange }: { value: unknown; onChange: (colour: string) => void }) {
  const { text, background } = useColors();
  return (
    <View style={styles.choice}>
      <Words tone="secondary">{t('study.modal.colorLabel')}</Words>
      <View role="radiogroup" aria-label={t('study.modal.colorLabel')} style={styles.colours}>
        {COLOURS.map((colour, at) => (
          <ScalePressable
            key={colour}
            role="radio"
            aria-checked={colour === value}
            accessibilityLabel={t('study.modal.color', { number: at + 1 })}
            haptic={8}
            onPress={() => onChange(colour)}
            style={[styles.ring, { borderColor: colour === value ? text : 'transparent' }]}
          >
            <View style={[styles.colour, { backgroundColor: colour, borderColor: background }]}>
              {colour === value && <Icon name="checkmark" size={18} color="#FFFFFF" />}
            </View>
          </ScalePressable>
        ))}
      </View>
    </View>
  );
}

/** The days of a week on one line. A tap on the selected day clears it. */
function DayChoice({ value, onChange }: { value: unknown; onChange: (day: WeekdayKey | '') => void }) {
  // The cast lets an empty value through, which matches none of the options, so no day is
  // selected. The letters are taken by position and must therefore be in the order of WEEKDAYS;
  // the short name of the day is given as the spoken text.
  return (
    <View style={styles.choice}>
      <Words tone="secondary">{t('study.modal.scheduleLabel')}</Words>
      <PillChoice
        spread
        label={t('study.modal.scheduleLabel')}
        value={value as WeekdayKey}
        onChange={(day) => onChange(day === value ? '' : day)}
        options={WEEKDAYS.map((day, at) => ({
          key: day,
          label: weekLetters()[at] ?? '',
          spoken: weekdayShort(day),
        }))}
      />
    </View>
  );
}

/**
 * Edits a course together with one class of its week. The record is split into a draft for the
 * form, and save joins that class with the untouched ones again, so a change to the schedule's
 * shape has to be made in both places.
 */
export function CourseSheet({ course: edited, onClose }: { course: Edited<Course>; onClose: () => void }) {
  const app = useAppNow();
  const course = useEdited(edited, useApp().courses);
  // The form only contains the first class of the week. The others are kept.
  const [slot, ...others] = course?.schedule ?? [];
  // The times belong to a day: without one, save drops the class, so the two time fields depend on
  // this test.
  const isTimed = ({ day }: CourseDraft) => day !== '';
  const fields: RecordField<CourseDraft>[] = [
    {
      key: 'name',
      kind: 'title',
      label: course ? t('study.modal.courseLabel') : t('study.modal.newCourse'),
      placeholder: t('study.modal.courseNamePlaceholder'),
      // A name of spaces alone counts as missing. Null means that there is nothing to report.
      problem: ({ name }) => (name.trim() ? null : t('study.modal.missingCourse')),
    },
    {
      key: 'credits',
      kind: 'number',
      icon: 'school-outline',
      label: t('study.modal.creditsLabel'),
    },
    {
      key: 'color',
      kind: 'own',
      label: t('study.modal.colorLabel'),
      render: (value, change) => <ColourChoice value={value} onChange={change} />,
    },
    {
      key: 'day',
      kind: 'own',
      label: t('study.modal.scheduleLabel'),
      render: (value, change) => <DayChoice value={value} onChange={change} />,
    },
    {
      key: 'start',
      kind: 'time',
      icon: 'time-outline',
      label: t('study.modal.startLabel'),
      when: isTimed,
      // Changing the start also moves the end, so that the class keeps its length.
      sets: (start, before) => ({ end: endFor(String(start), before) }),
    },
    {
      key: 'end',
      kind: 'time',
      icon: 'flag-outline',
      label: t('study.modal.endLabel'),
      when: isTimed,
      // Equal times are refused too. While one of the times can't be read, the length counts as an
      // hour and nothing is reported.
      problem: ({ start, end }) => (lengthOf({ start, end }) <= 0 ? t('study.modal.endsFirst') : null),
    },
  ];
  const save = ({ name, credits, color, day, start, end }: CourseDraft) => {
    // Clearing the day removes the class. With classes on Monday and Wednesday, only Wednesday is
    // saved, and the form shows that one the next time.
    const own = day ? [{ day, start: padded(start), end: padded(end) }] : [];
    const schedule = [...own, ...others];
    // The id is undefined for a new course.
    saveCourse(app, { id: course?.id, name, credits: credits ?? 0, color, schedule });
  };
  // Only offered when there is a course, which is why the assertions below hold.
  const remove = () => {
    onClose();
    // Counted before the removal, since the message tells how much open work the course had; with
    // a count of 0 the plain message is used.
    const count = openWorkOf(app, course!.id).length;
    const told = count ? 'study.course.deletedWith' : 'study.course.deleted';
    withUndo(app, t(told, { name: courseName(course!), count }), () => removeCourse(app, course!.id));
  };
  return (
    <RecordSheet<CourseDraft>
      visible={edited !== null}
      onClose={onClose}
      fields={fields}
      initial={{
        name: course?.name ?? '',
        credits: course?.credits || null,
        color: course?.color ?? COLOURS[0]!,
        day: slot?.day ?? '',
        start: slot?.start ?? '',
        end: slot?.end ?? '',
      }}
      draftName="course"
      edited={course?.id}
      action={course ? t('common.save') : t('study.course.add')}
      onSave={save}
      onDelete={course ? remove : undefined}
    />
  );
}

/**
 * The last option has an empty key, so work and decks can be left without a course.
 */
const courseOptions = (courses: readonly Course[]): PillOption<string>[] => [
  ...courses.map((course) => ({ key: course.id, label: courseName(course), accent: course.color })),
  { key: '', label: t('study.noCourse') },
];

/**
 * Weight and grade are null while their fields are empty. The record calls the weight weightPct,
 * and save does the renaming.
 */
type AssignmentDraft = {
  title: string;
  courseId: string;
  dueISO: string;
  weight: number | null;
  grade: number | null;
  done: boolean;
};

/**
 * Saving brings the figures into range: a weight of 130 becomes 100 and an empty one 0, while an
 * empty grade stays null. A grade of 0 still marks the work as handed in, because only null counts
 * as no grade. The hint about the scale works on the draft and changes nothing: 8.5 is shown next
 * to 85, 10 still gets the hint, and 0 gets none.
 */
export function AssignmentSheet({
  assignment: edited,
  onClose,
}: {
  assignment: Edited<Assignment>;
  onClose: () => void;
}) {
  const app = useAppNow();
  const { courses, assignments } = useApp();
  // Null for a new assignment, which then starts in the only course if there is exactly one, and
  // otherwise without a course.
  const assignment = useEdited(edited, assignments);
  const fields: RecordField<AssignmentDraft>[] = [
    {
      key: 'title',
      kind: 'title',
      label: assignment ? t('study.assign.section') : t('study.modal.newAssign'),
      placeholder: t('study.modal.assignTitlePlaceholder'),
      problem: ({ title }) => (title.trim() ? null : t('study.modal.missingAssign')),
    },
    {
      key: 'courseId',
      kind: 'choice',
      label: t('study.modal.courseLabel'),
      // Without courses the list would hold nothing but the option for no course.
      when: () => courses.length > 0,
      options: courseOptions(courses),
    },
    { key: 'dueISO', kind: 'day', icon: 'calendar-outline', label: t('study.modal.dueLabel') },
    {
      key: 'weight',
      kind: 'number',
      icon: 'pie-chart-outline',
      label: t('study.modal.weightLabel'),
      unit: '%',
    },
    {
      key: 'grade',
      kind: 'number',
      icon: 'ribbon-outline',
      label: t('study.modal.gradeLabel'),
      unit: '%',
      more: !assignment,
    },
    {
      key: 'done',
      kind: 'switch',
      icon: 'checkmark-circle-outline',
      label: t('study.modal.doneLabel'),
      more: !assignment,
    },
  ];
  // An assignment with a grade counts as handed in.
  const save = ({ weight, grade, done, ...rest }: AssignmentDraft) =>
    void saveAssignment(app, {
      ...rest,
      id: assignment?.id,
      done: done || grade !== null,
      weightPct: clamp(weight ?? 0, 0, 100),
      grade: grade === null ? null : clamp(round(grade, 1), 0, 100),
    });
  /** Warns about a grade up to 10, because many schools use that scale, but the app expects percentages. */
  const gradeHint = ({ grade }: AssignmentDraft) =>
    grade && grade <= 10
      ? t('study.modal.outOfTen', { grade: figure(grade, 1), percent: figure(grade * 10, 0) })
      : null;
  // The title is read for the message before the removal runs. As with courses, this is only
  // passed on when a record exists.
  const remove = () => {
    onClose();
    withUndo(app, t('study.assign.deleted', { title: assignmentTitle(assignment!) }), () =>
      removeAssignment(app, assignment!.id),
    );
  };
  return (
    <RecordSheet<AssignmentDraft>
      visible={edited !== null}
      onClose={onClose}
      fields={fields}
      initial={{
        title: assignment?.title ?? '',
        courseId: assignment?.courseId ?? (courses.length === 1 ? courses[0]!.id : ''),
        dueISO: assignment?.dueISO ?? '',
        weight: assignment?.weightPct || null,
        grade: assignment?.grade ?? null,
        done: assignment?.done ?? false,
      }}
      draftName="assignment"
      edited={assignment?.id}
      follows={gradeHint}
      action={assignment ? t('common.save') : t('study.modal.addAssign')}
      onSave={save}
      onDelete={assignment ? remove : undefined}
    />
  );
}

/**
 * Only creates decks, so it takes a plain visible flag instead of a record. The course is part of
 * the draft's name, which keeps a draft begun for one course apart from that of another.
 */
export function DeckSheet({
  visible,
  courseId,
  onClose,
  onAdded,
}: {
  visible: boolean;
  /** The initially selected course. */
  courseId: string;
  onClose: () => void;
  /**
   * Receives the id that addDeck returns, so the caller can go on with the new deck.
   */
  onAdded: (id: string) => void;
}) {
  const app = useAppNow();
  const { courses } = useApp();
  return (
    <RecordSheet
      visible={visible}
      onClose={onClose}
      fields={[
        {
          key: 'name',
          kind: 'title',
          label: t('study.deck.nameLabel'),
          placeholder: t('study.deck.namePlaceholder'),
          problem: ({ name }) => (name.trim() ? null : t('study.deck.missing')),
        },
        {
          key: 'courseId',
          kind: 'choice',
          label: t('study.deck.courseLabel'),
          // Hidden without courses; the draft then keeps the course it was opened with.
          when: () => courses.length > 0,
          options: courseOptions(courses),
        },
      ]}
      initial={{ name: '', courseId }}
      draftName={`deck-${courseId}`}
      action={t('study.deck.create')}
      onSave={(draft) => onAdded(addDeck(app, draft.name, draft.courseId))}
    />
  );
}

/**
 * The ring adds 2 of padding and 2 of border on each side of the 38 wide circle, so a choice takes
 * up 46 in width.
 */
const styles = StyleSheet.create({
  choice: { gap: spacing.sm, paddingVertical: spacing.sm },
  colours: { flexDirection: 'row', justifyContent: 'space-between' },
  ring: { padding: 2, borderWidth: 2, borderRadius: radius.full },
  colour: {
    width: 38,
    height: 38,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: radius.full,
  },
});
