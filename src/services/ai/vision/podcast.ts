import { readList, readText } from '#/core/read';
import { pick } from '#/i18n/pick';
import { asData } from '../ask';
import { inAppLanguage, jsonPrompt } from '../jsonPrompt';
import { askRecord } from './look';

/** One spoken paragraph. The marks in square brackets are not read aloud: they give the voice its breath. */
export type PodcastSegment = { speaker: 'A'; text: string };

/** About two minutes of speech. */
const PODCAST_LENGTH = 1750;

export const PODCAST_SCRIPT_PROMPT = (summary: string) =>
  `${jsonPrompt({
    task: pick(
      `Convierte este resumen en el guion de UN solo presentador de pódcast que suena del todo real: una persona con carisma que le cuenta el tema al oyente cara a cara, sin leer; cálida, con chispa y fiel al contenido. Nunca hay una segunda persona: ni diálogo, ni nombres, ni saludos a un compañero.

Cuatro claves para sonar humano:
1. Muletillas y giros naturales al hablar, y preguntas al aire que el propio presentador responde.
2. Marcas de voz de la tercera versión de ElevenLabs, entre corchetes y dentro del texto: no se leen, dan emoción y aliento. [laughs] y [chuckles] en lo gracioso o sorprendente; [sighs] y [exhales] al cambiar de tema; [breathes] antes de algo importante; [pauses] para el suspense; [excited]; [curious] al preguntar; [whispers] en una confidencia. Una o dos por párrafo, solo donde ayudan de verdad.
3. Ritmo: abre con un gancho, desarrolla los puntos con energía variada y cierra de verdad con una conclusión cálida; nunca te quedes a medias.
4. Cobertura compacta: todos los puntos importantes del resumen, directos y sin relleno; todo cabe en un audio seguido de unos 2 minutos.`,
      `Turn this summary into the script of ONE single podcast host who sounds fully real: one charismatic person telling the listener the topic face to face, not reading; warm, witty and faithful to the content. There is never a second person: no dialogue, no names, no greeting to a co-host.

Four keys to sound human:
1. Natural spoken fillers and turns, and rhetorical questions that the host answers.
2. Audio tags of ElevenLabs’ version-3 voice, in square brackets inside the text: they are not read aloud, they give emotion and breath. [laughs] and [chuckles] for funny or surprising bits; [sighs] and [exhales] for transitions; [breathes] before something important; [pauses] for suspense; [excited]; [curious] when posing a question; [whispers] for confidences. One or two per paragraph, only where they truly help.
3. Rhythm: open with a hook, develop the points with varied energy, and truly close with a warm conclusion; never stop midway.
4. Compact coverage: every important point of the summary, direct and without filler, the whole fitting one continuous audio of about 2 minutes.`,
    ),
    answer: {
      segments: [{ text: pick('un párrafo hablado con sus marcas', 'a spoken paragraph with its tags') }],
    },
    rules: [
      inAppLanguage(),
      pick('De 4 a 6 párrafos cortos. Ningún dato inventado.', '4 to 6 short paragraphs. No invented facts.'),
    ],
  })}\n\n${pick('RESUMEN:', 'SUMMARY:')}\n${asData(summary, 8000)}`;

/** Writes the script in which one voice tells a summary. */
export async function buildPodcastScript({
  summaryText,
  signal,
}: {
  summaryText: string;
  signal?: AbortSignal;
}): Promise<PodcastSegment[] | null> {
  if (typeof summaryText !== 'string' || !summaryText) return null;
  return askRecord({
    prompt: PODCAST_SCRIPT_PROMPT(summaryText),
    maxTokens: 4096,
    signal,
    read: (answer) => {
      const paragraphs = readList(answer.segments, ({ text }) => readText(text));
      let length = 0;
      const fits = (text: string, at: number) => {
        length += text.length + 1;
        return length <= PODCAST_LENGTH || at < 2;
      };
      const end = paragraphs.findIndex((text, at) => !fits(text, at));
      const told = end < 0 ? paragraphs : paragraphs.slice(0, end);
      return told.length ? told.map((text) => ({ speaker: 'A' as const, text })) : null;
    },
  });
}
