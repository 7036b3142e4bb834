/*
 * Turns free text about money into records by asking the model for JSON and reading its answer
 * with care. Four exported functions do so: for a spoken sentence, a description of finances, a
 * batch of emails and a note about rides. Each pairs a system prompt that spells out the answer's
 * shape with a `read` callback for promptCall that turns the raw answer into a value, or into null
 * where it is of no use. The prompt and its reader have to name the same keys, so a change in one
 * needs the same change in the other. The user's own words go through asData in each of them, and
 * nothing is kept between calls.
 */
import { type DayKey, dayKey, isDayKey } from '#/core/days';
import {
  isRecord,
  listOr,
  readList,
  readNumber,
  readText,
  recordOr,
  recordsOf,
  textList,
  textOr,
} from '#/core/read';
import { pick } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { readPositive } from '#/rules/money/amount';
import { INCOME_SOURCE_KEYS } from '#/rules/money/record';
import { asData, BRIEFLY, GEMINI_PRESET, promptCall } from '../ask';
import { inAppLanguage, jsonPrompt, oneOfKeys } from '../jsonPrompt';
import { AIError } from '../transport';
import { writtenDay } from '../writtenDay';
import { expenseAnswer } from './entries';

// Money that stands in somebody's words, as records. Whoever books them checks amounts, categories and days.

const onlyWhatIsSaid = () =>
  pick(
    'Solo lo que dice el texto: ninguna cifra inventada ni calculada. Lo que no se dice va a null.',
    'Only what the text says: no figure made up or worked out. What isn’t said is null.',
  );

/**
 * Today's date lets the model turn "yesterday" into a day. The person's own currency lets it leave
 * `currency` null for a plain "pesos": with `own` as MXN, "200 pesos" is amount 200 and currency
 * null, while "200 CHF" names its code.
 */
const SYS_MONEY = (own: string, today: DayKey, categories?: readonly string[]) => {
  // Spread into both kinds of entry, so that `movement` in aiParseMoney can read expenses and
  // incomes alike. In the expense it comes after expenseAnswer, so these hints win over any of the
  // same name there.
  const said = {
    amount: pick('número, como se dice, sin convertirlo', 'a number, as said, not converted'),
    currency: pick(
      'código de la moneda que se nombra ("CHF"), o null',
      'code of the currency that is named ("CHF"), or null',
    ),
    date: pick('AAAA-MM-DD si se dice cuándo, o null', 'YYYY-MM-DD when a day is said, or null'),
  };
  return jsonPrompt({
    task: pick(
      `Conviertes lo que una persona cuenta de su dinero en sus gastos y sus ingresos. Hoy es ${today}. Su moneda es ${own}.`,
      `You turn what a person says about their money into their expenses and incomes. Today is ${today}. Their currency is ${own}.`,
    ),
    answer: {
      expenses: [{ ...expenseAnswer(categories), ...said }],
      incomes: [
        {
          ...said,
          source: oneOfKeys(INCOME_SOURCE_KEYS),
          note: pick('texto corto', 'a short text in English'),
        },
      ],
    },
    rules: [
      pick(
        'Lo que se paga o se gasta es un gasto; lo que se cobra, se vende o se recibe es un ingreso. Un elemento por cada movimiento; una lista sin ninguno queda vacía.',
        'What is paid or spent is an expense; what is earned, sold or received is an income. One entry for each movement; a list without any stays empty.',
      ),
      pick(
        '"Pesos" o "dólares" a secas son null si la moneda de la persona se llama así.',
        '"Pesos" or "dollars" alone are null where the person’s currency is called so.',
      ),
      onlyWhatIsSaid(),
    ],
  });
};

/** `currency` and `date` are null for the person's own money and for today. */
type SaidMovement = { amount: number; note: string; currency: string | null; date: DayKey | null };

/**
 * The expenses and incomes in a sentence of somebody whose money is `own`, and whose budget has these categories. A failure
 * of the connection is thrown.
 */
