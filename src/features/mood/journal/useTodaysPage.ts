import type { DayKey } from '#/core/days';
import { GOOD_LINES, goodLines, hasContent, noteAfter, pageOn } from '#/rules/mood/journal';
import { writePage } from '#/state/actions/journal';
import { useApp, useLoaded } from '#/state/app';
import { useDraft } from '#/ui/forms/useDraft';
import { useLeftUnsaved } from '#/ui/forms/useLeftUnsaved';
import { useSaveOnLeave } from '../useSaveOnLeave';

type Draft = {
  good: string[];
  note: string;
  /** The stored note at the moment when the user began to edit it. */
  before: string;
};

/** The text of today's page, and how it is saved. */
export function useTodaysPage(day: DayKey) {
  const app = useApp();
  const isRead = useLoaded('journal');
  const page = pageOn(app.journal, day);
  const stored = page?.note ?? '';
  const initial: Draft = { good: goodLines(page?.good), note: stored, before: stored };
  const { draft, isTouched, change, clear } = useDraft(initial, `journal:${day}`);

  const save = () => {
    // Before the journal is read, the stored note isn't known. The draft is kept until the next visit.
    if (!isTouched || !isRead) return;
    writePage(app, { good: draft.good, note: noteAfter(stored, draft.note, draft.before) }, day);
    clear();
  };
  useSaveOnLeave(save);
  useLeftUnsaved<Draft>('journal:', { day, isRead }, ({ good, note, before = '' }, of) => {
    const earlier = pageOn(app.journal, of);
    const known = earlier?.note ?? '';
    writePage(
      app,
      {
        good: good ?? goodLines(earlier?.good),
        note: note === undefined ? known : noteAfter(known, note, before),
      },
      of,
    );
    return known;
  });
  return {
    good: draft.good,
    note: draft.note,
    isComplete: draft.good.filter((line) => line.trim()).length === GOOD_LINES,
    isBlank: !hasContent(draft),
    isTouched,
    setLine: (at: number, line: string) =>
      change({ good: draft.good.map((known, place) => (place === at ? line : known)) }),
    setNote: (note: string) => change({ note, before: draft.note.trim() === stored ? stored : draft.before }),
    save,
  };
}

export type TodaysPage = ReturnType<typeof useTodaysPage>;
