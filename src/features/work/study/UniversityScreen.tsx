import { useMemo, useRef, useState } from 'react';
import { View } from 'react-native';
import type { DayKey } from '#/core/days';
import { sum } from '#/core/stats';
import { facts } from '#/core/text';
import type { ScreenProps } from '#/data/routes';
import { fixedFigure } from '#/i18n/figure';
import { t } from '#/i18n/t';
import { type Hall, lectureHall } from '#/rules/work/exam';
import { dueCards } from '#/rules/work/flashcards';
import {
  courseAveragePct,
  currentGPA,
  percentToLetter,
  pointsToLetter,
  readGrade,
} from '#/rules/work/grades';
import type { Assignment, Course, FlashDeck } from '#/rules/work/record';
import { toggleAssignment } from '#/state/actions/study';
import { useApp, useLoaded } from '#/state/app';
import { running } from '#/state/running';
import { useAccentColours } from '#/ui/accent';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { Tick } from '#/ui/choices/Tick';
import { useCalmRows } from '#/ui/lists/useCalmRows';
import { Screen } from '#/ui/screen/Screen';
import { useWayTo } from '#/ui/screen/useWayTo';
import { EmptyState } from '#/ui/surfaces/EmptyState';
import { Fold } from '#/ui/surfaces/Fold';
import { Hill } from '#/ui/surfaces/Hill';
import { Dashed, Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { BigNumber } from '#/ui/text/BigNumber';
import { Heading } from '#/ui/text/Heading';
import { Words } from '#/ui/text/Words';
import { useToday } from '#/ui/useToday';
import { ModuleHistory } from '#/ui/widgets/ModuleHistory';
import { CardSheet } from './CardSheet';
import { DeckCard } from './Decks';
import { AverageGoal, NeededGrade } from './GradeTools';
import { Board, ExamBoard, Seats } from './LectureHall';
import { type ReviewSession, ReviewSheet, reviewOf } from './ReviewSheet';
import { AssignmentSheet, CourseSheet, DeckSheet, type Edited } from './StudySheets';
import { useThisMoment } from './useThisMoment';
import { courseName, courseNote, dueCaption, fmtDue, letterText, percentText, titleOf } from './words';

const gpaText = (gpa: number | null): string => (gpa === null ? '—' : fixedFigure(gpa, 2));

/** A course by its grade: the final one where it is known, else that of its average so far. */
function CourseRow({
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
          {average === null ? (letter ? '' : t('uni.course.noGrade')) : percentText(average)}
        </Words>
      }
    />
  );
}

