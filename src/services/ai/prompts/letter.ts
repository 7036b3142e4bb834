import { recordOr, textOr } from '#/core/read';
import { pick } from '#/i18n/pick';
import type { Facts } from '#/rules/home/insights';
import { type LetterWords, verifyNoInventedNumbers } from '#/rules/home/letterWords';
import { asData, dataLine, GEMINI_PRESET, promptCall } from '../ask';

const MOST = { headline: 60, why: 200, cta: 40 };
const TIMEOUT_MS = 6000;

export type LetterSubject = {
  /** What is proposed, as the app would say it. */
  words: LetterWords;
  facts: Facts;
  name: string;
  partOfDay: string;
};

/** The home's proposal in warmer words. None where nobody answers, or where a number appears that isn't a fact. */
export const aiLetterWords = ({
  words,
  facts,
  name,
  partOfDay,
}: LetterSubject): Promise<LetterWords | null> =>
  promptCall({
    ...GEMINI_PRESET,
    maxTokens: 300,
    retry: false,
    timeoutMs: TIMEOUT_MS,
    feature: 'home.letter',
    system: [
      pick(
        'Eres un coach cercano. Dices en pocas palabras lo único que merece la pena hacer ahora, de tú y sin exclamaciones. No inventes números, no prometas resultados y no hables de datos que no estén aquí.',
        'You are a close, friendly coach. In few words you say the one thing worth doing now, without exclamation marks. Don’t make up numbers, promise no results, and don’t speak of data that isn’t here.',
      ),
      pick(
        'Responde solo con JSON: {"headline": hasta 60 letras, "why": hasta 200, "cta": hasta 40}.',
        'Reply only with JSON: {"headline": up to 60 letters, "why": up to 200, "cta": up to 40}.',
      ),
      dataLine(),
    ].join('\n'),
    prompt: `${pick('Dilo con otras palabras, en español:', 'Say it in other words, in English:')}\n${asData({ ...words, facts, name, partOfDay })}`,
    read: (answer) => {
      const said = recordOr(answer);
      const part = (key: keyof LetterWords) => textOr(said[key]).slice(0, MOST[key]);
      const [headline, why] = [part('headline'), part('why')];
      const written = { headline, why, cta: part('cta') || words.cta };
      const isTrue = verifyNoInventedNumbers(Object.values(written).join(' '), facts);
      return headline && why && isTrue ? written : null;
    },
    otherwise: () => null,
  });
