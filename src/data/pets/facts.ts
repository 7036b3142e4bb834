/*
 * Describes the life stages of dogs and cats and gives short facts about them, as fixed bilingual
 * data built at load. LIFE_STAGES divides a life into age ranges, and PET_FACTS holds facts that
 * may point to one of those stages through stageKey. That link is a plain string matched within
 * the same animal, so the two tables have to be changed together.
 */
import type { TextPair } from '#/i18n/pick';

/**
 * Neighbouring stages share their limit: "young" for a dog is 1 to 3 and "adult" 3 to 8. A lookup
 * that counts both ends in finds two stages at exactly 3 years, so one end has to be left out.
 */
export type PetLifeStage = {
  /**
   * Unique within one animal only: "young", "adult" and "senior" exist for dogs and for cats with
   * different ages. A key needs its species beside it.
   */
  key: string;
  /**
   * Equals the maxYears of the stage before it, and 0 for the first, so no age falls between two
   * stages. Moving one limit means changing both numbers.
   */
  minYears: number;
  /**
   * The last stage ends at 99, far beyond the age of a dog or cat, so it needs no special case for
   * a missing end. It isn't a life expectancy, and a progress bar over this range would hardly
   * move.
   */
  maxYears: number;
  name: TextPair;
  desc: TextPair;
};
/**
 * The texts lie directly on the fact, unlike the name and desc of a stage, so a fact can itself be
 * passed where a TextPair is expected. Without a stageKey it belongs to no particular age.
 */
export type PetFact = TextPair & { emoji: string; stageKey?: string };

/**
 * The arguments go by position: two ages, the name in Spanish and English, then the description in
 * the same order. Four strings in a row mean that swapped languages still compile.
 */
const stage = (
  key: string,
  minYears: number,
  maxYears: number,
  es: string,
  en: string,
  descEs: string,
  descEn: string,
): PetLifeStage => ({ key, minYears, maxYears, name: { es, en }, desc: { es: descEs, en: descEn } });

/** In the order of age, from birth on. */
export const LIFE_STAGES: Record<'dog' | 'cat', readonly PetLifeStage[]> = {
  dog: [
    stage(
      'puppy',
      0,
      1,
      'Cachorro',
      'Puppy',
      'Aprende más que nunca y duerme casi todo el día.',
      'Learning more than ever, and asleep most of the day.',
    ),
    stage(
      'young',
      1,
      3,
      'Joven',
      'Young',
      'Mucha energía: paseos largos y juegos con la nariz.',
      'Lots of energy: long walks and games for the nose.',
    ),
    stage(
      'adult',
      3,
      8,
      'Adulto',
      'Adult',
      'En su mejor momento. La rutina le da calma.',
      'In the prime of life. Routine brings calm.',
    ),
    stage(
      'senior',
      8,
      99,
      'Mayor',
      'Senior',
      'Paseos más cortos y más a menudo, y una cama blanda.',
      'Shorter walks, more often, and a soft bed.',
    ),
  ],
  cat: [
    stage(
      'kitten',
      0,
      1,
      'Gatito',
      'Kitten',
      'Todo es un juguete. Juega con él varias veces al día.',
      'Everything is a toy. Play several times a day.',
    ),
    stage(
      'young',
      1,
      6,
      'Joven',
      'Young',
      'Ágil y curioso: necesita trepar y cazar, aunque sea un plumero.',
      'Agile and curious: needs to climb and hunt, if only a feather.',
    ),
    stage(
      'adult',
      6,
      10,
      'Adulto',
      'Adult',
      'Más tranquilo. Vigila que no engorde.',
      'Calmer. Watch the weight.',
    ),
    stage(
      'senior',
      10,
      99,
      'Mayor',
      'Senior',
      'Duerme más y salta menos. Ponle escalones hasta su sitio.',
      'More sleep, fewer jumps. Put steps up to the favourite spot.',
    ),
  ],
};