function AssignmentRow({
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
  const { id, done, dueISO, weightPct, grade } = assignment;
  const isLate = !done && dueISO !== '' && dueISO < today;
  return (
    <Thing
      leading={
        <Tick
          done={done}
          color={course?.color}
          label={titleOf(assignment)}
          onPress={() => toggleAssignment(running.state, id)}
        />
      }
      title={titleOf(assignment)}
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

const LAST = '9999';
const byDay = (a: Assignment, b: Assignment) => (a.dueISO || LAST).localeCompare(b.dueISO || LAST);

/** The way to the exam, or where nothing has a day, how the courses stand. */
function StudyHill({
  hall,
  gpa,
  pending,
  courses,
  decks,
  onAssignment,
  onStudy,
  onMakeCards,
  embedded,
}: {
  hall: Hall | null;
  gpa: number | null;
  pending: number;
  courses: readonly Course[];
  decks: readonly FlashDeck[];
  onAssignment: (assignment: Assignment) => void;
  onStudy: (deck: FlashDeck) => void;
  onMakeCards: (courseId: string) => void;
  embedded: boolean;
}) {
  const now = useThisMoment();
  if (!hall)
    return (
      <Hill embedded={embedded}>
        <Board>
          <BigNumber unit={gpa === null ? undefined : t('uni.hero.gpaOf')}>{gpaText(gpa)}</BigNumber>
          <Words as="h3">{t(gpa === null ? 'uni.hero.noGpa' : 'uni.hero.gpa')}</Words>
          {pending > 0 && <Words tone="secondary">{t('uni.hero.pending', { count: pending })}</Words>}
        </Board>
      </Hill>
    );
  const { courseId } = hall.exam;
  const own = decks.filter((deck) => deck.courseId === courseId);
  const deck = own.find(({ cards }) => dueCards(cards, now).length > 0);
  return (
    <Hill embedded={embedded}>
      <ExamBoard hall={hall} course={courses.find(({ id }) => id === courseId)} />
      <Seats hall={hall} onAssignment={onAssignment} />
      {deck ? (
        <PrimaryButton
          tone="white"
          fullWidth
          leadingIcon="flash"
          title={t('uni.hero.review', { count: dueCards(deck.cards, now).length })}
          onPress={() => onStudy(deck)}
        />
      ) : own.length ? null : (
        <PrimaryButton
          tone="white"
          fullWidth
          leadingIcon="albums"
          title={t('uni.hero.makeCards')}
          onPress={() => onMakeCards(courseId)}
        />
      )}
    </Hill>
  );
}

/** Courses, what has to be handed in, flashcards, and which grade is still needed. */
export function UniversityScreen({ embedded = false }: ScreenProps<'University'>) {
  const { courses, assignments, flashDecks } = useApp();
  const isRead = useLoaded('courses', 'assignments', 'flashDecks');
  const today = useToday();
  const [course, setCourse] = useState<Edited<Course>>(null);
  const [assignment, setAssignment] = useState<Edited<Assignment>>(null);
  const [deckFor, setDeckFor] = useState<string | null>(null);
  const [cardsFor, setCardsFor] = useState<string | null>(null);
  const [review, setReview] = useState<ReviewSession | null>(null);
  const { page, goTo } = useWayTo();
  const rows = useRef(new Map<string, View | null>()).current;

  const hall = useMemo(() => lectureHall(assignments, today), [assignments, today]);
  const open = useMemo(() => assignments.filter(({ done }) => !done).sort(byDay), [assignments]);
  const done = useMemo(
    () => assignments.filter((one) => one.done).sort((a, b) => byDay(b, a)),
    [assignments],
  );
  const gpa = useMemo(() => currentGPA(courses, assignments), [courses, assignments]);
  const calm = useCalmRows(open, ({ id }) => done.some((one) => one.id === id));
  const courseOf = (id: string) => courses.find((one) => one.id === id);
  const row = (one: Assignment) => (
    <AssignmentRow
      key={one.id}
      assignment={one}
      course={courseOf(one.courseId)}
      today={today}
      onEdit={setAssignment}
    />
  );
  const study = (deck: FlashDeck) => setReview(reviewOf(deck));
  const isEmpty = !courses.length && !assignments.length && !flashDecks.length;
  const addCourse = () => setCourse('new');

  return (
    <Screen
      ref={page}
      embedded={embedded}
      title={t('uni.title')}
      subtitle={
        courses.length
          ? t('uni.hero.summary', {
              count: courses.length,
              credits: sum(courses.map(({ credits }) => credits)),
            })
          : t('uni.subtitle')
      }
      right={<RoundButton icon="add" label={t('uni.course.add')} onPress={addCourse} />}
    >
      {isRead && isEmpty && (
        <EmptyState
          icon="school"
          title={t('uni.empty.title')}
          description={t('uni.empty.description')}
          action={{ label: t('uni.empty.action'), icon: 'add', onPress: addCourse }}
        />
      )}
      {isRead && !isEmpty && (
        <>
          <StudyHill
            hall={hall}
            gpa={gpa}
            pending={open.length}
            courses={courses}
            decks={flashDecks}
            onAssignment={({ id }) => goTo(rows.get(id))}
            onStudy={study}
            onMakeCards={setDeckFor}
            embedded={embedded}
          />
          <Heading
            right={
              hall ? (
                <BigNumber size="numericLarge" unit={gpa === null ? undefined : t('uni.hero.gpaOf')}>
                  {gpaText(gpa)}
                </BigNumber>
              ) : undefined
            }
          >
            {t('uni.hero.gpa')}
          </Heading>
          {courses.length > 0 && (
            <Panel>
              {courses.map((one) => (
                <CourseRow
                  key={one.id}
                  course={one}
                  assignments={assignments}
                  onPress={() => setCourse(one)}
                />
              ))}
            </Panel>
          )}
          {(embedded || !courses.length) && (
            <Dashed onPress={addCourse}>
              <Words as="h4">{t('uni.course.add')}</Words>
            </Dashed>
          )}
          <Heading right={t('common.add')} onPress={() => setAssignment('new')}>
            {t('uni.assign.section')}
          </Heading>
          {calm.length > 0 ? (
            <Panel>
              {calm.map((one) => (
                <View key={one.id} ref={(view) => void rows.set(one.id, view)}>
                  {row(one)}
                </View>
              ))}
            </Panel>
          ) : (
            <Dashed onPress={() => setAssignment('new')}>
              <Words tone="secondary">{t('uni.assign.none')}</Words>
            </Dashed>
          )}
          {done.length > 0 && (
            <Fold lying title={t('uni.assign.done', { count: done.length })}>
              {done.map(row)}
            </Fold>
          )}
          <Heading right={t('uni.deck.new')} onPress={() => setDeckFor('')}>
            {t('uni.deck.section')}
          </Heading>
          {flashDecks.map((deck) => (
            <DeckCard
              key={deck.id}
              deck={deck}
              course={courseOf(deck.courseId)}
              onStudy={study}
              onAddCard={setCardsFor}
            />
          ))}
          {!flashDecks.length && (
            <Dashed onPress={() => setDeckFor('')}>
              <Words tone="secondary">{t('uni.deck.none')}</Words>
            </Dashed>
          )}
          <NeededGrade courses={courses} assignments={assignments} />
          <AverageGoal courses={courses} assignments={assignments} />
        </>
      )}
      <ModuleHistory module="university" />
      <CourseSheet course={course} onClose={() => setCourse(null)} />
      <AssignmentSheet assignment={assignment} onClose={() => setAssignment(null)} />
      <DeckSheet
        visible={deckFor !== null}
        courseId={deckFor ?? ''}
        onClose={() => setDeckFor(null)}
        onAdded={setCardsFor}
      />
      <CardSheet deckId={cardsFor} onClose={() => setCardsFor(null)} />
      <ReviewSheet session={review} onClose={() => setReview(null)} />
    </Screen>
  );
}
