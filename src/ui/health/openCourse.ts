import { clamp } from '#/core/read';
import { capitalise } from '#/core/text';
import { t } from '#/i18n/t';
import { isForPet } from '#/rules/agenda/titles';
import { finalizeTimes, timeKey } from '#/rules/health/medicationTimes';
import type { readMedicineCourse } from '#/rules/notes/saidCourse';
import type { Pet } from '#/rules/pets/record';
import { navigate } from '#/services/navigation';
import { keepDraft } from '#/ui/forms/useDraft';

type Course = NonNullable<ReturnType<typeof readMedicineCourse>>;

/** "Apoquel" of "Apoquel de Nía" and "Nia: Apoquel": an accent may be missing. */
function withoutName(told: string, name: string): string {
  const named = `${name.replace(/[^a-z0-9]/gi, '.')}(?:['’]s)?(?!\\p{L})`;
  const rest = told.replace(
    new RegExp(`(?:(?:^|\\s)(?:de|para|a|for|of|to))?(?:^|\\s)${named}[\\s,:]*`, 'iu'),
    ' ',
  );
  return capitalise(rest.trim());
}

/** An animal's alarms ring at most so often a day. */
const MOST_OFTEN = 4;

/**
 * Opens the form of a medicine with what was said of its doses: it has a place for all of them, and an event comes once a
 * day at most. That of a pet stands on the pet's page.
 */
export function openCourse(course: Course, pets: readonly Pet[]): void {
  const told = [course.name, course.notes].filter(Boolean).join(', ');
  const pet = pets.find((one) => isForPet(told, [one]));
  if (!pet) {
    keepDraft('medication', course);
    navigate('Meds', { add: true });
    return;
  }
  const { dose, notes, durationDays, rhythm } = course;
  const medicine = withoutName(course.name, pet.name);
  const filled = rhythm
    ? {
        name: withoutName(told, pet.name),
        // Its alarms have no end: whoever reads them sees for how long it is given.
        dose: [dose, durationDays && t('meds.days', { count: durationDays })].filter(Boolean).join(', '),
        often: String(clamp(rhythm.times.length, 1, MOST_OFTEN)),
        times: finalizeTimes(rhythm.times).map(timeKey),
        withFood: rhythm.withFood,
      }
    : // How often it is given is asked, with what else was typed beside it.
      { name: medicine, dose: [pet.name, medicine].filter(Boolean).reduce(withoutName, notes), often: '' };
  keepDraft(`petMed-${pet.id}`, filled);
  navigate('PetDetail', { petId: pet.id, focus: 'meds' });
}