export async function aiParseMoney(
  text: string,
  own = 'USD',
  categories?: readonly string[],
): Promise<{
  /**
   * The category is whatever text the model gave, not checked here against `categories`. Null
   * means that it gave none.
   */
  expenses: (SaidMovement & { category: string | null })[];
  incomes: (SaidMovement & { source: string | null })[];
}> {
  // The result may be null as well as a record, which is why the lists below are reached with
  // `?.`.
  const said = await promptCall({
    system: SYS_MONEY(own, dayKey(), categories),
    prompt: asData(text),
    maxTokens: 600,
    read: (answer) => recordOr(answer),
  });
  // Reads the part that both kinds share. An entry without an amount above zero is no movement and
  // becomes null: "bought bread" with amount null is dropped, while amount 12 with currency "CHF"
  // and no date gives 12, "CHF" and null.
  const movement = ({ amount, note, currency, date }: Record<string, unknown>): SaidMovement | null =>
    readPositive(amount) > 0
      ? {
          amount: readPositive(amount),
          note: textOr(note),
          currency: readText(currency),
          date: writtenDay(date),
        }
      : null;
  // Each list is read by itself, so a bad entry costs only that entry and a missing list doesn't
  // take the other with it.
  return {
    expenses: readList(said?.expenses, (one) => {
      // `known` is either a full object or null, so `&&` passes the null on and the entry is left
      // out of the list. The category is added only to what has passed the check on the amount.
      const known = movement(one);
      return known && { ...known, category: readText(one.category) };
    }),
    incomes: readList(said?.incomes, (one) => {
      const known = movement(one);
      return known && { ...known, source: readText(one.source) };
    }),
  };
}

/**
 * Two rules here work as a pair: nothing may be calculated, except that weekly, fortnightly and
 * yearly figures become monthly ones. The model does that sum itself, so "24000 a year" should
 * come back as 2000 in `incomeMonthly`. Subscriptions differ: they keep the price of each charge
 * beside a cadence, so 120 a year stays 120 with "yearly".
 */
const SYS_FINANCE_EXTRACT = (today: DayKey) => {
  const monthly = pick('número al mes, o null', 'number a month, or null');
  const amount = pick('número, o null', 'number, or null');
  return jsonPrompt({
    task: pick(
      `Lees cómo una persona describe su situación económica y la conviertes en datos. Hoy es ${today}.`,
      `You read how a person describes their finances and turn it into data. Today is ${today}.`,
    ),
    answer: {
      currency: pick('código de la moneda, o null', 'currency code, or null'),
      incomeMonthly: monthly,
      monthlyExpenses: monthly,
      savedTotal: amount,
      debts: [{ name: pick('texto', 'text'), balance: amount, aprPct: amount, minPayment: monthly }],
      goals: [
        {
          title: pick('texto', 'text'),
          target: amount,
          saved: amount,
          deadlineISO: pick('AAAA-MM-DD, o null', 'YYYY-MM-DD, or null'),
        },
      ],
      subscriptions: [
        {
          name: pick('texto', 'text'),
          amount: pick('número: lo que se cobra cada vez', 'number: what is charged each time'),
          cadence: oneOfKeys(['weekly', 'monthly', 'quarterly', 'yearly']),
        },
      ],
    },
    rules: [
      onlyWhatIsSaid(),
      pick(
        'La única cuenta que haces: pasar a un mes lo que se dice por semana, quincena o año.',
        'The one thing you work out: what is said by the week, fortnight or year is turned into a month.',
      ),
      inAppLanguage(),
    ],
  });
};

/** The figures in somebody's account of their finances; null when nothing could be read. A failure is thrown. */
export async function aiFinanceExtract(text: unknown): Promise<Record<string, unknown> | null> {
  // A blank or unreadable text ends here with null, before any request is made. The caller sees
  // the same null for an answer that is no record.
  const situation = readText(text);
  if (!situation) return null;
  // Taken once, so that the system prompt and the message name the same day even when midnight
  // falls between the two.
  const today = dayKey();
  // The preset is spread first; the keys written after it win, `maxTokens` among them.
  return promptCall({
    ...GEMINI_PRESET,
    system: SYS_FINANCE_EXTRACT(today),
    prompt: [
      pick(`Hoy es ${today}. Mi situación:`, `Today is ${today}. My situation:`),
      asData(situation),
      pick('Extrae mis datos financieros en JSON.', 'Extract my financial data as JSON.'),
    ].join('\n'),
    maxTokens: 1200,
    // Only the outer shape is checked. Every field inside is still `unknown` to the caller, who
    // has to check the figures and lists before using them.
    read: (answer) => (isRecord(answer) ? answer : null),
  });
}

/**
 * `read` stands after `movements` in the answer for a reason: an answer that hits the token limit
 * loses its end first, so a list of ids that did arrive speaks for the movements before it. The
 * model is given each id with its email and has to repeat it, both there and in `messageId`.
 */
