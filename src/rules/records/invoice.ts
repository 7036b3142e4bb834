import { type DayKey, parseDay, twoDigits } from '#/core/days';
import { capitalise, escapeHtml } from '#/core/text';
import { getLang, type Lang } from '#/i18n/language';
import { moneyForOthers } from '#/i18n/money';
import { type TextKey, t, tList } from '#/i18n/t';
import type { RideBilling } from './record';
import { type InvoiceModel, priceOf, type RideMonth, type RideWeek } from './rides';
import { flourishPath, HANDS, INK_COLOURS, nameWidth } from './signature';

// The printed document of a cycle: an invoice for whoever charges, a receipt for whoever pays. Its words, dates and
// figures are in the language of the document, which may be another than the app's.

export const langOf = ({ docLang }: Pick<RideBilling, 'docLang'>): Lang =>
  docLang === 'auto' ? getLang() : docLang;

type Style = RideBilling['dateStyle'];

const shortWeekday = (date: Date, lng: Lang) => tList('date.weekdays.short', { lng })[date.getDay()];
const month = (date: Date, kind: 'long' | 'short', lng: Lang) =>
  tList(`date.months.${kind}`, { lng })[date.getMonth()];

/** "mar 2 jun", "Tue, Jun 2". A day that can't be read is shown as it was stored. */
export function dayLabel(day: DayKey, lng: Lang): string {
  const date = parseDay(day);
  if (!date) return day;
  const [weekday, name, number] = [shortWeekday(date, lng), month(date, 'short', lng), date.getDate()];
  return lng === 'es' ? `${weekday} ${number} ${name}` : `${weekday}, ${name} ${number}`;
}

export function writeDay(day: DayKey, style: Style, lng: Lang): string {
  const date = parseDay(day);
  if (!date) return day;
  const [year, number] = [date.getFullYear(), date.getDate()];
  if (style === 'numeric') {
    const [dd, mm] = [twoDigits(number), twoDigits(date.getMonth() + 1)];
    return lng === 'es' ? `${dd}/${mm}/${year}` : `${mm}/${dd}/${year}`;
  }
  const name = month(date, style === 'medium' ? 'short' : 'long', lng);
  if (lng === 'en') return `${name} ${number}, ${year}`;
  return style === 'medium' ? `${number} ${name} ${year}` : `${number} de ${name} de ${year}`;
}

/** "2 – 30 de junio de 2026", "June 29 – July 3, 2026", "28 dic 2026 – 8 ene 2027". */
export function periodLabel(from: DayKey, to: DayKey, style: Style, lng: Lang): string {
  const [a, b] = [parseDay(from), parseDay(to)];
  if (style !== 'long' || !a || !b || a.getFullYear() !== b.getFullYear()) {
    const short = style === 'long' ? 'medium' : style;
    return `${writeDay(from, short, lng)} – ${writeDay(to, short, lng)}`;
  }
  const [first, last, year] = [month(a, 'long', lng), month(b, 'long', lng), a.getFullYear()];
  if (first === last) {
    return lng === 'es'
      ? `${a.getDate()} – ${b.getDate()} de ${first} de ${year}`
      : `${first} ${a.getDate()} – ${b.getDate()}, ${year}`;
  }
  return lng === 'es'
    ? `${a.getDate()} de ${first} – ${b.getDate()} de ${last} de ${year}`
    : `${first} ${a.getDate()} – ${last} ${b.getDate()}, ${year}`;
}

/** "Junio 2026". */
export function monthLabel(ym: string, lng: Lang = getLang()): string {
  const date = parseDay(`${ym}-01`);
  return date ? `${capitalise(month(date, 'long', lng) ?? '')} ${date.getFullYear()}` : ym;
}

/** What an invoice and a receipt call the same thing. */
export const docWord = (
  { direction }: Pick<RideBilling, 'direction'>,
  word: 'title' | 'party' | 'total',
  lng: Lang = getLang(),
): string => t(`invoice.${direction === 'pago' ? 'receipt' : 'bill'}.${word}` as TextKey, { lng });

export const conceptOf = ({ concept }: Pick<RideBilling, 'concept'>, lng: Lang = getLang()): string =>
  concept.trim() || t('invoice.concept', { lng });

export type InvoiceParts = {
  /** The typeface of the signature, as an address that holds it: nothing is loaded while the page is printed. */
  font?: string | null;
  /** The product's address, for the foot of the page. */
  site?: string;
};

const INK = '#101828';
const MUTED = '#667085';
const GREEN = '#1E804F';
const PALE = '#EAF5EF';
const EDGE = '#CFE7D8';
const LINE = '#E4E7EC';

