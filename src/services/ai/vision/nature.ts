import { oneOf, readText, textList } from '#/core/read';
import { pick } from '#/i18n/pick';
import { inAppLanguage, jsonPrompt } from '../jsonPrompt';
import { lookAt, type Photo } from './look';

const SPECIES_KINDS = ['plant', 'animal', 'other'] as const;
const CONFIDENCES = ['alta', 'media', 'baja'] as const;

export type SpeciesIdentification = {
  kind: (typeof SPECIES_KINDS)[number];
  commonName: string | null;
  scientificName: string | null;
  confidence: (typeof CONFIDENCES)[number];
  facts: string[];
  care: string[];
  safety: string[];
  note: string;
};

export const _defaultSpeciesNote = () =>
  pick(
    'Una foto puede engañar: no comas, toques ni trates nada fiándote solo de ella.',
    'A photo can mislead: don’t eat, touch or treat anything because of it alone.',
  );

export const SPECIES_PROMPT = () =>
  jsonPrompt({
    task: pick(
      'Eres biólogo de campo. Identifica la planta o el animal principal de la foto.',
      'You are a field biologist. Identify the main plant or animal in the photo.',
    ),
    answer: {
      kind: pick(
        '"plant", "animal" u "other" (hongos, líquenes…)',
        '"plant", "animal" or "other" (fungi, lichens…)',
      ),
      commonName: pick('nombre común en español, o null', 'common name in English, or null'),
      scientificName: pick('nombre científico, o null', 'scientific name, or null'),
      confidence: pick(
        '"alta", "media" o "baja": cuánto se ve de lo que distingue a la especie',
        '"alta" (high), "media" (medium) or "baja" (low): how much can be seen of what sets the species apart',
      ),
      facts: [pick('2 a 4 datos interesantes y ciertos', '2 to 4 interesting, true facts')],
      care: [pick('si es una planta, 2 a 4 cuidados', 'for a plant, 2 to 4 care tips')],
      safety: [
        pick(
          'si es tóxico, venenoso, irritante o protegido, dilo lo primero, también de plantas y hongos; si es un animal, qué hacer y qué no cerca de él',
          'when it is toxic, venomous, irritating or protected, say so first, also of plants and fungi; for an animal, what to do and not to do near it',
        ),
      ],
      note: pick('una advertencia corta si hace falta, o null', 'a short warning when needed, or null'),
    },
    rules: [
      inAppLanguage(),
      pick('Nunca digas que algo silvestre se puede comer.', 'Never say that something wild can be eaten.'),
      pick(
        'Si dudas entre especies parecidas, nombra el género y baja la confianza.',
        'When in doubt between similar species, name the genus and lower the confidence.',
      ),
    ],
  });

export const identifySpecies = (photo: Photo): Promise<SpeciesIdentification | null> =>
  lookAt(photo, {
    prompt: SPECIES_PROMPT(),
    maxTokens: 700,
    read: (answer) => {
      const word = (value: unknown) => readText(value)?.toLowerCase();
      const found = {
        kind: oneOf(word(answer.kind), SPECIES_KINDS, 'other'),
        commonName: readText(answer.commonName),
        scientificName: readText(answer.scientificName),
        confidence: oneOf(word(answer.confidence), CONFIDENCES, 'media'),
        facts: textList(answer.facts),
        care: textList(answer.care),
        safety: textList(answer.safety),
        note: readText(answer.note) ?? _defaultSpeciesNote(),
      };
      return found.commonName || found.scientificName || found.facts.length ? found : null;
    },
  });
