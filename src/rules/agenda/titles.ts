import { facts, fold, hasAnyWord, hasWord } from '#/core/text';
import type { EventCategory } from '#/data/agenda/categories';
import { whoseIs, withoutMereWords } from '#/rules/profile/whose';

const MEDICAL =
  /\b(medic[oa]s?\b|doctor|dentist|odontolog|ginecolog|pediatr|dermatolog|oftalmolog|oculista|cardiolog|(electro|eco)cardiogram|ergometria|traumatolog|oncolog|neurolog|urolog|ha?ematolog|endocrin|reumatolog|rheumatolog|neumolog|nefrolog|nephrolog|podolog|audiolog|otorrino|ultraso[nu]|ecografia|radiografia|resonancia|(?<!reunion de )analisis(?! (?:del? (?!sangre|orina|heces)|financier|tecnic|dafo))|analitica|vacuna|hospital|clinic|quirofano|fisio|psicolog|psiquiatr|terapia|terapeut|partera|matrona|gynaecolog|gynecolog|paediatric|blood test|x ?-?ray|mri\b|vaccin|jab\b|gp appointment|nurse\b|enfermer[oa]\b|physio|psycholog|psychiatr|therap|counsel|midwife|surgery|check-?up)/;

const LESSON =
  /\b(lectures?|seminar\w*|midterms?|parcial|quiz|asignatura|estudiar|study|clases?|class(es)?|curso|course)\b/;
const SUBJECT = /\w(ologia|ology|iatria|iatry)\b|\b(surgery|cirugia)\b/;
const EXAM = /\b(examen|exams?|finals?)\b/;
const SUBJECT_OF_EXAM = /\w(ologia|ology|iatria|iatry|terapia|therapy)\b|\b(surgery|cirugia)\b/;

/** Whether somebody studies medicine there instead of needing it: "Physiology exam", "Clase de Psicología". */
export function isStudied(title: unknown): boolean {
  const said = fold(title);
  return (LESSON.test(said) && SUBJECT.test(said)) || (EXAM.test(said) && SUBJECT_OF_EXAM.test(said));
}

/** Who has yet to ask for a day hasn't one: "llamar al pediatra", but not "call with Dr Smith". */
export const LEADS_UP = /\b(pedir|reservar|llamar|preguntar|comprar|book|call(?! with)|ask|buy)\b/;
const BEGINS_SO = new RegExp(`^${LEADS_UP.source}`);
const leadsUp = (title: unknown): boolean => BEGINS_SO.test(fold(title));

/** Whether an event is an appointment with somebody who treats people, by what it is called. */
export const isMedicalTitle = (title: unknown): boolean =>
  MEDICAL.test(fold(title)) && !leadsUp(title) && !isStudied(title);

type Named = { name: string };

/** Whether an appointment is an animal's: "Vacuna de Rocky" is none of the user's own health. */
export function isForPet(title: unknown, pets: readonly Named[]): boolean {
  const names = pets.map(({ name }) => name);
  return (
    whoseIs(title, { pets }) === 'pet' || hasAnyWord(withoutMereWords(String(title ?? ''), names), names)
  );
}

/** What is shown of something that may be a child's: two "Pediatra" of one afternoon need to say whose each is. */
export function titleOf(
  { title, childId }: { title: string; childId?: string | null },
  children: readonly { id: string; name: string }[],
): string {
  const child = childId && children.find(({ id }) => id === childId)?.name;
  return child && !hasWord(title, child) ? facts(title, child) : title;
}

/** The category of an event of which nothing else is known than what it is called. */
export const categoryOfTitle = (title: unknown, pets: readonly Named[]): 'medical' | 'other' =>
  isMedicalTitle(title) && !isForPet(title, pets) ? 'medical' : 'other';

/** The category of a new event, as the AI has found it; but an animal's appointment and a nurse's shift aren't medical. */
export function ownCategory(
  event: { title?: string; category?: EventCategory; durationMin?: number },
  pets: readonly Named[],
): EventCategory {
  const { title, category = categoryOfTitle(title, pets) } = event;
  const isOther = leadsUp(title) || isShift(event) || isForPet(title, pets);
  return category === 'medical' && isOther ? 'other' : category;
}

const SHIFT = /\b(turno|guardia|trabajo|jornada|oficina|shift|work|office|on call)\b/;

/** A dinner with the people from work is shorter. */
const SHORTEST_SHIFT = 4 * 60;

/** Whether an event is somebody's day at work: it takes its hours, but isn't what makes a day too full. */
export const isShift = ({ title, durationMin = 0 }: { title?: string; durationMin?: number }): boolean =>
  durationMin >= SHORTEST_SHIFT && SHIFT.test(fold(title));

const FLIGHT = /\b(vuelo|avion|aeropuerto|flight|plane|airport)\b/;

export const isFlight = ({ title }: { title?: string }): boolean => FLIGHT.test(fold(title));
