/*
 * Asks a model for the fact sheet of a species and reads the JSON answer into a fixed shape. The
 * prompt names the species and its kind as far as they are known, and the system text describes
 * the fields and rules. One reader serves both the real answer and the fallback, so callers find
 * the same fields either way.
 */
import { readText, recordOr, textList } from '#/core/read';
import { pick } from '#/i18n/pick';
import { promptCall } from '../ask';
import { inAppLanguage, jsonPrompt } from '../jsonPrompt';

/**
 * Null marks a text that is not known, and an empty list does the same for the lists, so a screen
 * has to expect gaps in any field.
 */
export type SpeciesDetail = {
  scientificName: string | null;
  commonNames: string[];
  description: string | null;
  habitat: string | null;
  care: string[];
  funFacts: string[];
  safety: string | null;
};

const SYS_SPECIES_DETAIL = () =>
  jsonPrompt({
    task: pick(
      'Eres divulgador de naturaleza. Escribes la ficha de una especie para quien acaba de encontrarla: clara, cierta y con gusto por contarla.',
      'You write about nature for everyone. You write the fact sheet of a species for someone who has just come across it: clear, true and a pleasure to read.',
    ),
    answer: {
      scientificName: pick('nombre científico, o null', 'scientific name, or null'),
      commonNames: [pick('otros nombres comunes en español', 'other common names in English')],
      description: pick(
        'cómo es y cómo vive, en 3 a 5 frases',
        'what it is like and how it lives, in 3 to 5 sentences',
      ),
      habitat: pick('dónde vive, en 1 o 2 frases', 'where it lives, in 1 or 2 sentences'),
      care: [
        pick(
          'si es una planta, 3 a 6 cuidados; si es un animal, cómo respetarlo',
          'for a plant, 3 to 6 care tips; for an animal, how to respect it',
        ),
      ],
      funFacts: [pick('3 a 5 curiosidades ciertas', '3 to 5 true curiosities')],
      safety: pick(
        'si es tóxica, venenosa o está protegida, qué tener en cuenta; si no, null',
        'when it is toxic, venomous or protected, what to keep in mind; else null',
      ),
    },
    rules: [
      inAppLanguage(),
      pick('Nunca digas que algo silvestre se puede comer.', 'Never say that something wild can be eaten.'),
      pick('Lo que no sepas con certeza va a null.', 'What you don’t know for certain is null.'),
    ],
  });

/**
 * A kind that is missing or neither "plant" nor "animal" becomes the general "a species", so the
 * sentence in the prompt stays whole.
 */
const kindPhrase = (kind?: string | null) => {
  if (kind === 'plant') return pick('una planta', 'a plant');
  return kind === 'animal' ? pick('un animal', 'an animal') : pick('una especie', 'a species');
};

/**
 * Takes any value: what is no record is read as an empty one, which gives null texts and empty
 * lists. The lists may hold up to 8 entries, somewhat more than the prompt asks for, so a slightly
 * long answer isn't cut.
 */
function readDetail(answer: unknown): SpeciesDetail {
  const said = recordOr(answer);
  return {
    scientificName: readText(said.scientificName),
    commonNames: textList(said.commonNames, 8),
    description: readText(said.description),
    habitat: readText(said.habitat),
    care: textList(said.care, 8),
    funFacts: textList(said.funFacts, 8),
    safety: readText(said.safety),
  };
}

/** The fact sheet of a species that was recognised in a photo; an empty one where there is no answer. */
export function aiSpeciesDetail({
  name,
  kind,
}: {
  name?: string | null;
  kind?: string | null;
  lang?: string;
}): Promise<SpeciesDetail> {
  const known = readText(name);
  // A known name is quoted as JSON, so quotation marks in it can't end the string early. Without
  // one, the prompt speaks of the one in the photo.
  const species = known ? JSON.stringify(known) : pick('la de la foto', 'the one in the photo');
  return promptCall({
    system: SYS_SPECIES_DETAIL(),
    prompt: pick(
      `La especie identificada es ${species} (${kindPhrase(kind)}). Redacta su ficha divulgativa completa.`,
      `The identified species is ${species} (${kindPhrase(kind)}). Write its complete accessible fact sheet.`,
    ),
    maxTokens: 900,
    read: readDetail,
    // Reading null yields the empty sheet, so the fallback keeps the shape of SpeciesDetail
    // without a second definition.
    otherwise: () => readDetail(null),
  });
}
