/*
 * Builds the household's cleaning plan as one HTML page for printing, with its style and drawings
 * inlined so that it loads nothing else. The chores are first grouped by assignee, then each group
 * is sorted by day and turned into table rows, and last the sections are set between a header and
 * a footer. Names that come from the data are escaped where they are put into markup.
 */
import { WEEKDAYS, type WeekdayKey } from '#/core/days';
import { readText } from '#/core/read';
import { capitalise, escapeHtml } from '#/core/text';
import { getLang } from '#/i18n/language';
import { t, weekdays } from '#/i18n/t';
import { choreName, zoneOf } from './chore';
import { zoneName } from './choreWords';
import type { CleaningTask } from './record';

/**
 * The fixed table layout takes the column widths from the header row, 44% for the first and an
 * equal share for the others, so the tables of different people line up. The exact colour
 * adjustment asks for backgrounds to be kept in print, and rows are kept from breaking across two
 * pages.
 */
const STYLE = `
* { box-sizing: border-box; -webkit-print-color-adjust: exact; print-color-adjust: exact }
body { margin: 30px 32px; font: 12.5px/1.45 system-ui, sans-serif; color: #101828 }
header, h2, footer { display: flex; justify-content: space-between; align-items: center; gap: 12px }
header > div { display: flex; align-items: center; gap: 12px }
header b { display: block; font-size: 21px; font-weight: 800 }
h1 { margin: 0; font-size: 22px; font-weight: 800; letter-spacing: 3px; text-transform: uppercase; text-align: right; color: #0E7490 }
small { font-size: 12.5px; font-weight: 400; color: #667085 }
h1 small { display: block; letter-spacing: 0; text-transform: none }
section { margin-top: 20px; padding: 14px 16px; border: 1px solid #E4E7EC; border-radius: 14px }
h2 { margin: 0 0 8px; font-size: 15px; font-weight: 800 }
table { width: 100%; table-layout: fixed; border-collapse: collapse }
tr { break-inside: avoid }
th { padding: 6px 0; font-size: 10px; text-align: left; text-transform: uppercase; color: #667085; border-bottom: 1.5px solid #101828 }
td { padding: 7px 8px 7px 0; font-size: 12px; border-bottom: 1px solid #E4E7EC; overflow-wrap: anywhere }
th:first-child { width: 44% }
td:first-child { font-weight: 700 }
th:last-child, td:last-child { padding-right: 0; text-align: right }
tr:last-child td { border-bottom: 0 }
i { padding: 2px 8px; border-radius: 99px; font-style: normal; color: #0E7490; background: #E9F6FA }
footer { margin-top: 24px; padding-top: 10px; font-size: 10px; color: #667085; border-top: 1px solid #E4E7EC }
footer b { color: #0E7490 }`;

/** The sign of the app. Two on one page need different ids. */
const brandSign = (size: number, id: string): string =>
  `<svg width="${size}" height="${size}" viewBox="0 0 1024 1024"><defs><linearGradient id="${id}" x1="0" y1="0" x2="1" y2="1"><stop offset="0" stop-color="#0F766E"/><stop offset=".55" stop-color="#0E7490"/><stop offset="1" stop-color="#22D3EE"/></linearGradient></defs><rect width="1024" height="1024" rx="230" fill="url(#${id})"/><path d="M280 545L452 715L768 330" fill="none" stroke="#fff" stroke-width="118" stroke-linecap="round" stroke-linejoin="round"/></svg>`;

/** Daily chores first, then the week from Monday on, then what has no day. */
const placeOf = ({ frequency, day }: CleaningTask): number =>
  frequency === 'daily' ? -1 : day ? WEEKDAYS.indexOf(day) : WEEKDAYS.length;

/**
 * WEEKDAYS starts on Monday but the list of names on Sunday, hence the shift by one: Monday goes
 * from 0 to 1, and Sunday from 6 through 7 to 0.
 */
const shortDay = (day: WeekdayKey) => weekdays('short')[(WEEKDAYS.indexOf(day) + 1) % 7] ?? '';

function rowOf(task: CleaningTask): string {
  // This cell is finished markup: the daily badge needs its tag, so the cell is built and escaped
  // here and stays out of those that are escaped below.
  const day =
    task.frequency === 'daily'
      ? `<i>${t('cleaning.print.everyDay')}</i>`
      : escapeHtml(task.day ? capitalise(shortDay(task.day)) : '—');
  const cells = [choreName(task), zoneName(zoneOf(task)), capitalise(t(`cleaning.freq.${task.frequency}`))];
  return `<tr>${cells.map((cell) => `<td>${escapeHtml(cell)}</td>`).join('')}<td>${day}</td></tr>`;
}

/** The cleaning plan on paper, with a table for each person; null without a chore. */
export function cleaningPlanHtml(tasks: readonly CleaningTask[], site = ''): string | null {
  if (!tasks.length) return null;
  const people = new Map<string, CleaningTask[]>();
  for (const task of tasks) {
    // Chores without a readable assignee share one group under the translated word for everyone,
    // which then counts as one of the people below.
    const name = readText(task.assignee) ?? t('cleaning.print.everyone');
    people.set(name, [...(people.get(name) ?? []), task]);
  }
  const count = (of: number) => t('cleaning.print.tasks', { count: of });
  const head = ['task', 'area', 'freq', 'day'] as const;
  const columns = head.map((key) => `<th>${t(`cleaning.print.${key}`)}</th>`).join('');
  const sections = [...people].map(([name, own]) => {
    // Daily counts as -1, Wednesday as 2 and no day as 7; chores with equal places keep their
    // order, as the sort is stable.
    const rows = [...own].sort((a, b) => placeOf(a) - placeOf(b)).map(rowOf);
    return `<section><h2>${escapeHtml(name)}<small>${count(own.length)}</small></h2><table><tr>${columns}</tr>${rows.join('')}</table></section>`;
  });
  const [title, brand] = [t('cleaning.print.title'), t('brand.name')];
  const about = people.size > 1 ? t('cleaning.print.shared', { count: people.size }) : count(tasks.length);
  // The g flag lets one call strip both ends, the scheme in front and the slashes behind. An empty
  // result drops the separator and the bold text from the footer.
  const page = site.replace(/^https?:\/\/|\/+$/g, '');
  return `<!doctype html>
<html lang="${getLang()}">
<head><meta charset="utf-8"><title>${title}</title><style>${STYLE}</style></head>
<body>
<header><div>${brandSign(42, 'sign')}<span><b>${brand}</b><small>${t('cleaning.print.tagline')}</small></span></div><h1>${title}<small>${about}</small></h1></header>
${sections.join('\n')}
<footer><span>${brandSign(16, 'footSign')} ${t('cleaning.print.made', { brand })}${page && ` · <b>${escapeHtml(page)}</b>`}</span><span>${t('cleaning.print.get')}</span></footer>
</body>
</html>`;
}
