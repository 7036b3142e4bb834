import { useEffect, useRef } from 'react';
import { type DayKey, isDayKey } from '#/core/days';
import { helpIfWorrying } from '#/services/crisisHelp';
import { draftsUnder, dropDraft } from './useDraft';

type Noted = { note: string };

/**
 * What was written on an earlier day and not saved, because the tab was closed at night, is put on that day's page.
 * `names` is how the drafts of all days begin. `save` answers what the note said before.
 */
export function useLeftUnsaved<Draft extends Noted>(
  names: string,
  { day, isRead }: { day: DayKey; isRead: boolean },
  save: (typed: Partial<Draft>, day: DayKey) => string,
): void {
  const latest = useRef(save);
  latest.current = save;
  useEffect(() => {
    if (!isRead) return;
    void draftsUnder<Draft>(names).then((left) => {
      for (const [of, typed] of left) {
        if (!isDayKey(of) || of >= day) continue;
        const before = latest.current(typed, of);
        dropDraft(names + of);
        // Nobody has seen these words yet.
        helpIfWorrying(typed.note, before);
      }
    });
  }, [names, day, isRead]);
}
