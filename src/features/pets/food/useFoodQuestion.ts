import { useEffect, useRef, useState } from 'react';
import { t } from '#/i18n/t';
import { checkFood } from '#/rules/pets/petFood';
import { findAI } from '#/services/ai/hasAI';
import { aiPetFoodInfo, type PetFoodVerdict } from '#/services/ai/prompts/pets';
import { useNewest } from '#/ui/useNewest';
import { type Eater, type Said, sayAbout, sayVerdict } from './answer';

/** If the app knows the food, it answers after this pause in typing. */
const PAUSE_MS = 350;

/** A question about a food, and its answer. If the app doesn't know the food, the AI is asked. */
export function useFoodQuestion(eater: Eater) {
  const [text, setText] = useState('');
  const [asked, setAsked] = useState('');
  const [verdict, setVerdict] = useState<PetFoodVerdict | null>(null);
  const { busy, ask: askNewest, stop } = useNewest();

  const waiting = useRef<ReturnType<typeof setTimeout>>(undefined);

  const take = (food: string) => {
    clearTimeout(waiting.current);
    stop();
    setAsked(food);
    setVerdict(null);
  };

  // biome-ignore lint/correctness/useExhaustiveDependencies: only a new text is looked at
  useEffect(() => {
    const food = text.trim();
    if (!food || food === asked) return;
    // The old answer must disappear when the text changes: "pollo" is allowed, but "pollo con oignon" is unknown.
    const isKnown = checkFood(food, eater).finding !== 'unknown';
    waiting.current = setTimeout(() => take(isKnown ? food : ''), PAUSE_MS);
    return () => clearTimeout(waiting.current);
  }, [text]);

  async function ask(food = text.trim(), about = eater) {
    take(food);
    if (!food || checkFood(food, about).finding !== 'unknown') return;
    // Without an AI the app says that it doesn't know the food, and where there is a vet.
    if (!(await findAI())) return;
    const { species, breed, allergies } = about;
    const told = await askNewest(() => aiPetFoodInfo(food, species, { breed, allergies }));
    if (told?.answer) setVerdict(told.answer);
  }

  const isUnsure = Boolean(verdict?.isUnsure);
  const own = asked ? sayAbout(asked, eater) : null;
  const said: Said | null = verdict && !isUnsure ? sayVerdict(verdict, eater) : own;
  return {
    text,
    /** The food that the answer is about. */
    asked,
    isThinking: busy,
    /** The AI couldn't be reached, so the user can try again. */
    isUnsure,
    problem: verdict?.problem ?? '',
    said: busy && own ? { ...own, word: '', reason: t('petFood.thinking') } : said,
    write: (next: string) => {
      setText(next);
      if (!next.trim()) take('');
    },
    ask,
    askAbout: (food: string) => {
      setText(food);
      void ask(food);
    },
    clear: () => {
      setText('');
      take('');
    },
  };
}
