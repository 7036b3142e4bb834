import type { readMedicineCourse } from '#/rules/notes/saidCourse';
import { navigate } from '#/services/navigation';
import { keepDraft } from '#/ui/forms/useDraft';

/**
 * Opens the form of a medicine with what was said of its doses: it has a place for all of them, and an event comes once a
 * day at most.
 */
export function openCourse(course: NonNullable<ReturnType<typeof readMedicineCourse>>): void {
  keepDraft('medication', course);
  navigate('Meds', { add: true });
}
