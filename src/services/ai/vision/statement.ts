/*
 * Asks a vision model to copy the transactions of an account or card statement and reads its
 * answer into typed records. The prompt and the response schema describe the same shape, one in
 * words and one as a constraint, so a field added to one belongs in the other and in the readers
 * too. The answer is still taken as unknown data: each line goes through `readLine`, the header is
 * read field by field, and what can't be understood becomes null. Amounts and balances are passed
 * on unparsed.
 */
import { type DayKey, dayKey } from '#/core/days';
import { oneOf, readList, readText, recordOr } from '#/core/read';
import { fold } from '#/core/text';
import { pick } from '#/i18n/pick';
import { jsonPrompt } from '../jsonPrompt';
import { writtenDay } from '../writtenDay';
import { askRecord, type Photo } from './look';

/**
 * The one list behind the header type, the wording of the prompt, the schema's enum and the check
 * on the answer, so a new kind is added here alone.
 */
const TYPES = ['checking', 'savings', 'credit_card', 'loan', 'other'] as const;

export type StatementLine = {
  txnDate: DayKey | null;
  postDate: DayKey | null;
  rawDescription: string;
  /** As it was read: whoever imports it knows how its bank writes figures. */
  amount: unknown;
  /** Money that left ("D") or came in ("C"), where the statement says so. */
  drCr: 'D' | 'C' | null;
  balance: unknown;
};

export type StatementExtraction = {
  header: {
    statementType: (typeof TYPES)[number] | null;
    periodStart: DayKey | null;
    periodEnd: DayKey | null;
    accountLast4: string | null;
    openingBalance: unknown;
    closingBalance: unknown;
    currency: string | null;
  };
  lines: StatementLine[];
};

/**
 * The cap handed to `readList` for one statement, whatever number of pages it has.
 */
const MOST_LINES = 300;

/**
 * A function and not a constant, so that `pick` runs anew for each prompt and not just once when
 * the module loads.
 */
const statementAnswer = () => {
  const day = pick('"YYYY-MM-DD" o null', '"YYYY-MM-DD" or null');
  const figure = pick('número con punto decimal, o null', 'number with a decimal point, or null');
  return {
    header: {
      statementType: `${TYPES.map((type) => `"${type}"`).join(' | ')} | null`,
      periodStart: day,
      periodEnd: day,
      accountLast4: pick(
        'los 4 últimos dígitos de la cuenta o tarjeta, o null',
        'the last 4 digits of the account or card, or null',
      ),
      openingBalance: figure,
      closingBalance: figure,
      currency: pick('código de moneda ("EUR"), o null', 'currency code ("EUR"), or null'),
    },
    lines: [
      {
        txnDate: pick('"YYYY-MM-DD": la fecha de la operación', '"YYYY-MM-DD": the transaction date'),
        postDate: pick('"YYYY-MM-DD": la fecha valor, o null', '"YYYY-MM-DD": the posting date, or null'),
        rawDescription: pick('el concepto como está impreso', 'the description as printed'),
        amount: pick('número, con el signo que lleve impreso', 'number, with the sign it is printed with'),
        drCr: pick('"D" si es un cargo, "C" si es un abono', '"D" for a debit, "C" for a credit'),
        balance: pick('el saldo tras la operación, o null', 'the balance after the transaction, or null'),
      },
    ],
  };
};

export const STATEMENT_PROMPT = (today: DayKey) =>
  jsonPrompt({
    task: pick(
      'Transcribes el extracto de una cuenta o una tarjeta. Copia TODOS los movimientos, en su orden, de todas las páginas.',
      'You transcribe the statement of an account or a card. Copy ALL transactions, in their order, from every page.',
    ),
    answer: statementAnswer(),
    rules: [
      pick(
        `HOY es ${today}. Si una línea no lleva año, tómalo del periodo del extracto; ningún movimiento es del futuro.`,
        `TODAY is ${today}. When a line has no year, take it from the statement’s period; no transaction is from the future.`,
      ),
      pick(
        'Los saldos, subtotales, puntos y avisos no son movimientos. No juntes ni repitas líneas.',
        'Balances, subtotals, points and notices are no transactions. Neither merge nor repeat lines.',
      ),
    ],
  });

/**
 * Shared by several schema fields; where an enum is needed, the object is spread into a new one,
 * which leaves this one unchanged.
 */
