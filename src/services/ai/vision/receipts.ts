import { type DayKey, dayKey } from '#/core/days';
import { readList, readText, round } from '#/core/read';
import { pick } from '#/i18n/pick';
import { moneyOrNull } from '#/rules/money/amount';
import { EXPENSE_CATEGORIES, jsonPrompt, oneOfKeys } from '../jsonPrompt';
import { writtenDay } from '../writtenDay';
import { lookAt, type Photo } from './look';

/** A receipt as one entry of a ledger. */
export type ReceiptEntry = {
  merchant: string | null;
  date: DayKey | null;
  amount: number;
  category: string | null;
  flow: 'out' | 'in';
  note: string | null;
};

export type ReceiptLine = { concept: string; amount: number | null };

/** A receipt line by line. */
export type ReceiptBreakdown = {
  merchant: string | null;
  date: DayKey | null;
  currency: string | null;
  category: string | null;
  total: number | null;
  lines: ReceiptLine[];
  note: string | null;
};

const MOST_LINES = 60;

const bookkeeper = () =>
  pick(
    'Eres un contable experto en leer recibos.',
    'You are a bookkeeper who is an expert at reading receipts.',
  );

const headAnswer = (categories: readonly string[] = EXPENSE_CATEGORIES) => ({
  merchant: pick(
    'la tienda o quien lo emite, 5 palabras como mucho, o null',
    'the store or issuer, at most 5 words, or null',
  ),
  date: pick('"YYYY-MM-DD", o null si no se ve', '"YYYY-MM-DD", or null when not visible'),
  category: oneOfKeys(categories),
  note: pick(
    'un dato corto y útil, como el número de recibo o la forma de pago, o null',
    'one short useful fact, such as the receipt number or the payment method, or null',
  ),
});

const headRules = (today: DayKey) => [
  pick(
    `HOY es ${today}. El recibo no es del futuro; si no se ve el año, es el último que no deja la fecha en el futuro.`,
    `TODAY is ${today}. The receipt is not from the future; when no year can be seen, it is the latest that doesn’t put the date in the future.`,
  ),
  pick(
    'Importes con punto decimal, sin separar los miles y sin símbolo de moneda.',
    'Amounts with a decimal point, no thousands separators and no currency symbol.',
  ),
];

export const RECEIPT_PROMPT = (today: DayKey) =>
  jsonPrompt({
    task: `${bookkeeper()} ${pick(
      'Recibes la foto de UN recibo, tique o factura y sacas los datos del gasto o del ingreso para un libro de cuentas.',
      'You receive the photo of ONE receipt, ticket or invoice and extract the expense or income for a ledger.',
    )}`,
    answer: {
      ...headAnswer(),
      amount: pick(
        'número: el TOTAL pagado, nunca un producto suelto',
        'number: the TOTAL paid, never a single product',
      ),
      flow: pick(
        '"out" si es un pago o una compra, lo habitual; "in" si es un cobro o un ingreso',
        '"out" for a payment or purchase, the usual case; "in" for a charge or income',
      ),
    },
    rules: [
      ...headRules(today),
      pick(
        'Si la imagen no es un recibo o no se lee el total, todo va a null menos `flow`, que es "out".',
        'When the image is no receipt or its total can’t be read, everything is null except `flow`, which is "out".',
      ),
    ],
  });

export const RECEIPT_LINES_PROMPT = (today: DayKey, categories?: readonly string[]) =>
  jsonPrompt({
    task: `${bookkeeper()} ${pick(
      'Recibes la foto de un recibo, tique o factura y lo desglosas línea por línea para anotarlo como gasto.',
      'You receive the photo of a receipt, ticket or invoice and break it down line by line to log it as an expense.',
    )}`,
    answer: {
      ...headAnswer(categories),
      currency: pick(
        'el símbolo o código si se ve ("$", "RD$", "USD", "€"), o null',
        'the symbol or code when visible ("$", "RD$", "USD", "€"), or null',
      ),
      total: pick('número: el total pagado, o null', 'number: the total paid, or null'),
      lines: [
        {
          concept: pick('el producto o servicio, limpio y corto', 'the product or service, clean and short'),
          amount: pick('número: el importe total de la línea', 'number: the total price of the line'),
        },
      ],
    },
    rules: [
      ...headRules(today),
      pick(
        'Cada producto o servicio con su importe es una línea. Los subtotales y el total no lo son; un impuesto desglosado aparte puede ser una sola línea llamada "Impuestos/ITBIS".',
        'Every product or service with its amount is a line. Subtotals and the total are not; a tax itemised separately may be one line named "Tax/VAT".',
      ),
      pick(
        'Si la imagen no es un recibo o no se lee nada, todo va a null y `lines` vacío.',
        'When the image is no receipt or nothing can be read, everything is null and `lines` is empty.',
      ),
    ],
  });

/** Money that was paid; models write it as the receipt does: "1.234,50 €". */
function readPaid(value: unknown): number | null {
  const amount = moneyOrNull(value);
  return amount !== null && amount >= 0 ? amount : null;
}

const readHead = (answer: Record<string, unknown>) => ({
  merchant: readText(answer.merchant || answer.store || answer.name),
  date: writtenDay(answer.date || answer.dateISO),
  category: readText(answer.category),
  note: readText(answer.note),
});

export const analyzeReceiptForLedger = (photo: Photo): Promise<ReceiptEntry | null> =>
  lookAt<ReceiptEntry>(photo, {
    prompt: RECEIPT_PROMPT(dayKey()),
    maxTokens: 400,
    json: true,
    read: (answer) => {
      const amount = readPaid(answer.amount ?? answer.total);
      return amount ? { ...readHead(answer), amount, flow: answer.flow === 'in' ? 'in' : 'out' } : null;
    },
  });

function readLine(line: Record<string, unknown>): ReceiptLine | null {
  const concept = readText(line.concept || line.name || line.description || line.item);
  const amount = readPaid(line.amount ?? line.price ?? line.total);
  return concept || amount !== null ? { concept: concept ?? pick('Concepto', 'Item'), amount } : null;
}

/** The category is one of these: those of the user's budget. */
export const analyzeReceiptLines = (
  photo: Photo,
  categories?: readonly string[],
): Promise<ReceiptBreakdown | null> =>
  lookAt<ReceiptBreakdown>(photo, {
    prompt: RECEIPT_LINES_PROMPT(dayKey(), categories),
    maxTokens: 1400,
    json: true,
    read: (answer) => {
      const lines = readList(answer.lines, readLine, MOST_LINES);
      const printed = readPaid(answer.total ?? answer.amount);
      if (!lines.length && !printed) return null;
      const sum = round(
        lines.reduce((all, { amount }) => all + (amount ?? 0), 0),
        2,
      );
      return {
        ...readHead(answer),
        currency: readText(answer.currency),
        total: printed || sum || null,
        lines,
      };
    },
  });