const STYLE = `
* { box-sizing: border-box; margin: 0; padding: 0; -webkit-print-color-adjust: exact; print-color-adjust: exact }
body { padding: 28px 30px; font: 12.5px/1.45 system-ui, -apple-system, 'Segoe UI', Roboto, Arial, sans-serif; color: ${INK} }
.muted { color: ${MUTED} }
.pair { display: flex; justify-content: space-between; gap: 16px }
.middle { align-items: center }
.base { align-items: baseline }
.right { text-align: right }
.logo { display: block; height: 46px; max-width: 190px; object-fit: contain; object-position: left }
.brand { display: flex; align-items: center; gap: 10px; font-size: 21px; font-weight: 800; letter-spacing: -0.5px; line-height: 1.1 }
.brand small { display: block; font-size: 10.5px; font-weight: 400; letter-spacing: 0; color: ${MUTED} }
.badge { display: grid; place-items: center; width: 40px; height: 40px; border-radius: 11px; color: #fff; background: linear-gradient(135deg, #0F766E, #22D3EE) }
footer .badge { width: 16px; height: 16px; border-radius: 5px; font-size: 9px; margin-right: 7px }
h1 { font-size: 22px; font-weight: 800; letter-spacing: 1.5px; color: ${GREEN} }
h1.long { font-size: 17px }
table { width: 100%; margin-top: 20px; border-collapse: collapse }
tr, .card, .total, .sign { break-inside: avoid }
th { padding: 7px 8px; font-size: 10.5px; font-weight: 600; letter-spacing: 1px; text-align: left; text-transform: uppercase; color: ${MUTED}; border-bottom: 2px solid ${INK} }
td { padding: 6px 8px; font-size: 12px; border-bottom: 1px solid ${LINE}; overflow-wrap: anywhere }
th:last-child, td:last-child { text-align: right }
.month td { padding-top: 14px; font-size: 13.5px; font-weight: 800; text-align: left; border-bottom: 1px solid ${INK} }
.week td { font-size: 10.5px; letter-spacing: 0.6px; text-transform: uppercase; color: ${MUTED}; background: #FAFAFA }
.sum td { font-weight: 700; background: #F6F7F9 }
.total { display: flex; align-items: center; justify-content: space-between; gap: 16px; margin-top: 18px; padding: 13px 16px; border: 1px solid ${EDGE}; border-radius: 12px; color: ${GREEN}; background: ${PALE} }
.total b { font-size: 23px; font-weight: 800; letter-spacing: -0.5px; white-space: nowrap }
.total strong { display: block; font-size: 10.5px; font-weight: 800; letter-spacing: 1px; text-transform: uppercase }
.corporate .total { width: 52%; margin-left: auto }
.kicker { margin-top: 18px; font-size: 10px; font-weight: 800; letter-spacing: 2px; text-transform: uppercase; color: ${GREEN} }
.card { margin-top: 10px; padding: 13px 14px; border: 1px solid ${EDGE}; border-radius: 14px }
.card h2 { font-size: 14.5px; font-weight: 800 }
.chips { display: flex; flex-wrap: wrap; gap: 5px; margin-top: 5px }
.chips span { padding: 3px 8px; font-size: 10.5px; border: 1px solid ${LINE}; border-radius: 9px }
.chips b { color: ${GREEN} }
.stretch { margin-top: 9px; font-size: 10.5px; letter-spacing: 0.6px; text-transform: uppercase; color: ${MUTED} }
.pill { padding: 2px 9px; font-weight: 700; letter-spacing: 0; text-transform: none; border-radius: 99px; color: ${GREEN}; background: ${PALE} }
.sign { width: 240px; margin: 30px 0 0 auto; text-align: center }
.sign div { display: flex; align-items: flex-end; justify-content: center; height: 48px }
.sign svg { max-width: 232px; overflow: visible }
.sign p { margin-top: 2px; padding-top: 6px; font-size: 11px; color: ${MUTED}; border-top: 1.4px solid ${INK} }
footer { display: flex; align-items: center; justify-content: space-between; margin-top: 22px; padding-top: 10px; font-size: 10px; color: ${MUTED}; border-top: 1px solid ${LINE} }
footer span { display: flex; align-items: center }`;

const OWN_DATA = /^data:[a-z]+\/[\w.+-]+;base64,[a-z0-9+/]+=*$/i;

const write = (text: unknown): string => escapeHtml(String(text ?? '').trim());

function weekTitle({ n, entries }: RideWeek, lng: Lang): string {
  const days = entries.map(({ dateISO }) => parseDay(dateISO)?.getDate()).filter((day) => day !== undefined);
  const [from, to] = [Math.min(...days), Math.max(...days)];
  const title = t('invoice.week', { number: n, lng });
  if (!days.length) return title;
  return `${title} · ${t(from === to ? 'invoice.day' : 'invoice.days', { number: from, year: to, lng })}`;
}

