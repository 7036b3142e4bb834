import { useEffect, useRef, useState } from 'react';
import { DAY } from '#/core/days';
import { isRecord, recordOr, textOr } from '#/core/read';
import type { QuestionnaireAnswers } from '#/rules/questionnaire/engine';
import { createCache } from '#/storage/stored';

/** The answers of an unfinished questionnaire, and the step at which the user has stopped. */
export type Draft = { answers: QuestionnaireAnswers; step: string };

/**
 * Stored with the records, so that they are deleted with them. Old drafts are removed. There are fewer questionnaires than
 * `most`: one that was begun must not push out another.
 */
const drafts = createCache<Draft | null>({
  key: '@velmora:drafts',
  most: 60,
  maxAge: 3 * DAY,
  read: (kept) => (isRecord(kept) ? { answers: recordOr(kept.answers), step: textOr(kept.step) } : undefined),
});

/** Deletes the answers that were kept under this name, because something was made of them. */
export const forgetAnswers = (name: string): void => void drafts.set(name, null);

/** Stores the answers of a questionnaire until it is finished, so that they survive closing the app. */
export function useQuestionDraft(name: string) {
  /** Undefined until the stored draft is loaded. */
  const [found, setFound] = useState<Draft | null>();
  const isOver = useRef(false);
  useEffect(() => {
    drafts.get(name).then(setFound, () => setFound(null));
  }, [name]);
  return {
    found,
    keep: (draft: Draft) => {
      if (!isOver.current) void drafts.set(name, draft);
    },
    /** Deletes the draft, because the questionnaire is finished. */
    finish: () => {
      isOver.current = true;
      forgetAnswers(name);
    },
    /** Keeps storing answers, because the user has returned to the questions. */
    reopen: () => {
      isOver.current = false;
    },
  };
}
