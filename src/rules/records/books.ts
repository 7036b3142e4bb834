import { type DayKey, dayKey, daysBetween, isDayKey, mondayOf, monthOf } from '#/core/days';
import { round } from '#/core/read';
import { rememberFor } from '#/core/remember';
import { median } from '#/core/stats';
import { REGISTRO_TEMPLATES, type RegistroTemplate } from '#/data/records/templates';
import { months, t, tx } from '#/i18n/t';
import type { RegistroBook, RegistroEntry } from './record';

// The figures of a record book. A book of ten years is reckoned once, not with each drawing.

const cents = (amount: number) => round(amount, 2);
const amountOf = ({ amount }: RegistroEntry): number => amount ?? 0;
export const categoryOf = ({ category }: RegistroEntry): string => category?.trim() || '—';
const hasMonth = ({ date }: RegistroEntry) => date.length >= 7;

/** A new book of a template, in the language of the moment: from then on its words are the user's. */
export function bookOf(template: RegistroTemplate, name: string): Partial<RegistroBook> & { name: string } {
  return {
    name,
    type: template.type,
    icon: template.icon,
    color: template.color,
    categories: (template.categories ?? []).map((key) => tx(`registros.cat.${key}`)),
    checklistTemplate: (template.checklist ?? []).map((key) => tx(`registros.ck.${key}`)),
  };
}

export const templateOf = (id: RegistroTemplate['id']): RegistroTemplate =>
  REGISTRO_TEMPLATES.find((template) => template.id === id)!;

/** The entries by date, the oldest first. Those of one day keep their order. */
export const inOrder = rememberFor((book: RegistroBook): RegistroEntry[] =>
  book.entries.toSorted((a, b) => (a.date < b.date ? -1 : a.date > b.date ? 1 : 0)),
);

export type CategorySum = { category: string; sum: number; count: number };
export type MonthSum = { ym: string; sum: number; count: number };

function byCategory(entries: readonly RegistroEntry[]): CategorySum[] {
  const groups = new Map<string, CategorySum>();
  for (const entry of entries) {
    const category = categoryOf(entry);
    const { sum, count } = groups.get(category) ?? { sum: 0, count: 0 };
    groups.set(category, { category, sum: sum + amountOf(entry), count: count + 1 });
  }
  return [...groups.values()]
    .map((group) => ({ ...group, sum: cents(group.sum) }))
    .toSorted((a, b) => Math.abs(b.sum) - Math.abs(a.sum));
}

/** All months with entries, the oldest first. */
export const monthsOf = rememberFor((book: RegistroBook): MonthSum[] => {
  const sums = new Map<string, MonthSum>();
  for (const entry of inOrder(book).filter(hasMonth)) {
    const ym = monthOf(entry.date);
    const { sum, count } = sums.get(ym) ?? { sum: 0, count: 0 };
    sums.set(ym, { ym, sum: sum + amountOf(entry), count: count + 1 });
  }
  return [...sums.values()].map((month) => ({ ...month, sum: cents(month.sum) }));
});

const SHOWN_MONTHS = 6;
export const lastMonths = (book: RegistroBook): MonthSum[] => monthsOf(book).slice(-SHOWN_MONTHS);

export type RegistroSummary = {
  total: number;
  count: number;
  balance: number;
  incomeTotal: number;
  expenseTotal: number;
  byCategory: CategorySum[];
  lastDate: string;
};

function summarise(book: RegistroBook, entries: readonly RegistroEntry[]): RegistroSummary {
  const sum = (amounts: number[]) => cents(amounts.reduce((all, amount) => all + amount, 0));
  const amounts = entries.map(amountOf);
  return {
    total: sum(amounts),
    count: entries.length,
    balance: sum(book.entries.map(amountOf)),
    incomeTotal: sum(amounts.filter((amount) => amount >= 0)),
    expenseTotal: sum(amounts.filter((amount) => amount < 0).map((amount) => -amount)),
    byCategory: byCategory(entries),
    lastDate: inOrder(book).at(-1)?.date ?? '',
  };
}

const summaryOfAll = rememberFor((book: RegistroBook) => summarise(book, book.entries));

