import { t } from '#/i18n/t';
import { appendCoachEntry } from '#/services/coach/dailyCoach';

/** How to take back what the coach has done, by its entry in the journal, for as long as the app runs. */
const undos = new Map<string, () => void>();

export const keepUndo = (entry: string, undo: () => void): void => void undos.set(entry, undo);

export const canTakeBack = (entry: string | undefined): boolean => entry !== undefined && undos.has(entry);

/** Only once, even after several taps. Returns what the coach says then. */
export function takeBack(entry: string): string | null {
  const undo = undos.get(entry);
  if (!undo) return null;
  undos.delete(entry);
  undo();
  const text = t('coach.move.undone');
  void appendCoachEntry({ kind: 'action', text });
  return text;
}