const TEXT = { type: 'string', nullable: true };
const NUMBER = { type: 'number', nullable: true };

/** Keeps a long answer in form, page after page. */
const STATEMENT_SCHEMA = {
  type: 'object',
  properties: {
    header: {
      type: 'object',
      properties: {
        statementType: { ...TEXT, enum: [...TYPES] },
        periodStart: TEXT,
        periodEnd: TEXT,
        accountLast4: TEXT,
        openingBalance: NUMBER,
        closingBalance: NUMBER,
        currency: TEXT,
      },
    },
    lines: {
      type: 'array',
      items: {
        type: 'object',
        properties: {
          txnDate: TEXT,
          postDate: TEXT,
          rawDescription: { type: 'string' },
          amount: { type: 'number' },
          drCr: { ...TEXT, enum: ['D', 'C'] },
          balance: NUMBER,
        },
        required: ['txnDate', 'rawDescription', 'amount'],
      },
    },
  },
  required: ['header', 'lines'],
};

/**
 * Compared with the result of `fold`, so the entries stand in lower case and without accents; a
 * word added in another form may never match.
 */
const DEBIT = ['d', 'dr', 'debit', 'debito', 'cargo'];
const CREDIT = ['c', 'cr', 'credit', 'credito', 'abono'];

/**
 * The whole folded word has to match: "Cargo" gives "D", while a longer phrase around it gives
 * null and not a guess.
 */
function readMark(value: unknown): 'D' | 'C' | null {
  const word = fold(value);
  return DEBIT.includes(word) ? 'D' : CREDIT.includes(word) ? 'C' : null;
}

function readLine(line: Record<string, unknown>): StatementLine | null {
  // `||` lets an empty string fall through to the next name a model may have used for the field.
  const description = readText(line.rawDescription || line.description || line.desc || line.concept);
  // `??` and not `||`, because an amount of 0 is a figure and must not give way to `value`.
  const amount = line.amount ?? line.value ?? null;
  // One of the two is enough to keep a line. `{ balance: 3 }` has neither and is dropped, while an
  // amount alone stays with an empty description.
  if (!description && amount === null) return null;
  return {
    txnDate: writtenDay(line.txnDate || line.date),
    postDate: writtenDay(line.postDate),
    rawDescription: description ?? '',
    amount,
    drCr: readMark(line.drCr),
    balance: line.balance ?? null,
  };
}

/**
 * "****1234" becomes "1234". Fewer than four digits are kept as they are, and a text without
 * digits ends as an empty string, which `||` turns into null.
 */
const lastDigits = (value: unknown) => readText(value)?.replace(/\D/g, '').slice(-4) || null;

/**
 * A statement may come as a link instead of inline data, so `base64` becomes optional here.
 */
type Statement = Omit<Photo, 'base64'> & { base64?: string | null; fileUrl?: string | null };

/** The transactions of a bank or card statement, out of a PDF or a picture. */
export async function extractStatement({
  base64,
  fileUrl,
  mime = 'application/pdf',
  signal,
  onFailure,
}: Statement): Promise<StatementExtraction | null> {
  // With neither data nor link there is nothing to look at, so no request is made.
  if (!base64 && !fileUrl) return null;
  return askRecord({
    base64,
    fileUrl,
    mime,
    signal,
    onFailure,
    prompt: STATEMENT_PROMPT(dayKey()),
    model: 'gemini-3.5-flash',
    maxTokens: 8192,
    json: true,
    responseSchema: STATEMENT_SCHEMA,
    read: (answer) => {
      // Lines decide whether there is a statement: a well-read header without a single usable line
      // still gives null.
      const lines = readList(answer.lines, readLine, MOST_LINES);
      // A missing or malformed header costs only its own fields, which then read as null; the
      // lines are kept.
      const header = recordOr(answer.header);
      return lines.length
        ? {
            header: {
              statementType: oneOf(readText(header.statementType)?.toLowerCase(), TYPES, null),
              periodStart: writtenDay(header.periodStart),
              periodEnd: writtenDay(header.periodEnd),
              accountLast4: lastDigits(header.accountLast4),
              openingBalance: header.openingBalance ?? null,
              closingBalance: header.closingBalance ?? null,
              currency: readText(header.currency),
            },
            lines,
          }
        : null;
    },
  });
}