const SYS_EMAIL_EXTRACT = () =>
  jsonPrompt({
    task: pick(
      'Lees correos y sacas de ellos las compras y los pagos que confirman.',
      'You read emails and take out the purchases and payments they confirm.',
    ),
    answer: {
      movements: [
        {
          messageId: pick('el id del correo del que sale', 'the id of the email it comes from'),
          type: oneOfKeys(['purchase', 'payment', 'installment', 'refund']),
          merchant: pick('a quién se paga', 'who is paid'),
          amount: pick('número: el total cobrado', 'number: the total charged'),
          currency: pick('código de la moneda', 'currency code'),
          date: pick(
            'AAAA-MM-DD; si el correo no la dice, la del propio correo',
            'YYYY-MM-DD; the email’s own date when it names none',
          ),
          provider: pick(
            'la tarjeta, el banco o el servicio con que se paga, o null',
            'the card, bank or service it is paid with, or null',
          ),
        },
      ],
      read: [
        pick(
          'los id de TODOS los correos que has leído, también los que no traen ningún movimiento',
          'the ids of ALL emails you have read, also those without any movement',
        ),
      ],
    },
    rules: [
      pick(
        'Publicidad, presupuestos, carritos sin pagar y avisos de envío no son movimientos. El mismo cobro en dos correos cuenta una vez.',
        'Advertising, quotes, unpaid carts and shipping notices are no movements. The same charge in two emails counts once.',
      ),
      onlyWhatIsSaid(),
    ],
  });

/**
 * All fields are `unknown` because they are taken as they come; aiExtractEmails turns each into
 * text before it is sent.
 */
export type EmailToRead = {
  id?: unknown;
  from?: unknown;
  subject?: unknown;
  dateISO?: unknown;
  body?: unknown;
};

/**
 * The model's own values, not yet checked: `amount` may be a text and `type` a word outside the
 * list in the prompt. Whoever stores them has to check each one.
 */
export type EmailMovement = {
  messageId?: unknown;
  type?: unknown;
  merchant?: unknown;
  amount?: unknown;
  currency?: unknown;
  date?: unknown;
  provider?: unknown;
};

/** So many are read in one go. */
export const EMAILS_AT_ONCE = 20;

/**
 * The two lists are independent. An advertisement that was read has its id in `read` and no entry
 * in `movements`, which keeps it apart from an email that still has to be read.
 */
export type ReadEmails = {
  movements: EmailMovement[];
  /** Which e-mails were read to the end. An answer that was cut off names none, and what it lacks is asked for again. */
  read: string[];
};

/** The purchases and payments in these emails, as the model gives them. Fails where it can't be asked. */
export async function aiExtractEmails(emails: readonly EmailToRead[]): Promise<ReadEmails> {
  // Gives an empty text for what can't be read, so each record keeps all its keys in the JSON.
  // `most` is the limit handed to readText.
  const cut = (value: unknown, most?: number) => readText(value, most) ?? '';
  // Emails with neither subject nor body are dropped before the cut, so they take up no place. Of
  // 30 emails with 4 blank ones, 26 remain and the first 20 are sent; the other 6 have to come in
  // a later call, since nothing here goes on to a second batch.
  const records = listOr<EmailToRead>(emails)
    .filter((email) => isRecord(email) && (readText(email.subject) || readText(email.body)))
    .slice(0, EMAILS_AT_ONCE)
    .map(({ id, from, subject, dateISO, body }) => ({
      id: cut(id),
      from: cut(from, 120),
      subject: cut(subject, 160),
      date: cut(dateISO),
      body: cut(body, 1500),
    }));
  if (!records.length) return { movements: [], read: [] };
  // asData gets Infinity as its second argument because the size is already bounded above: 20
  // bodies of up to 1500 characters make 30,000 at most, and JSON cut in the middle would lose
  // whole emails.
  const found = await promptCall({
    ...GEMINI_PRESET,
    system: SYS_EMAIL_EXTRACT(),
    prompt: [
      pick(
        'Extrae las compras y pagos de estos correos (solo JSON). Correos:',
        'Extract the purchases and payments from these emails (JSON only). Emails:',
      ),
      asData(records, Number.POSITIVE_INFINITY),
    ].join('\n'),
    maxTokens: 4000,
    // One list is enough: `read` alone is a good answer for emails without any purchase. With
    // neither list present the answer counts as unreadable, not as "nothing found".
    read: (answer) =>
      isRecord(answer) && (Array.isArray(answer.movements) || Array.isArray(answer.read))
        ? { movements: recordsOf<EmailMovement>(answer.movements), read: textList(answer.read) }
        : null,
  });
  // Thrown so that the caller can't take a useless answer for emails without movements, which
  // would come back as an ordinary result.
  if (!found) throw new AIError(t('request.unreadable'));
  return found;
}

