import type { AgendaMove } from '#/rules/agenda/move';
import type { Said as SaidAlone } from '#/rules/notes/said';

export type Said = SaidAlone & {
  /** The appointment of the agenda that it tells a new time of. */
  move: AgendaMove | null;
};

/** What the parts of the screen know of the sentence. */
export type Reading = {
  /** The sentence as far as it was analysed. */
  sentence: string;
  said: Said;
  /** The same of the current text, whose last letters may not be analysed yet. */
  saidNow: () => Said;
  /** From when its "mañana" counts. */
  saidAt: () => Date;
  /** Empties the field, once everything was saved. */
  clear: () => void;
  /** Leaves only what is still to be saved. */
  setText: (rest: string) => void;
};
