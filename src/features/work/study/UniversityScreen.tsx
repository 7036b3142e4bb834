/*
 * Puts the whole study page together from the stored courses, assignments and decks. Lists and
 * averages are derived from those records while rendering; the local state merely says which sheet
 * is open and for what. Rows and headings set that state, and the sheets at the end read it and
 * clear it on closing. The sheets stand outside the check for an empty page, so the first course
 * can be added from there. Tapping an assignment in the hill scrolls to its row through the map of
 * views.
 */
import { useMemo, useRef, useState } from 'react';
import { View } from 'react-native';
import { sum } from '#/core/stats';
import type { ScreenProps } from '#/data/routes';
import { t } from '#/i18n/t';
import { lectureHall } from '#/rules/work/exam';
import { currentGPA } from '#/rules/work/grades';
import type { Assignment, Course, FlashDeck } from '#/rules/work/record';
import { useApp, useLoaded } from '#/state/app';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { useCalmRows } from '#/ui/lists/useCalmRows';
import { Screen } from '#/ui/screen/Screen';
import { useScrollTo } from '#/ui/screen/useScrollTo';
import { EmptyState } from '#/ui/surfaces/EmptyState';
import { Fold } from '#/ui/surfaces/Fold';
import { Dashed, Panel } from '#/ui/surfaces/Panel';
import { BigNumber } from '#/ui/text/BigNumber';
import { Heading } from '#/ui/text/Heading';
import { Words } from '#/ui/text/Words';
import { useToday } from '#/ui/useToday';
import { ModuleHistory } from '#/ui/widgets/ModuleHistory';
import { CardSheet } from './CardSheet';
import { DeckCard } from './Decks';
import { AverageGoal, NeededGrade } from './GradeTools';
import { type ReviewSession, ReviewSheet, reviewOf } from './ReviewSheet';
import { gpaText, StudyHill } from './StudyHill';
import { AssignmentRow, CourseRow } from './StudyRows';
import { AssignmentSheet, CourseSheet, DeckSheet, type Edited } from './StudySheets';

/**
 * Stands in for a missing date and compares as later than a date of any earlier year.
 */
const LAST = '9999';
/**
 * Dates are compared as strings, earliest first, with undated work at the end: "2025-03-10" comes
 * before an empty date, which is read as "9999".
 */
const byDay = (a: Assignment, b: Assignment) => (a.dueISO || LAST).localeCompare(b.dueISO || LAST);

/** Courses, assignments, flashcards, and the grades that are still needed. */
export function UniversityScreen({ embedded = false }: ScreenProps<'University'>) {
  const { courses, assignments, flashDecks } = useApp();
  // Until the three lists are loaded, neither the empty state nor the content appears; otherwise
  // lists that aren't read yet would look like a page without records.
  const isRead = useLoaded('courses', 'assignments', 'flashDecks');
  const today = useToday();
  const [course, setCourse] = useState<Edited<Course>>(null);
  const [assignment, setAssignment] = useState<Edited<Assignment>>(null);
  // Null keeps the sheet closed, an empty string opens it without a course, and an id selects that
  // course. Visibility must therefore be tested against null, not by truthiness.
  const [deckFor, setDeckFor] = useState<string | null>(null);
  // Also set by the deck sheet once a deck is added, so creating a deck leads straight on to its
  // first cards.
  const [cardsFor, setCardsFor] = useState<string | null>(null);
  const [review, setReview] = useState<ReviewSession | null>(null);
  const { page, goTo } = useScrollTo();
  // One map for the life of the screen, from assignment id to the view of its row in the open
  // list. A row that unmounts leaves null behind, so a lookup may give null or undefined. Changing
  // it causes no render.
  const rows = useRef(new Map<string, View | null>()).current;

  const hall = useMemo(() => lectureHall(assignments, today), [assignments, today]);
  // filter makes a new array, so the sort doesn't reorder the stored assignments.
  const open = useMemo(() => assignments.filter(({ done }) => !done).sort(byDay), [assignments]);
  // The swapped arguments reverse the order: the latest date comes first, and undated work stands
  // before it.
  const done = useMemo(
    () => assignments.filter((one) => one.done).sort((a, b) => byDay(b, a)),
    [assignments],
  );
  const credits = sum(courses.map((one) => one.credits));
  const gpa = useMemo(() => currentGPA(courses, assignments), [courses, assignments]);
  // A row that leaves the open list was either marked as done or removed, and this test tells the
  // two apart. The page draws the calm rows, whereas the hill counts the open ones, so the two can
  // differ for a while.
  const calm = useCalmRows(open, ({ id }) => done.some((one) => one.id === id));
  // Undefined if there is no such course, as for an assignment without one; the rows accept that.
  const courseOf = (id: string) => courses.find((one) => one.id === id);
  // Shared by the open and the finished list. In the open list a wrapping view adds the ref for
  // scrolling.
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
  // One deck or assignment is enough for the full page, even without a course.
  const isEmpty = !courses.length && !assignments.length && !flashDecks.length;
  const addCourse = () => setCourse('new');

  return (
    <Screen
      ref={page}
      embedded={embedded}
      title={t('study.title')}
      subtitle={
        courses.length
          ? [
              `${courses.length} ${t('study.widget.courses', { count: courses.length })}`,
              credits > 0 && t('study.course.credits', { count: credits }),
            ]
              .filter(Boolean)
              .join(', ')
          : t('study.subtitle')
      }
      right={<RoundButton icon="add" label={t('study.course.add')} onPress={addCourse} />}
    >
      {isRead && isEmpty && (
        <EmptyState
          icon="school"
          title={t('study.empty.title')}
          description={t('study.empty.description')}
          action={{ label: t('study.empty.action'), icon: 'add', onPress: addCourse }}
        />
      )}
      {isRead && !isEmpty && (
        <>
          <StudyHill
            hall={hall}
            gpa={gpa}
            pending={open.length}
            courses={courses}
            assignments={assignments}
            decks={flashDecks}
            onAssignment={({ id }) => goTo(rows.get(id))}
            onStudy={study}
            onMakeCards={setDeckFor}
            embedded={embedded}
          />
          <Heading
            right={
              hall ? (
                <BigNumber size="numericLarge" unit={gpa === null ? undefined : t('study.hero.gpaOf')}>
                  {gpaText(gpa)}
                </BigNumber>
              ) : undefined
            }
          >
            {t('study.hero.gpa')}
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
              <Words as="h4">{t('study.course.add')}</Words>
            </Dashed>
          )}
          <Heading right={t('common.add')} onPress={() => setAssignment('new')}>
            {t('study.assign.section')}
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
              <Words tone="secondary">{t('study.assign.none')}</Words>
            </Dashed>
          )}
          {done.length > 0 && (
            <Fold flat title={t('study.assign.done', { count: done.length })}>
              {done.map(row)}
            </Fold>
          )}
          <Heading right={t('study.deck.new')} onPress={() => setDeckFor('')}>
            {t('study.deck.section')}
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
              <Words tone="secondary">{t('study.deck.none')}</Words>
            </Dashed>
          )}
          <NeededGrade courses={courses} assignments={assignments} onWeigh={setAssignment} />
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
