import { parseDay } from '#/core/days';
import { uid } from '#/core/ids';
import { withoutId, withPatch } from '#/core/lists';
import { t } from '#/i18n/t';
import { writeDate } from '#/i18n/time';
import { type CardGrade, makeCard, scheduleCard } from '#/rules/work/flashcards';
import type { Assignment, Course, FlashCard, FlashDeck } from '#/rules/work/record';
import type { Live } from '../store';
import { logActivity } from './activity';

type Kept<T extends { id: string }> = Partial<T> & { id?: string };

/** Adds a course, or writes the fields into a known one. Only a new one is logged. */
export function saveCourse(app: Live, { id, ...course }: Kept<Course> & { name: string }): string {
  const name = course.name.trim();
  if (id) {
    app.setCourses((courses) => withPatch(courses, id, { ...course, name }));
    return id;
  }
  const added: Course = { credits: 0, schedule: [], ...course, name, id: uid() };
  app.setCourses((courses) => [...courses, added]);
  logActivity(app, {
    module: 'university',
    kind: 'university.course.add',
    title: name,
    subtitle: t('uni.course.credits', { count: added.credits }),
    ref: added.id,
    source: added.source ?? 'user',
  });
  return added.id;
}

/** What belongs to a course stays when it goes: it is then work without a course. */
export const removeCourse = (app: Live, id: string): void => app.setCourses((all) => withoutId(all, id));

const dayMonth = (day: string): string => {
  const date = parseDay(day);
  return date ? writeDate(date, { day: 'numeric', month: 'short' }) : '';
};

export function saveAssignment(app: Live, { id, ...work }: Kept<Assignment> & { title: string }): string {
  const title = work.title.trim();
  if (id) {
    app.setAssignments((all) => withPatch(all, id, { ...work, title }));
    return id;
  }
  const none = { courseId: '', dueISO: '', weightPct: 0, grade: null, done: false } as const;
  const added: Assignment = { ...none, ...work, title, id: uid() };
  app.setAssignments((all) => [...all, added]);
  const course = app.courses.find((one) => one.id === added.courseId);
  logActivity(app, {
    module: 'university',
    kind: 'university.assignment.add',
    title,
    subtitle: dayMonth(added.dueISO) || undefined,
    detail: {
      ...(course && { [t('uni.modal.courseLabel')]: course.name || t('uni.untitledCourse') }),
      ...(added.dueISO && { [t('uni.modal.dueLabel')]: dayMonth(added.dueISO) }),
      ...(added.weightPct && { [t('uni.modal.weightLabel')]: `${added.weightPct} %` }),
    },
    ref: added.id,
    source: added.source ?? 'user',
  });
  return added.id;
}

export const toggleAssignment = (app: Live, id: string): void =>
  app.setAssignments((all) => withPatch(all, id, ({ done }) => ({ done: !done })));

export const removeAssignment = (app: Live, id: string): void =>
  app.setAssignments((all) => withoutId(all, id));

export function addDeck(app: Live, name: string, courseId = ''): string {
  const deck: FlashDeck = { id: uid(), name: name.trim(), courseId, cards: [], createdMs: Date.now() };
  app.setFlashDecks((decks) => [...decks, deck]);
  return deck.id;
}

export const removeDeck = (app: Live, id: string): void => app.setFlashDecks((decks) => withoutId(decks, id));

const changeCards = (app: Live, deckId: string, change: (cards: FlashCard[]) => FlashCard[]) =>
  app.setFlashDecks((decks) => withPatch(decks, deckId, ({ cards }) => ({ cards: change(cards) })));

export const addCard = (app: Live, deckId: string, question: string, answer: string): void =>
  changeCards(app, deckId, (cards) => [...cards, makeCard(uid(), question, answer, Date.now())]);

/** How well a card was known just now decides when it comes back. */
export const gradeCard = (app: Live, deckId: string, cardId: string, grade: CardGrade): void =>
  changeCards(app, deckId, (cards) =>
    withPatch(cards, cardId, (card) => scheduleCard(card, grade, Date.now())),
  );
