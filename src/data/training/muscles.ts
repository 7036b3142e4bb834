/** Sets a week: the least that has an effect, the best number, and the most that a body recovers from. */
export type VolumeLandmarks = { mev: number; mav: number; mrv: number };
/**
 * Terms are in lower case and without accents, such as 'extension de cuadriceps', so an exercise's
 * name has to be in that form before it is compared. A regular expression stands where a plain
 * substring would match too much: the one for curls passes over 'curl femoral'. As the first match
 * decides, a broad term has to come after the narrower ones it contains: 'pullover' counts for
 * pecho because that rule stands before the one with 'pull'.
 */
export type ExerciseRule = { groups: readonly string[]; terms: readonly (string | RegExp)[] };

/**
 * The same numbers as the rows for pecho, piernas and hombros, but written out separately, so a
 * change here does not reach those rows.
 */
export const DEFAULT_LANDMARKS: VolumeLandmarks = { mev: 8, mav: 16, mrv: 22 };

/**
 * The keys carry accents and must be spelled like the groups in SESSION_MUSCLE_RULES: 'bíceps'
 * finds a row here, 'biceps' does not, and a record with string keys lets the wrong one compile.
 * Each row keeps mev < mav < mrv.
 */
export const SESSION_VOLUME_LANDMARKS: Record<string, VolumeLandmarks> = {
  pecho: { mev: 8, mav: 16, mrv: 22 },
  espalda: { mev: 10, mav: 18, mrv: 25 },
  piernas: { mev: 8, mav: 16, mrv: 22 },
  hombros: { mev: 8, mav: 16, mrv: 22 },
  bíceps: { mev: 6, mav: 14, mrv: 20 },
  tríceps: { mev: 6, mav: 14, mrv: 18 },
  core: { mev: 6, mav: 12, mrv: 20 },
};

/** The first rule with a term in the exercise's name decides, so "peso muerto rumano" is back and legs. */
export const SESSION_MUSCLE_RULES: readonly ExerciseRule[] = [
  { groups: ['espalda', 'piernas'], terms: ['peso muerto', 'deadlift', 'hip thrust', 'empuje de cadera'] },
  {
    groups: ['piernas'],
    terms: [
      'sentadilla',
      'squat',
      'levantarse de la silla',
      'chair stand',
      'prensa',
      'leg press',
      'zancada',
      'lunge',
      'desplante',
      'extension de cuadriceps',
      'extensiones de cuadriceps',
      'extension de pierna',
      'extensiones de pierna',
      'leg extension',
      'curl femoral',
      'leg curl',
      'gemelo',
      'pantorrilla',
      'calf',
      'rdl',
      'bulgara',
      'bulgarian',
      'step up',
      'subida al cajon',
      'aductor',
      'abductor',
      'hack',
    ],
  },
  {
    groups: ['pecho'],
    terms: [
      'press de banca',
      'press banca',
      'bench press',
      'press inclinado',
      'press declinado',
      'press de pecho',
      'press pecho',
      'chest press',
      'apertura',
      'fly',
      'cruce de poleas',
      'crossover',
      'peck',
      'pec deck',
      'flexion',
      'push up',
      'pullover',
    ],
  },
  {
    groups: ['espalda'],
    terms: [
      'dominada',
      'chin up',
      'jalon',
      'pull',
      'remo',
      'row',
      'encogimiento',
      'shrug',
      'trapecio',
      'pajaro',
      'hiperextension',
      'good morning',
    ],
  },
  {
    groups: ['hombros'],
    terms: [
      'press militar',
      'military press',
      'overhead press',
      'arnold',
      'elevacion lateral',
      'elevaciones lateral',
      'elevacion frontal',
      'elevaciones frontal',
      'lateral raise',
      'front raise',
      'deltoide',
      'hombro',
      'shoulder',
    ],
  },
  {
    groups: ['bíceps'],
    terms: [/curl(?!\s*femoral)/, 'biceps', 'martillo', 'hammer', 'predicador', 'preacher', 'concentrado'],
  },
  {
    groups: ['tríceps'],
    terms: ['triceps', 'press frances', 'skull crusher', 'pushdown', 'fondos', 'dips', 'kickback'],
  },
  {
    groups: ['core'],
    terms: [
      'abdominal',
      'plancha',
      'plank',
      'crunch',
      'elevacion de pierna',
      'elevaciones de pierna',
      'leg raise',
      'oblicuo',
      'russian twist',
      'giro ruso',
      'hollow',
      'ab wheel',
      'core',
      'mountain climber',
    ],
  },
  // Last, so that names which already have a group keep it.
  { groups: ['espalda'], terms: ['superman', 'back extension'] },
  { groups: ['core'], terms: ['dead bug', 'bird dog', 'pallof'] },
  { groups: ['piernas'], terms: ['talones', 'heel raise', 'glute', 'paso lateral', 'side step'] },
];

