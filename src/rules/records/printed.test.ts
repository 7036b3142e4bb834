import { expect, test } from 'vitest';
import { dayKey } from '#/core/days';
import { changeLang } from '#/i18n/language';
import { readPayment } from '#/rules/household/payments';
import { readBudget } from '#/rules/money/record';
import { buildDocHtml, expenseReportDoc, letterDoc, simpleReceiptDoc } from './printed';

const DAY = new Date(2026, 4, 12, 10);
const page = (doc?: Parameters<typeof buildDocHtml>[0]) => buildDocHtml(doc, DAY);
const bodyOf = (html: string) => html.slice(html.indexOf('<body>'));

test('what a person typed is printed as they typed it, and nothing is fetched from outside', () => {
  const html = page({
    title: ' <img src=x onerror=alert(1)> ',
    fields: [{ label: `"L'été"`, value: 12.5 }, { label: 'Firma' }, { label: ' ', value: '' }],
    sections: [
      { heading: 'a & b', body: 'uno\r\ndos\ntres <b>' },
      { image: 'https://example.com/pixel.png' },
      { image: 'data:image/png;base64,AA" onload="alert(1)' },
      { image: 'data:image/png;base64,iVBORw0KGgo=' },
    ],
    signature: '</div><script>',
  });
  expect(html).toContain('<h1>&lt;img src=x onerror=alert(1)&gt;</h1>');
  expect(html).toContain(
    '<tr><th>&quot;L&#39;été&quot;</th><td>12.5</td></tr><tr><th>Firma</th><td></td></tr>',
  );
  expect(html).toContain('<h2>a &amp; b</h2><p>uno<br>dos<br>tres &lt;b&gt;</p>');
  expect(html.match(/<tr>|<section>/g)).toHaveLength(4);
  expect(html.match(/<(img|script)[^>]*>/g)).toEqual([
    '<img alt="" src="data:image/png;base64,iVBORw0KGgo=">',
  ]);
  expect(html).not.toMatch(/(src|href|url|import)\W+(https?:)?\/\//i);
});

test('an empty document has a title, its day and nothing else, in the language of the app', () => {
  expect(bodyOf(page())).toContain('<h1>Documento</h1>\n<p class="date">Hecho el 12 de mayo de 2026</p>');
  expect(bodyOf(page())).not.toMatch(/<table|<section|class="signature"/);
  changeLang('en');
  expect(page()).toContain('Made on May 12, 2026');
  expect(page()).toContain('<html lang="en">');
  expect(page(simpleReceiptDoc()).match(/<td><\/td>/g)).toHaveLength(4);
  expect(page(letterDoc()).match(/<td><\/td>/g)).toHaveLength(2);
});

test('the summary of a month counts its own movements, whatever the budget still remembers of the last one', () => {
  const category = (key: string, limit: number) => ({ key, label: key, limit, spent: 999 });
  const spending = (amount: number, date: string) => ({ id: date, amount, category: 'ocio', note: '', date });
  const budget = readBudget({
    currency: '$',
    income: 100,
    categories: [category('ocio', 60), category('ropa', 0)],
    expenses: [spending(150, '2026-05-03'), spending(40, '2026-04-30')],
  })!;
  const payments = [readPayment({ amount: 20, dueISO: dayKey(DAY) })!];
  const records = { budget, payments, school: [], subscriptions: [], debts: [], financeGoals: [], trips: [] };
  const { fields, sections } = expenseReportDoc(records, dayKey(DAY));
  expect(fields?.map(({ value }) => value)).toEqual(['$100', '$150', '$20', '−$70']);
  expect(sections?.[0]?.body).toBe('Ocio: $150 / $60\nRopa: $0');
  expect(
    expenseReportDoc({ ...records, budget: readBudget({})!, payments: [] }).fields?.map(({ value }) => value),
  ).toEqual(['—', '$0']);
});
