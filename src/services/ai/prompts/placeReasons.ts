/*
 * Asks the model for a one-line reason to visit each of a list of places and returns the reasons
 * keyed by place name. The caller's loose input is first reduced to unique named places, which
 * then serve twice: as the lines of the prompt and as the keys looked up in the answer. A name the
 * model altered or made up is therefore left out. Without a usable place no request is made.
 */
import { isRecord, listOr, readNumber, readText, recordOr } from '#/core/read';
import { isEN } from '#/i18n/language';
import { asData, GEMINI_PRESET, promptCall } from '../ask';
import { askAbout, fact } from '../facts';
import { inAppLanguage, jsonPrompt, type Say, sayIn } from '../jsonPrompt';
import { destinationFact } from './tripExtras';

const SYS_PLACE_REASONS = (say: Say) =>
  jsonPrompt(
    {
      task: say(
        'Eres conserje de la ciudad. Das de cada sitio un motivo breve por el que merece la pena.',
        'You are a local concierge. For each place you give one short reason why it is worth a visit.',
      ),
      answer: {
        reasons: {
          [say('nombre exacto del sitio', 'exact name of the place')]: say(
            'el motivo, en una línea de 16 palabras como mucho',
            'the reason, on one line of 16 words at most',
          ),
        },
      },
      rules: [
        say(
          'Un motivo por sitio, bajo su nombre tal como se da. No repitas el nombre ni hagas elogios vacíos.',
          'One reason a place, under its name exactly as given. Neither repeat the name nor praise in general terms.',
        ),
        say(
          'Di qué lo hace especial (ambiente, cocina, vistas, valoración, ubicación) y, si encaja, únelo a los intereses del viajero.',
          'Say what makes it special (atmosphere, cuisine, views, rating, location) and, where it fits, tie it to the traveller’s interests.',
        ),
        inAppLanguage(say),
      ],
    },
    say,
  );

type NamedPlace = { name: string; rating: number | null };

/**
 * Bare strings count as well as records, so 'Prado' and { name: 'Prado', rating: 4.6 } each give a
 * place. The first entry of a name wins: with those two in that order, the rating stays null.
 */
function readPlaces(places: unknown): NamedPlace[] {
  const named = new Map<string, NamedPlace>();
  for (const place of listOr(places)) {
    const { name: said, rating } = isRecord(place) ? place : { name: place, rating: null };
    const name = readText(said);
    // A rating of zero or below, or one that readNumber gives nothing for, ends as null, and the
    // prompt line then shows the name alone.
    const stars = readNumber(rating) ?? 0;
    if (name && !named.has(name)) named.set(name, { name, rating: stars > 0 ? stars : null });
  }
  return [...named.values()];
}

/** One line for each of these places on why to go there, by its name. */
export async function aiPlaceReasons(asked: {
  places?: unknown;
  destination?: unknown;
  interests?: unknown;
  lang?: string | null;
}): Promise<{ reasons: Record<string, string> } | null> {
  const places = readPlaces(asked.places);
  if (!places.length) return null;
  // A null or missing lang follows the app. Otherwise just 'en' gives English: 'fr' would get the
  // Spanish texts.
  const say = sayIn(asked.lang == null ? isEN() : asked.lang === 'en');
  const lines = places.map(
    ({ name, rating }) => `- ${name}${rating ? ` (${say('valoración', 'rating')} ${rating})` : ''}`,
  );
  const question = askAbout(
    [
      destinationFact(asked.destination, say),
      fact(say('Intereses del viajero', 'Traveler interests'), asked.interests),
    ],
    say(
      'Sitios (da un motivo para CADA uno, con su nombre exacto como clave):',
      'Places (give one reason for EACH, keyed by its exact name):',
    ),
  );
  return promptCall({
    ...GEMINI_PRESET,
    system: SYS_PLACE_REASONS(say),
    prompt: `${question}\n${asData(lines.join('\n'))}`,
    maxTokens: 2500,
    read: (answer) => {
      const said = recordOr(recordOr(answer).reasons);
      const reasons = places.flatMap(({ name }) => {
        // hasOwn keeps a place called 'constructor' from picking up the inherited member of that
        // name as its reason.
        const reason = Object.hasOwn(said, name) && readText(said[name]);
        return reason ? [[name, reason] as const] : [];
      });
      // An answer that covers some of the places is still used; null means that none got a reason.
      return reasons.length ? { reasons: Object.fromEntries(reasons) } : null;
    },
  });
}
