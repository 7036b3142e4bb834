import { djb2 } from '#/core/ids';
import {
  amountOr0,
  fieldsOf,
  isRecord,
  listOr,
  oneOf,
  readAmount,
  readNumber,
  readText,
  textList,
  textOr,
} from '#/core/read';
import { readOnce, readRecords } from '#/rules/readOnce';

type Raw = Record<string, unknown>;

// ---------- Days that are paid by the day ----------

/** A day on which a service was given. */
export type RideEntry = {
  id: string;
  dateISO: string;
  status: 'pending' | 'paid';
  concept: string;
  /** Null for a day marked before there was a price: it takes the first one that is set. 0 is a free day. */
  price: number | null;
  paidAt?: string;
  invoiceId?: string;
};

/** A cycle that was closed. */
export type RideInvoice = {
  id: string;
  createdISO: string;
  fromISO: string;
  toISO: string;
  count: number;
  total: number;
  template: RideBilling['template'];
  /** As they stood on the document; missing in old records. */
  number?: string;
  currency?: string;
};

export const SIGNATURES = ['clasica', 'elegante', 'casual', 'formal'] as const;
export const INKS = ['azul', 'negro'] as const;
export type SignatureStyle = (typeof SIGNATURES)[number];

export type RideBilling = {
  concept: string;
  /** "cobro": the user charges for the days. "pago": the user pays for them. */
  direction: 'cobro' | 'pago';
  /** What a day costs; 0 until a price is set. */
  defaultPrice: number;
  /** Empty until the user chooses one: then it is that of the budget. */
  currency: string;
  logoUri: string | null;
  issuerName: string;
  billTo: string;
  template: 'corporate' | 'modern';
  docLang: 'auto' | 'es' | 'en';
  dateStyle: 'long' | 'medium' | 'numeric';
  signatureStyle: SignatureStyle;
  signatureInk: (typeof INKS)[number];
  entries: RideEntry[];
  /** Whether the user plans their month with this money; null until they have been asked. */
  isPay: boolean | null;
  /** The newest first, at most 60. */
  invoices: RideInvoice[];
  /** How many cycles have been closed, also those no longer listed. Documents are numbered by it. */
  closed: number;
};

const text = (value: unknown): string => (typeof value === 'string' ? value : '');

const entryDetails = fieldsOf<Partial<RideEntry>>({ paidAt: readText, invoiceId: readText });

function readRideEntry(raw: Raw): RideEntry | null {
  if (typeof raw.dateISO !== 'string' || !raw.dateISO) return null;
  return {
    ...entryDetails(raw),
    id: readText(raw.id) ?? `rb_${raw.dateISO}`,
    dateISO: raw.dateISO,
    status: raw.status === 'paid' ? 'paid' : 'pending',
    concept: text(raw.concept),
    price: readAmount(raw.price),
  };
}

const invoiceDetails = fieldsOf<Partial<RideInvoice>>({ number: readText, currency: readText });

const readRideInvoice = (raw: Raw): RideInvoice => ({
  ...invoiceDetails(raw),
  id: readText(raw.id) ?? `inv_${djb2(JSON.stringify(raw))}`,
  createdISO: text(raw.createdISO),
  fromISO: text(raw.fromISO),
  toISO: text(raw.toISO),
  count: amountOr0(raw.count),
  total: amountOr0(raw.total),
  template: raw.template === 'modern' ? 'modern' : 'corporate',
});