/**
 * A fact without a stage gets no stageKey property at all, as spreading undefined adds nothing.
 * The last argument isn't checked against LIFE_STAGES: a misspelt key compiles and matches no
 * stage.
 */
const fact = (emoji: string, es: string, en: string, stageKey?: string): PetFact => ({
  emoji,
  es,
  en,
  ...(stageKey && { stageKey }),
});

/**
 * Both animals have one fact for each of their four stages, in the order of age, and then six
 * without a stage. Choosing those of the current stage plus the general ones leaves seven. The
 * first stage is "puppy" for dogs but "kitten" for cats, so a fact can't be moved between the
 * lists without looking at its key.
 */
export const PET_FACTS: Record<'dog' | 'cat', readonly PetFact[]> = {
  dog: [
    fact(
      '🦷',
      'Pierde los dientes de leche hacia los cuatro meses: por eso muerde todo.',
      'The milk teeth fall out at about four months: that is why everything gets chewed.',
      'puppy',
    ),
    fact(
      '🎓',
      'Las lecciones de cinco minutos funcionan mejor que las largas.',
      'Five-minute lessons work better than long ones.',
      'young',
    ),
    fact(
      '😌',
      'Un paseo en el que puede oler cansa más que uno rápido.',
      'A walk with time to sniff is more tiring than a fast one.',
      'adult',
    ),
    fact(
      '🛋️',
      'Una rampa o un escalón le ahorra dolor al subir al sofá.',
      'A ramp or a step saves pain on the way up to the sofa.',
      'senior',
    ),
    fact(
      '👃',
      'Huele de diez mil a cien mil veces mejor que tú.',
      'That nose is ten thousand to a hundred thousand times better than yours.',
    ),
    fact(
      '🐾',
      'La huella de su nariz es única, como la de tu dedo.',
      'The print of the nose is unique, like that of your finger.',
    ),
    fact('💤', 'Cuando mueve las patas dormido, sueña.', 'Paws that move in sleep are dreaming.'),
    fact(
      '👂',
      'Oye sonidos el doble de agudos que los que oyes tú.',
      'Dogs hear sounds twice as high as you do.',
    ),
    fact(
      '🥵',
      'Apenas suda: se refresca jadeando. Con calor, agua y sombra.',
      'Dogs hardly sweat: panting cools them. In the heat, water and shade.',
    ),
    fact('🧠', 'Puede aprender más de cien palabras.', 'A dog can learn more than a hundred words.'),
  ],
  cat: [
    fact(
      '🍼',
      'Los ojos de todos los gatitos son azules al principio.',
      'All kittens have blue eyes at first.',
      'kitten',
    ),
    fact(
      '🪶',
      'Una partida de caza de diez minutos antes de cenar le hace dormir de noche.',
      'Ten minutes of hunting games before dinner help everybody sleep.',
      'young',
    ),
    fact(
      '📦',
      'Una caja de cartón le da seguridad: ve sin que lo vean.',
      'A cardboard box feels safe: seeing without being seen.',
      'adult',
    ),
    fact(
      '🌡️',
      'Con los años busca el calor: una manta al sol es un regalo.',
      'Old cats seek warmth: a blanket in the sun is a present.',
      'senior',
    ),
    fact(
      '😻',
      'Si te mira y cierra los ojos despacio, confía en ti. Hazlo tú también.',
      'A slow blink means trust. Blink back.',
    ),
    fact('👅', 'No nota el sabor dulce.', 'Cats can’t taste sweetness.'),
    fact('😴', 'Duerme de 12 a 16 horas al día.', 'Cats sleep 12 to 16 hours a day.'),
    fact('🦘', 'Salta hasta cinco o seis veces su altura.', 'Cats jump five to six times their height.'),
    fact(
      '🗣️',
      'Los adultos maúllan sobre todo a las personas, casi nunca entre ellos.',
      'Grown cats meow mostly at people, hardly ever at each other.',
    ),
    fact(
      '🧭',
      'Con los bigotes mide si cabe por un hueco.',
      'The whiskers measure whether a gap is wide enough.',
    ),
  ],
};