/** The page of a document, with everything it needs in itself. */
export function invoiceHtml(model: InvoiceModel, { font, site }: InvoiceParts = {}): string {
  const { rides } = model;
  const lng = langOf(rides);
  const say = (key: Parameters<typeof t>[0], values = {}) => write(t(key, { ...values, lng }));
  const price = (amount: number) => write(moneyForOthers(amount, model.currency, lng));
  const title = docWord(rides, 'title', lng);
  const issuer = write(rides.issuerName);
  const brand = write(t('brand.name'));
  const period = periodLabel(model.fromISO, model.toISO, rides.dateStyle, lng);

  const own =
    rides.logoUri && OWN_DATA.test(rides.logoUri)
      ? `<img class="logo" alt="" src="${rides.logoUri}">`
      : `<div class="brand"><span class="badge">✓</span><span>${brand}<small>${say('invoice.tagline')}</small></span></div>`;

  const row = ({ dateISO, concept, price: paid }: InvoiceModel['entries'][number]) =>
    `<tr><td>${write(dayLabel(dateISO, lng))}</td><td>${write(conceptOf({ concept: concept || rides.concept }, lng))}</td><td>${price(paid ?? 0)}</td></tr>`;
  const rows = ({ ym, weeks, subtotal, count }: RideMonth) =>
    `<tr class="month"><td colspan="3">${write(monthLabel(ym, lng))}</td></tr>${weeks
      .map(
        (week) =>
          `<tr class="week"><td colspan="2">${write(weekTitle(week, lng))}</td><td>${price(week.subtotal)}</td></tr>${week.entries.map(row).join('')}`,
      )
      .join(
        '',
      )}<tr class="sum"><td colspan="2">${say('invoice.subtotal', { month: monthLabel(ym, lng), count })}</td><td>${price(subtotal)}</td></tr>`;
  const table = () => `<table>
<tr><th style="width:34%">${say('invoice.date')}</th><th>${say('invoice.about')}</th><th style="width:18%">${say('invoice.amount')}</th></tr>
${model.months.map(rows).join('\n')}
</table>`;

  const chip = (entry: InvoiceModel['entries'][number]) =>
    `<span><b>${parseDay(entry.dateISO)?.getDate() ?? ''}</b> ${price(priceOf(entry))}</span>`;
  const card = ({ ym, weeks, subtotal, count }: RideMonth) =>
    `<div class="card"><div class="pair base"><h2>${write(monthLabel(ym, lng))}</h2><span class="muted">${say('invoice.counted', { count })} · ${price(subtotal)}</span></div>${weeks
      .map(
        (week) =>
          `<div class="pair base stretch"><span>${write(weekTitle(week, lng))}</span><span class="pill">${price(week.subtotal)}</span></div><div class="chips">${week.entries.map(chip).join('')}</div>`,
      )
      .join('')}</div>`;
  const cards = () =>
    `<p class="kicker">${write(conceptOf(rides, lng))} · ${say('invoice.detail')}</p>${model.months.map(card).join('\n')}`;

  return `<!doctype html>
<html lang="${lng}">
<head>
<meta charset="utf-8">
<title>${write(title)} ${write(model.number)}</title>
<style>${font && OWN_DATA.test(font) ? `@font-face { font-family: 'Hand'; src: url(${font}) }` : ''}${STYLE}
</style>
</head>
<body class="${rides.template}">
<header class="pair">
<div>${own}${issuer && `<p style="margin-top:9px;font-size:14px;font-weight:700">${issuer}</p>`}</div>
<div class="right">
<h1${title.length > 12 ? ' class="long"' : ''}>${write(title)}</h1>
<p style="margin-top:3px;font-size:11.5px;font-weight:700">Nº ${write(model.number)}</p>
<p class="muted" style="margin-top:5px">${say('invoice.issued', { date: writeDay(model.issuedISO, rides.dateStyle, lng) })}</p>
<p class="muted">${say('invoice.period', { period })}</p>
${write(rides.billTo) && `<p style="margin-top:7px"><span class="muted">${write(docWord(rides, 'party', lng))}:</span> <b>${write(rides.billTo)}</b></p>`}
</div>
</header>
${rides.template === 'modern' ? cards() : table()}
<div class="total"><span><strong>${write(docWord(rides, 'total', lng))}</strong><span class="muted">${say('invoice.counted', { count: model.count })}</span></span><b>${price(model.total)}</b></div>
<div class="sign"><div>${signatureSvg(rides)}</div><p>${[say('invoice.signature'), issuer].filter(Boolean).join(' — ')}</p></div>
<footer><span><span class="badge">✓</span>${say('invoice.madeWith')}${site ? ` · ${write(site.replace(/^https?:\/\/|\/+$/g, ''))}` : ''}</span><span>${say('invoice.thanks')}</span></footer>
</body>
</html>`;
}

/** The issuer's name as they would write it, with a stroke below. Empty without a name. */
function signatureSvg({ issuerName, signatureStyle, signatureInk }: RideBilling): string {
  const name = issuerName.trim();
  if (!name) return '';
  const { font, size, slant, flourish } = HANDS[signatureStyle];
  const ink = INK_COLOURS[signatureInk];
  const width = nameWidth(name, size);
  const [w, h] = [width + 18, size + 26];
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${w}" height="${h}" viewBox="0 0 ${w} ${h}"><text x="${w / 2}" y="${size}" text-anchor="middle" transform="skewX(${slant})" font-family="Hand, '${font}', cursive" font-size="${size}" fill="${ink}">${write(name)}</text><path transform="translate(8 ${size + 4})" d="${flourishPath(flourish, width)}" fill="none" stroke="${ink}" stroke-width="2.3" stroke-linecap="round" stroke-linejoin="round" opacity="0.9"/></svg>`;
}