/** A whole record of any stored value, and the same one as long as that doesn't change. */
export const normalizeRideBilling: (raw: object) => RideBilling = readOnce<RideBilling>((raw) => {
  const invoices = readRecords(raw.invoices, readRideInvoice);
  return {
    concept: textOr(raw.concept),
    direction: raw.direction === 'pago' ? 'pago' : 'cobro',
    defaultPrice: amountOr0(raw.defaultPrice),
    currency: text(raw.currency),
    logoUri: text(raw.logoUri) || null,
    issuerName: text(raw.issuerName),
    billTo: text(raw.billTo),
    template: raw.template === 'modern' ? 'modern' : 'corporate',
    docLang: oneOf(raw.docLang, ['es', 'en'] as const, 'auto'),
    dateStyle: oneOf(raw.dateStyle, ['medium', 'numeric'] as const, 'long'),
    signatureStyle: oneOf(raw.signatureStyle, SIGNATURES, 'clasica'),
    signatureInk: raw.signatureInk === 'negro' ? 'negro' : 'azul',
    isPay: typeof raw.isPay === 'boolean' ? raw.isPay : null,
    entries: readRecords(raw.entries, readRideEntry),
    invoices,
    closed: Math.max(amountOr0(raw.closed), invoices.length),
  };
}) as (raw: object) => RideBilling;

/** A record that was never used stays empty: the money page shows its card only once there is something in it. */
export const readRideBilling = (value: unknown): Partial<RideBilling> | null =>
  isRecord(value) && Object.keys(value).length > 0 ? normalizeRideBilling(value) : {};

// ---------- Record books ----------

export type ChecklistItem = { label: string; done: boolean };

/** A line of a book. Which fields matter depends on the kind of the book, not on the line. */
export type RegistroEntry = {
  id: string;
  date: string;
  note: string;
  /** Money books: what came in is above 0, what went out below. */
  amount?: number;
  category?: string;
  /** Logs: the kind of meeting, how many came (null: nobody counted), what was done. */
  kind?: string;
  count?: number | null;
  checklist?: ChecklistItem[];
};

export type RegistroBook = {
  id: string;
  name: string;
  type: 'money' | 'log';
  icon: string;
  color: string;
  /** Empty until the user chooses one: then it is that of the budget. */
  currency: string;
  categories: string[];
  checklistTemplate: string[];
  entries: RegistroEntry[];
  createdAt: string;
  /** What the AI last saw in its figures. */
  reading?: string;
  source?: string;
};

const readItem = (raw: Raw): ChecklistItem => ({ label: textOr(raw.label), done: raw.done === true });

const readEntry = readOnce<RegistroEntry>((raw) => ({
  ...(raw as object),
  id: readText(raw.id) ?? `ent_${djb2(JSON.stringify(raw))}`,
  date: textOr(raw.date),
  note: textOr(raw.note),
  ...('amount' in raw && { amount: readNumber(raw.amount) ?? 0 }),
  ...('category' in raw && { category: textOr(raw.category) }),
  ...('kind' in raw && { kind: textOr(raw.kind) }),
  ...('count' in raw && { count: raw.count == null ? null : amountOr0(raw.count) }),
  ...('checklist' in raw && { checklist: readRecords(raw.checklist, readItem) }),
}));

const HEX = /^#[0-9a-f]{6}$/i;

const bookDetails = fieldsOf<Partial<RegistroBook>>({ reading: readText, source: readText });

const readBook = readOnce<RegistroBook>((raw) => ({
  ...bookDetails(raw),
  id: readText(raw.id) ?? `reg_${djb2(JSON.stringify([raw.name, raw.createdAt]))}`,
  name: textOr(raw.name),
  type: raw.type === 'log' ? 'log' : 'money',
  icon: textOr(raw.icon),
  color: HEX.test(text(raw.color)) ? text(raw.color) : '',
  currency: textOr(raw.currency),
  categories: textList(raw.categories),
  checklistTemplate: textList(raw.checklistTemplate),
  entries: readRecords(listOr(raw.entries), readEntry),
  createdAt: textOr(raw.createdAt),
}));

export function readRegistro(raw: object): RegistroBook;
export function readRegistro(value: unknown): RegistroBook | null;
export function readRegistro(value: unknown): RegistroBook | null {
  return isRecord(value) ? readBook(value) : null;
}
