import { noteFailure } from '#/core/failure';
import { textOr } from '#/core/read';
import { getLang } from '#/i18n/language';
import { pick } from '#/i18n/pick';
import { withoutMarks } from '#/rules/coach/sentences';
import { SAFETY_PREAMBLE } from '#/rules/mood/crisis';
import { dataLine } from '../ask';
import { figuresStand } from '../jsonPrompt';
import { buildSystemPrompt } from '../persona';
import { AI_TIMEOUT_MS, askGeminiText, askOnce, prose } from '../transport';

/** The system text for every short text that is written for the user. */
export const SYS_COACH = (): string =>
  buildSystemPrompt({
    extraSystem: [
      pick(
        'Le hablas de tú, en prosa breve y natural: sin títulos, sin listas, sin frases hechas.',
        'You speak to them directly, in short, natural prose: no headings, no lists, no clichés.',
      ),
      figuresStand(),
      dataLine(),
    ].join('\n\n'),
  });

/** A few sentences in the coach's voice, without the marks of what a model stresses. A failure of the connection is thrown. */
export const coachSays = (prompt: string, maxTokens: number): Promise<string> =>
  askOnce(prompt, { system: SYS_COACH(), maxTokens }).then(withoutMarks);

/** Puts the limits first where a model answers someone who may be unwell. */
export const _withSafety = (system: string): string => `${SAFETY_PREAMBLE(getLang())}\n\n${system}`;

/**
 * A text that needs some thought: the model that writes best is asked first, then the quickest one. If neither answers,
 * the reason is thrown. Each has half of the time limit.
 */
export async function reflectViaGemini(system: string, prompt: string, maxTokens = 480): Promise<string> {
  const timeoutMs = AI_TIMEOUT_MS / 2;
  const tries = [
    () =>
      askGeminiText({
        system,
        prompt,
        model: 'gemini-2.5-flash',
        thinkingBudget: 0,
        // This model counts more tokens for the same text, which would break off with a lower limit.
        maxTokens: Math.max(1500, maxTokens * 3),
        timeoutMs,
      }).then(prose),
    () => askOnce(prompt, { system, maxTokens, model: 'haiku', timeoutMs }),
  ];
  let problem: unknown = null;
  for (const ask of tries) {
    try {
      const text = textOr(await ask());
      if (text) return text;
    } catch (error) {
      noteFailure(error);
      problem = error;
    }
  }
  if (problem) throw problem;
  return '';
}