/**
 * Names without accents, so they fit VOLUME_LANDMARKS and MUSCLE_RULES and not the session tables.
 * The list is written by hand: a new group has to be added here as well as in
 * SESSION_VOLUME_LANDMARKS.
 */
export const MUSCLE_GROUPS = ['pecho', 'espalda', 'piernas', 'hombros', 'biceps', 'triceps', 'core'] as const;

/**
 * Replaces the first 'í' and no other accented letter, which is enough for 'bíceps' and 'tríceps'.
 * A group with a different accent would pass through unchanged.
 */
const plain = (group: string) => group.replace('í', 'i');

/** The same landmarks and rules under keys without accents; the strength score knows a few names more. */
export const VOLUME_LANDMARKS: Record<string, VolumeLandmarks> = Object.fromEntries(
  Object.entries(SESSION_VOLUME_LANDMARKS).map(([group, landmarks]) => [plain(group), landmarks]),
);

/**
 * Looked up by the group's name before plain() has run, so an entry for an accented group would
 * need the accent in its key. 'pushup' is needed because the term 'push up', with its space, does
 * not match it.
 */
const MORE_TERMS: Record<string, readonly string[]> = { piernas: ['sissy', 'glute'], pecho: ['pushup'] };

/**
 * Keeps the order of the session rules, yet the added terms can change which rule decides. 'glute
 * kickback' falls to tríceps in the session rules through 'kickback', while here 'glute' already
 * matches in the first rule for piernas alone. The length check keeps the additions out of the
 * rule shared by espalda and piernas. The empty array at the end is needed because spreading false
 * or undefined into an array throws.
 */
export const MUSCLE_RULES: readonly ExerciseRule[] = SESSION_MUSCLE_RULES.map(({ groups, terms }) => ({
  groups: groups.map(plain),
  terms: [...terms, ...((groups.length === 1 && MORE_TERMS[groups[0]!]) || [])],
}));

/** The movements that the strength score adds up. The first with a term in the exercise's name decides. */
export const LIFT_PATTERNS = [
  {
    pattern: 'push',
    label: 'press',
    terms: [
      'press de banca',
      'press banca',
      'bench press',
      'press inclinado',
      'press de pecho',
      'press pecho',
      'chest press',
      'flexion',
      'push up',
      'pushup',
      'fondos',
      'dips',
    ],
  },
  {
    pattern: 'pull',
    label: 'row',
    terms: ['dominada', 'pull up', 'pullup', 'chin up', 'jalon', 'pulldown', 'remo', 'row'],
  },
  {
    pattern: 'squat',
    label: 'squat',
    terms: ['sentadilla', 'squat', 'prensa', 'leg press', 'hack', 'zancada', 'lunge', 'bulgara', 'bulgarian'],
  },
  {
    pattern: 'hinge',
    label: 'deadlift',
    terms: ['peso muerto', 'deadlift', 'hip thrust', 'rdl', 'good morning'],
  },
  {
    pattern: 'press',
    label: 'ohp',
    terms: ['press militar', 'military press', 'overhead press', 'press de hombro', 'press hombro', 'arnold'],
  },
] as const;

/**
 * Becomes a union of the literal pattern values, which works because LIFT_PATTERNS is declared 'as
 * const'; without that it would be plain string. Don't mix it up with the labels: the pattern
 * 'press' is the overhead row labelled 'ohp', while the label 'press' belongs to the pattern
 * 'push'.
 */
export type LiftPattern = (typeof LIFT_PATTERNS)[number]['pattern'];