/**
 * The model works out the dates by these rules. With reference March 2025 and no year in the note,
 * September is six months ahead and stays in 2025, November is eight ahead and becomes 2024, and
 * "December, January" gives December 2024 and January 2025. "9 to 11 at 25" gives three entries of
 * 25 each.
 */
const SYS_RIDE_NOTE = () =>
  jsonPrompt({
    task: pick(
      'Extraes datos de cobro de una nota informal: los días en que se prestó un servicio que se repite (viajes) y, a veces, su precio.',
      'You extract billing data from an informal note: the days on which a recurring service (rides) was given and sometimes its price.',
    ),
    answer: {
      entries: [
        { dateISO: pick('AAAA-MM-DD', 'YYYY-MM-DD'), price: pick('número, o null', 'number, or null') },
      ],
    },
    rules: [
      pick(
        'Los meses vienen en palabras o en números. Un rango ("del 9 al 11") da una entrada por día.',
        'Months come in words or in numbers. A range ("9 to 11") gives one entry a day.',
      ),
      pick(
        'El precio de un bloque ("a 25", "$25", "x 30") vale para todos sus días; un día sin precio lleva null.',
        'The price of a block ("at 25", "$25", "x 30") holds for all its days; a day without a price has null.',
      ),
      pick(
        'Ignora totales, sumas y lo que no venga al caso. Ningún día que no esté en la nota.',
        'Ignore totals, sums and whatever is beside the point. No day that isn’t in the note.',
      ),
      pick(
        'Las fechas son del año y el mes de referencia, salvo que la nota diga otros. Si no dice ningún año, un mes que queda más de seis meses por delante del de referencia es del año anterior, y el enero que sigue a diciembre, del siguiente a ese diciembre.',
        'Dates are in the reference year and month unless the note names others. Where it names no year, a month more than six months ahead of the reference one is last year’s, and a January after December belongs to the year after that December.',
      ),
    ],
  });

/**
 * A null price means that the note gave none for that day; zero is never stored.
 */
export type RideNoteEntry = { dateISO: DayKey; price: number | null };

/**
 * Keyed by day, so that a day is billed once: the first entry for it wins, and a second one is
 * ignored even with another price. The result keeps the order in which the model named the days,
 * which need not be that of the calendar.
 */
function readRides(answer: unknown): { entries: RideNoteEntry[]; source: 'ai' } | null {
  const days = new Map<DayKey, RideNoteEntry>();
  for (const { dateISO, price } of recordsOf(recordOr(answer).entries)) {
    // Whatever isn't a day key is skipped without failing the rest. A price of 0 becomes null
    // through `||`.
    if (isDayKey(dateISO) && !days.has(dateISO))
      days.set(dateISO, { dateISO, price: readPositive(price) || null });
  }
  return days.size ? { entries: [...days.values()], source: 'ai' } : null;
}

/** The days and prices in a note about rides; null when it holds none. A failure of the connection is thrown. */
export async function aiParseRideNote(
  note: unknown,
  { year, month }: { year?: unknown; month?: unknown } = {},
  now: Date = new Date(),
): Promise<{ entries: RideNoteEntry[]; source: 'ai' } | null> {
  const text = readText(note, 2000);
  if (!text) return null;
  // Year and month fall back separately to those of `now`. getMonth counts from 0, hence the `+
  // 1`; a month passed in has to count from 1 already, so March is 3.
  const [inYear, inMonth] = [readNumber(year) ?? now.getFullYear(), readNumber(month) ?? now.getMonth() + 1];
  return promptCall({
    ...BRIEFLY,
    system: SYS_RIDE_NOTE(),
    prompt: [
      pick(
        `Año de referencia: ${inYear}. Mes de referencia si la nota no dice ninguno: ${inMonth}.\n\nNota:`,
        `Reference year: ${inYear}. Reference month if the note names none: ${inMonth}.\n\nNote:`,
      ),
      asData(text),
    ].join('\n'),
    maxTokens: 1400,
    read: readRides,
  });
}
