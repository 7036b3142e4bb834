import { DAY, HOUR } from '#/core/days';
import { isRecord, listOr, oneOf, textOr } from '#/core/read';
import { type Module, moduleByLog, moduleOf } from '#/data/modules';
import type { RouteName } from '#/data/routes';
import type { ToolAction } from './record';

/** A button under an answer that leads to a screen. */
export type ActionChip = { label: string; route: string; icon?: string };

/** One line of a card: the deed, and the words under which the user agrees to it. */
export type OfferedDeed = ToolAction & {
  title: string;
  /** Why it isn't advised, or what else has to be done. */
  note?: string;
  /** It can't be done as things are. */
  off?: boolean;
};

/** What became of a card: by their places in it, the deeds that were done and those that failed. */
export type CardOutcome = {
  done: number[];
  failed: number[];
  /** The lines that it has put on the user's own shopping list. */
  toBuy?: string[];
};

/** One line of the talk. */
export type ChatLine = {
  /** When it was said; no two lines have the same. */
  at: number;
  who: 'you' | 'assistant';
  text: string;
  /** The areas that the answer is about, by the names of the log. */
  areas?: string[];
  chips?: ActionChip[];
  deeds?: OfferedDeed[];
  /** How many deeds the text may promise that the assistant can't do. */
  dropped?: number;
  /** Missing while the card waits for a yes or a no. */
  outcome?: CardOutcome | 'discarded';
};

/** Only the newest lines are kept. */
const MOST_LINES = 40;

/** After this time the talk begins anew, because the user will want something else. */
const KEPT_MS = 3 * DAY;

/** The lines that are still shown. */
export const freshLines = (talk: readonly ChatLine[]): ChatLine[] =>
  talk.filter(({ at }) => Date.now() - at < KEPT_MS);

export const withLines = (talk: readonly ChatLine[], ...said: ChatLine[]): ChatLine[] =>
  [...freshLines(talk), ...said].slice(-MOST_LINES);

/** Old lines are read, too: what a reader leaves out would be kept aside as unreadable. */
export const readTalk = (stored: unknown): ChatLine[] =>
  listOr(stored).filter(
    (line): line is ChatLine =>
      isRecord(line) &&
      typeof line.at === 'number' &&
      typeof line.text === 'string' &&
      oneOf(line.who, ['you', 'assistant'], null) !== null,
  );

/** What still belongs to the question that is asked now. */
const SAME_TALK_MS = 6 * HOUR;

export const recentLines = (talk: readonly ChatLine[]): ChatLine[] =>
  talk.filter(({ at }) => Date.now() - at < SAME_TALK_MS);

// ---------- what the AI is told of the talk ----------

const MOST_TOLD = 6;
const LONGEST_TOLD = 600;

/** The last lines with what was proposed in them, so that "mejor el viernes" has something to change. */
export const lastTurns = (talk: readonly ChatLine[]): object[] =>
  talk.slice(-MOST_TOLD).map(({ who, text, deeds, outcome }) => ({
    who: who === 'you' ? 'person' : 'assistant',
    text: textOr(text, '', LONGEST_TOLD),
    ...(deeds && {
      proposed: deeds.map(({ toolId, params }, at) => ({ toolId, params, state: stateOf(outcome, at) })),
    }),
  }));

function stateOf(outcome: ChatLine['outcome'], at: number): string {
  if (!outcome) return 'waiting';
  if (outcome === 'discarded') return 'refused';
  return outcome.done.includes(at) ? 'done' : outcome.failed.includes(at) ? 'failed' : 'left out';
}

// ---------- the areas of an answer ----------

/** Other words that a model has for the areas, among them those of the life graph. */
const OTHER_NAMES: Record<string, RouteName> = {
  fitness: 'Exercise',
  training: 'Exercise',
  nutrition: 'FoodDiary',
  money: 'BudgetTab',
};

/** The place behind the name of an area; null where the app knows none. */
export const areaOf = (name: string): Module | null =>
  moduleByLog(name) ?? moduleOf(Object.hasOwn(OTHER_NAMES, name) ? OTHER_NAMES[name] : null);

/** The places of an answer, each once. */
export const placesOf = (areas: readonly string[]): Module[] => [
  ...new Map(areas.flatMap((name) => areaOf(name) ?? []).map((place) => [place.es, place])).values(),
];
