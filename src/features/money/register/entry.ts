import type { DayKey } from '#/core/days';
import type { IncomeSource } from '#/rules/money/record';

/** What has been typed so far. Most of it is common to expenses and incomes, so it stays when the user changes over. */
export type Entry = {
  /** Whether the amount was typed as an income; null while none is typed. */
  isIncome: boolean | null;
  /** The typed digits, with a point as decimal mark. */
  typed: string;
  category: string | null;
  note: string;
  day: DayKey | null;
  sentence: string;
  /** Null until one is chosen. */
  source: IncomeSource | null;
  recurring: boolean;
};

export const NOTHING: Entry = {
  isIncome: null,
  typed: '',
  category: null,
  note: '',
  day: null,
  sentence: '',
  source: null,
  recurring: false,
};

/** What both forms need. */
export type EntryForm = {
  entry: Entry;
  amount: number;
  currency: string;
  change: (part: Partial<Entry>) => void;
  /** Books the entry and closes the sheet, unless it has no amount yet. */
  onAdd: (deed: () => void) => void;
};
