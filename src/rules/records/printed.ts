import { type DayKey, dayKey } from '#/core/days';
import { readText } from '#/core/read';
import { escapeHtml } from '#/core/text';
import { getLang } from '#/i18n/language';
import { moneyForOthers } from '#/i18n/money';
import { t } from '#/i18n/t';
import { writeDate } from '#/i18n/time';
import { catDisplayLabel } from '#/rules/money/category';
import { type MonthRecords, monthNow } from '#/rules/money/thisMonth/now';

type Printed = string | number | null;

/** A document to be printed. Its texts are plain: whatever looks like markup in them is printed as it was typed. */
export type PrintableDoc = {
  title?: Printed;
  /** A table of two columns. One without a value leaves room to write it by hand. */
  fields?: readonly { label?: Printed; value?: Printed }[];
  sections?: readonly {
    heading?: Printed;
    body?: Printed;
    /** A picture that the document carries in itself: "data:image/png;base64,…". Any other address is left out. */
    image?: string;
  }[];
  /** Whoever signs. */
  signature?: Printed;
};

/** An empty cell is high enough to be filled in by hand. */
const STYLE = `
* { box-sizing: border-box; -webkit-print-color-adjust: exact; print-color-adjust: exact }
body { margin: 28px 30px; font-family: system-ui, sans-serif; line-height: 1.5; color: #1F2933 }
.brand { display: flex; align-items: center; gap: 10px; font-weight: 700; font-size: 14px; letter-spacing: 0.5px; color: #0F766E }
.badge { display: grid; place-items: center; width: 34px; height: 34px; border-radius: 9px; color: #fff; background: linear-gradient(135deg, #0F766E, #22D3EE) }
h1 { margin: 22px 0 2px; font-size: 26px; line-height: 1.25; font-weight: 800; letter-spacing: -0.5px }
.date { margin: 0 0 20px; font-size: 12px; font-weight: 600; color: #9AA1AC }
table { width: 100%; border-collapse: collapse }
tr, img, .signature { break-inside: avoid }
th, td { padding: 9px 0; vertical-align: top; text-align: left; border-bottom: 1px solid #E6EAE9; overflow-wrap: anywhere }
th { width: 38%; padding-right: 12px; font-size: 13px; font-weight: 700; color: #6B7280 }
td { font-size: 14px }
td:empty { height: 48px }
h2 { margin: 24px 0 8px; padding-bottom: 6px; font-size: 13px; font-weight: 800; letter-spacing: 1px; text-transform: uppercase; color: #0F766E; border-bottom: 2px solid #E6EAE9; break-after: avoid }
h2:last-child { margin-bottom: 160px }
p { margin: 0; font-size: 14px; color: #374151; overflow-wrap: anywhere }
img { display: block; width: 240px; max-width: 100%; margin-top: 12px }
.signature { width: 220px; margin-top: 40px; padding-top: 6px; font-size: 13px; font-weight: 700; color: #374151; border-top: 1px solid #9AA1AC }
footer { margin-top: 26px; text-align: center; font-size: 11px; color: #9AA1AC }`;

const write = (text: unknown): string => escapeHtml(readText(text));
const lines = (text: string): string => text.replace(/\r?\n/g, '<br>');

const OWN_PICTURE = /^data:image\/(png|jpeg|webp|gif|svg\+xml);base64,[a-z0-9+/]+=*$/i;

function facts(fields: PrintableDoc['fields'] = []): string {
  const rows = fields
    .map(({ label, value }) => [write(label), write(value)])
    .filter((row) => row.some(Boolean))
    .map(([label, value]) => `<tr><th>${label}</th><td>${value}</td></tr>`);
  return rows.length ? `<table>${rows.join('')}</table>` : '';
}

function sections(all: PrintableDoc['sections'] = []): string {
  return all
    .map(({ heading, body, image }) => {
      const [title, text] = [write(heading), lines(write(body))];
      const picture = image && OWN_PICTURE.test(image) ? `<img alt="" src="${image}">` : '';
      return `${title && `<h2>${title}</h2>`}${text && `<p>${text}</p>`}${picture}`;
    })
    .filter(Boolean)
    .map((content) => `<section>${content}</section>`)
    .join('');
}

/** The page of a document, with everything it needs in itself. */
export function buildDocHtml(doc: PrintableDoc = {}, day: Date = new Date()): string {
  const title = write(doc.title) || write(t('print.defaultTitle'));
  const date = writeDate(day, { day: 'numeric', month: 'long', year: 'numeric' });
  const signature = write(doc.signature);
  return `<!doctype html>
<html lang="${getLang()}">
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>${title}</title>
<style>${STYLE}
</style>
</head>
<body>
<div class="brand"><span class="badge">✓</span>${write(t('brand.name'))}</div>
<h1>${title}</h1>
<p class="date">${write(t('print.madeOn', { date }))}</p>
${facts(doc.fields)}
${sections(doc.sections)}
${signature && `<div class="signature">${signature}</div>`}
<footer>${write(t('print.footer'))}</footer>
</body>
</html>`;
}

/** The month in figures, the same as on the screens. */
export function expenseReportDoc(records: MonthRecords, today: DayKey = dayKey()): PrintableDoc {
  const write = (amount: number) => moneyForOthers(amount, records.budget.currency);
  const month = monthNow(records, today);
  const { income, totalSpent, committedThisMonth: toPay } = month;
  const categories = month.categories
    .map((category) => ({ ...category, label: catDisplayLabel(category) }))
    .filter(({ label }) => label);
  const rows = categories.map(({ label, spent, limit }) =>
    limit > 0 ? `${label}: ${write(spent)} / ${write(limit)}` : `${label}: ${write(spent)}`,
  );
  return {
    title: t('print.expense.title'),
    fields: [
      { label: t('print.expense.income'), value: income > 0 ? write(income) : '—' },
      { label: t('print.expense.totalSpent'), value: write(totalSpent) },
      ...(toPay > 0 ? [{ label: t('print.expense.toPay'), value: write(toPay) }] : []),
      ...(month.availBase > 0
        ? [{ label: t('print.expense.available'), value: write(month.availableAfterCommitted) }]
        : []),
    ],
    sections: [{ heading: t('print.expense.byCategory'), body: rows.join('\n') || t('print.expense.empty') }],
  };
}

/** A form to be filled in by hand. */
const blank = (title: string, labels: string[], rest: string): PrintableDoc => ({
  title,
  fields: labels.map((label) => ({ label })),
  sections: [{ heading: rest }],
});

export const simpleReceiptDoc = (): PrintableDoc =>
  blank(
    t('print.receipt.title'),
    [t('print.receipt.from'), t('print.receipt.to'), t('print.receipt.amount'), t('print.receipt.concept')],
    t('print.receipt.notes'),
  );

export const letterDoc = (): PrintableDoc =>
  blank(t('print.letter.title'), [t('print.letter.to'), t('print.letter.from')], t('print.letter.body'));