/** What came in and went out over a period. The balance and the last date are always those of the whole book. */
export function registroSummary(
  book: RegistroBook,
  { period = 'month', today = dayKey() }: { period?: 'week' | 'month' | 'all'; today?: DayKey } = {},
): RegistroSummary {
  if (period === 'all') return summaryOfAll(book);
  const isIn = ({ date }: RegistroEntry) =>
    period === 'month'
      ? monthOf(date) === monthOf(today)
      : isDayKey(date.slice(0, 10)) && mondayOf(date.slice(0, 10)) === mondayOf(today);
  return summarise(book, book.entries.filter(isIn));
}

/** Who came. Meetings at which nobody was counted don't lower the average. */
export const registroLogStats = rememberFor((book: RegistroBook) => {
  const counts = book.entries.map(({ count }) => count ?? 0).filter((count) => count > 0);
  const totalAttendance = counts.reduce((all, count) => all + count, 0);
  return {
    count: book.entries.length,
    totalAttendance,
    avgAttendance: counts.length ? round(totalAttendance / counts.length) : 0,
    lastDate: inOrder(book).at(-1)?.date ?? '',
  };
});

/** The aggregates that the AI reads: no note and no name of a person leaves the device. */
export function buildRegistroAnalysisInput(book: RegistroBook, currency: string): object {
  const head = { name: book.name, type: book.type, currency };
  const last = lastMonths(book);
  if (book.type === 'log') {
    const { count, totalAttendance, avgAttendance } = registroLogStats(book);
    return {
      ...head,
      count,
      totalAttendance,
      avgAttendance,
      byMonth: last.map(({ ym, count: meetings }) => ({ ym, count: meetings })),
    };
  }
  const month = registroSummary(book);
  const all = registroSummary(book, { period: 'all' });
  return {
    ...head,
    monthTotal: month.total,
    monthIncome: month.incomeTotal,
    monthExpense: month.expenseTotal,
    balance: all.balance,
    allIncome: all.incomeTotal,
    allExpense: all.expenseTotal,
    entryCount: all.count,
    byCategory: all.byCategory.slice(0, 8),
    byMonth: last.map(({ ym, sum }) => ({ ym, sum })),
  };
}

export type RegistroFlag = {
  kind: 'negative' | 'peak-month' | 'stale' | 'dominant-cat';
  severity: 'danger' | 'warning' | 'info';
  text: string;
};

const STALE_DAYS = 30;

/** What somebody who keeps the book should know, the worst first. */
export function registroFlags(book: RegistroBook, today: DayKey = dayKey()): RegistroFlag[] {
  if (!book.entries.length) return [];
  const isLog = book.type === 'log';
  const { balance, byCategory: categories, lastDate } = registroSummary(book, { period: 'all' });
  const flags: RegistroFlag[] = [];
  if (!isLog && balance < 0) {
    flags.push({ kind: 'negative', severity: 'danger', text: t('registros.flag.negative') });
  }

  const values = lastMonths(book).map(({ ym, sum, count }) => ({ ym, value: isLog ? count : Math.abs(sum) }));
  const middle = median(values.map(({ value }) => value)) ?? 0;
  const peak = values.reduce((most, month) => (month.value > most.value ? month : most), {
    ym: '',
    value: 0,
  });
  if (values.length >= 3 && middle > 0 && peak.value > 1.5 * middle) {
    const [year, month] = peak.ym.split('-');
    flags.push({
      kind: 'peak-month',
      severity: 'warning',
      text: t('registros.flag.peak', {
        month: `${months('short')[Number(month) - 1]} ${year}`,
        ratio: round(peak.value / middle, 1),
      }),
    });
  }

  const last = lastDate.slice(0, 10);
  const idle = isDayKey(last) ? daysBetween(last, today) : 0;
  if (idle > STALE_DAYS) {
    flags.push({ kind: 'stale', severity: 'warning', text: t('registros.flag.stale', { count: idle }) });
  }

  const all = categories.reduce((sum, group) => sum + Math.abs(group.sum), 0);
  const top = categories[0];
  if (!isLog && top && categories.length > 1 && all > 0 && Math.abs(top.sum) / all > 0.5) {
    const percent = round((Math.abs(top.sum) / all) * 100);
    flags.push({
      kind: 'dominant-cat',
      severity: 'info',
      text: t('registros.flag.dominant', { category: top.category, percent }),
    });
  }
  return flags;
}
