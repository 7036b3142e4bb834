import { useEffect, useRef, useState } from 'react';
import { DAY } from '#/core/days';
import { isRecord, recordOr, textOr } from '#/core/read';
import type { QuestionnaireAnswers } from '#/rules/questionnaire/engine';
import { createCache } from '#/storage/stored';

/** Where somebody stands in a questionnaire that isn't finished. */
export type Draft = { answers: QuestionnaireAnswers; step: string };

/** They lie among the records, and go when those go. What nobody came back to is asked anew. */
const drafts = createCache<Draft | null>({
  key: '@velmora:drafts',
  most: 6,
  maxAge: 3 * DAY,
  read: (kept) => (isRecord(kept) ? { answers: recordOr(kept.answers), step: textOr(kept.step) } : undefined),
});

/** The answers to a questionnaire outlast a reload, and whoever closes it goes on where they were. */
export function useQuestionDraft(name: string) {
  /** Undefined until the device has answered. */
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
    /** It has been answered. */
    finish: () => {
      isOver.current = true;
      void drafts.set(name, null);
    },
    /** Somebody goes back to their answers after all. */
    reopen: () => {
      isOver.current = false;
    },
  };
}
