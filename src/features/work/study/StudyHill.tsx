/*
 * Renders the top block of the study page in one of two forms, chosen by whether a hall is passed
 * in. With a hall it shows the exam's board, the seats and at most one button, which leads to a
 * deck with due cards or to making cards. Without one it shows the average, a line that explains
 * it and the number of pending assignments. Nothing is stored here: taps leave through the
 * callbacks, and the moment that decides which cards are due comes from useThisMoment.
 */
import { fixedFigure } from '#/i18n/figure';
import { t } from '#/i18n/t';
import type { Hall } from '#/rules/work/exam';
import { dueCards } from '#/rules/work/flashcards';
import { gradedState } from '#/rules/work/grades';
import type { Assignment, Course, FlashDeck } from '#/rules/work/record';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { Hill } from '#/ui/surfaces/Hill';
import { BigNumber } from '#/ui/text/BigNumber';
import { Words } from '#/ui/text/Words';
import { Board, ExamBoard, Seats } from './LectureHall';
import { useThisMoment } from './useThisMoment';

/**
 * Tests for null and not for a falsy value, so an average of 0 is still written as a figure.
 */
export const gpaText = (gpa: number | null): string => (gpa === null ? '—' : fixedFigure(gpa, 2));

/** The days until the next exam, or, if nothing has a date, the grades of the courses. */
export function StudyHill({
  hall,
  gpa,
  pending,
  courses,
  assignments,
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
  assignments: readonly Assignment[];
  decks: readonly FlashDeck[];
  onAssignment: (assignment: Assignment) => void;
  onStudy: (deck: FlashDeck) => void;
  onMakeCards: (courseId: string) => void;
  embedded: boolean;
}) {
  const now = useThisMoment();
  if (!hall) {
    // Where only some courses have credits, the grades of the others don't count.
    const isGraded = gradedState(courses, assignments).some(({ points }) => points !== null);
    return (
      <Hill embedded={embedded}>
        <Board>
          <BigNumber unit={gpa === null ? undefined : t('study.hero.gpaOf')}>{gpaText(gpa)}</BigNumber>
          <Words as="h3">{t(`study.hero.${gpa !== null ? 'gpa' : isGraded ? 'noCredits' : 'noGpa'}`)}</Words>
          {pending > 0 && <Words tone="secondary">{t('study.hero.pending', { count: pending })}</Words>}
        </Board>
      </Hill>
    );
  }
  const { courseId } = hall.exam;
  const own = decks.filter((deck) => deck.courseId === courseId);
  // The first deck in list order with a due card wins, and the button counts that deck alone: with
  // 0 and 4 due cards in two decks, it offers the second with 4. If the course has decks but
  // nothing is due, there is no button.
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
          title={t('study.hero.review', { count: dueCards(deck.cards, now).length })}
          onPress={() => onStudy(deck)}
        />
      ) : own.length ? null : (
        <PrimaryButton
          tone="white"
          fullWidth
          leadingIcon="albums"
          title={t('study.hero.makeCards')}
          onPress={() => onMakeCards(courseId)}
        />
      )}
    </Hill>
  );
}
