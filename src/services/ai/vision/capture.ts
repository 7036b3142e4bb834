/*
 * Sends one photo to the model with a long prompt and sorts the answer into lists by kind, such as
 * expenses, events or medications. The prompt is built anew for each call from today's date:
 * instructions with the answer's shape first, then two worked examples, then the request itself.
 * The reply is read leniently, entry by entry, so that one bad entry doesn't cost the others. The
 * field names in the shape, the examples and the reader have to agree, or data is lost without an
 * error. A photo that fills no list gives null.
 */
import { type DayKey, dayKey, parseDay } from '#/core/days';
import { readAmount, readList, readText } from '#/core/read';
import { pick } from '#/i18n/pick';
import { weekdays } from '#/i18n/t';
import { readPositive } from '#/rules/money/amount';
import { EXPENSE_CATEGORIES, jsonPrompt, oneOfKeys } from '../jsonPrompt';
import { writtenDay } from '../writtenDay';
import { lookAt, type Photo } from './look';

/** Everything of use in a photo, sorted by where it belongs. A day that isn't said is the empty text. */
export type CaptureAnalysis = {
  /**
   * Can be null while the lists hold something. The reverse isn't possible: a summary with no list
   * filled makes the whole result null.
   */
  summary: string | null;
  shopping: { name: string }[];
  /**
   * `qty` and `unit` are read independently, so either can be null while the other is set.
   */
  pantry: { name: string; qty: number | null; unit: string | null }[];
  /**
   * There is no field for the hour: the prompt asks for it in `note`, as "07:15" or "19:15".
   */
  events: { title: string; dateISO: DayKey | ''; note: string | null }[];
  /** `currency` as the image writes it; null where it names none. */
  expenses: {
    amount: number;
    currency: string | null;
    /**
     * "otros" when the answer names no category.
     */
    category: string;
    note: string | null;
    dateISO: DayKey | '';
  }[];
  tasks: { title: string }[];
  notes: { text: string }[];
  meds: {
    name: string;
    dose: string | null;
    /**
     * Null when the label doesn't say; the prompt tells the model not to assume a number.
     */
    timesPerDay: number | null;
    /**
     * For medication that isn't taken daily: once a week is 168. The key is absent, not null, when
     * the answer gives no interval or 0.
     */
    everyHours?: number;
    /**
     * Present only when the answer holds a literal `true`; a text such as "true" doesn't set it,
     * and `false` is never stored.
     */
    asNeeded?: true;
  }[];
  assignments: { title: string; dueDateISO: DayKey | '' }[];
  goals: { title: string; deadlineISO: DayKey | '' }[];
};

/**
 * The shape shown to the model, where each value describes what belongs in its place. It is a
 * function so that `pick` runs when the prompt is built, not once when the module loads. Each key
 * here needs its counterpart in `readCapture`; one added only here would be asked for and then
 * dropped.
 */
const captureAnswer = () => {
  const day = pick('"YYYY-MM-DD" o null', '"YYYY-MM-DD" or null');
  const orNull = pick('texto o null', 'text or null');
  const numberOrNull = pick('número o null', 'number or null');
  // Just the placeholder for a required text, so it also stands for names, note texts and the note
  // of an expense.
  const title = pick('texto', 'text');
  return {
    summary: pick('una línea: qué es la imagen', 'one line: what the image is'),
    shopping: [{ name: title }],
    pantry: [{ name: title, qty: numberOrNull, unit: orNull }],
    events: [{ title, dateISO: day, note: orNull }],
    expenses: [
      {
        amount: pick('número', 'number'),
        currency: pick(
          'el símbolo o código si se ve ("$", "RD$", "USD", "€"), o null',
          'the symbol or code when visible ("$", "RD$", "USD", "€"), or null',
        ),
        category: oneOfKeys(EXPENSE_CATEGORIES),
        note: title,
        dateISO: pick(
          '"YYYY-MM-DD", el día en que se pagó, o null',
          '"YYYY-MM-DD", the day of paying, or null',
        ),
      },
    ],
    tasks: [{ title }],
    notes: [{ text: title }],
    meds: [
      {
        // The brand alone wouldn't tell that somebody takes it already.
        name: pick(
          'texto: el principio activo y, entre paréntesis, la marca',
          'text: the active ingredient, then the brand in brackets',
        ),
        dose: orNull,
        timesPerDay: pick(
          'número: cuántas veces al día, solo si lo pone; si no, null',
          'number: how many times a day, only when it says so; else null',
        ),
        everyHours: pick(
          'número: cada cuántas horas, si no es cada día ("una vez a la semana": 168); si no, null',
          'number: every how many hours, when not daily ("once a week": 168); else null',
        ),
        asNeeded: pick(
          'true si pone que se tome solo cuando haga falta ("si hay dolor")',
          'true when it says to take it only when needed ("for pain")',
        ),
      },
    ],
    assignments: [{ title, dueDateISO: day }],
    goals: [{ title, deadlineISO: day }],
  };
};

/** Two example answers for the prompt: a receipt and a note, which together fill every list. */
function examples(year: number): string {
  // Feeds both the shopping and the pantry list of the receipt, which shows the model the rule
  // that a bought product goes to both. The names carry no quantity or price, as the prompt
  // demands.
  const bought = pick(
    ['Leche entera', 'Huevos', 'Arroz', 'Tomates', 'Pollo', 'Café', 'Bombilla LED'],
    ['Whole milk', 'Eggs', 'Rice', 'Tomatoes', 'Chicken', 'Coffee', 'LED bulb'],
  );
  // Matched to the products by position: the sixth, coffee, gets 250 g. Both language lists have
  // seven names and need seven pairs here; a product without a pair would throw while the prompt
  // is being built.
  const amounts: [number, string][] = [
    [2, 'l'],
    [12, pick('uds', 'pcs')],
    [1, 'kg'],
    [0.8, 'kg'],
    [1.2, 'kg'],
    [250, 'g'],
    [1, pick('ud', 'pc')],
  ];
  // Shows the receipt rules at work: seven products but a single expense of 41.35, the shop's
  // details joined in one note, and the warranty as an event. With 2025 as the year, the purchase
  // falls on 2025-03-14 and the warranty ends on 2027-03-14. Lists with nothing in them are
  // written out as empty, so the model sees that no key is left out.
  const receipt = {
    summary: pick('Recibo de supermercado: 7 productos', 'Supermarket receipt: 7 products'),
    shopping: bought.map((name) => ({ name })),
    pantry: bought.map((name, at) => ({ name, qty: amounts[at]![0], unit: amounts[at]![1] })),
    events: [
      {
        title: pick('Fin de garantía: bombilla LED', 'Warranty ends: LED bulb'),
        dateISO: `${year + 2}-03-14`,
        note: pick('Guardar el recibo', 'Keep the receipt'),
      },
    ],
    expenses: [
      {
        amount: 41.35,
        currency: '€',
        category: 'comida',
        note: pick('Recibo 00482', 'Receipt 00482'),
        dateISO: `${year}-03-14`,
      },
    ],
    tasks: [],
    notes: [
      {
        text: pick(
          'Súper La Plaza, C/ Mayor 4, tel. 555 0134, tarjeta ****1234',
          'La Plaza Market, 4 Main St, tel. 555 0134, card ****1234',
        ),
      },
    ],
    meds: [],
    assignments: [],
    goals: [],
  };
  // Covers the lists the receipt leaves empty and the forms of what isn't known: the cinema
  // expense has neither currency nor day, and the goal no deadline, so they are null. The
  // dentist's 10:30 stands in the event's note, as the rules ask.
  const note = {
    summary: pick('Lista escrita a mano', 'Handwritten list'),
    shopping: [{ name: pick('Pilas AA', 'AA batteries') }],
    pantry: [],
    events: [{ title: pick('Dentista', 'Dentist'), dateISO: `${year}-11-05`, note: '10:30' }],
    expenses: [{ amount: 30, currency: null, category: 'ocio', note: pick('Cine', 'Cinema'), dateISO: null }],
    tasks: [{ title: pick('Llamar al casero', 'Call the landlord') }],
    notes: [],
    meds: [{ name: pick('Ibuprofeno', 'Ibuprofen'), dose: '400 mg', timesPerDay: 3 }],
    assignments: [{ title: pick('Ensayo de historia', 'History essay'), dueDateISO: `${year}-11-12` }],
    goals: [{ title: pick('Correr 10 km', 'Run 10 km'), deadlineISO: null }],
  };
  // The examples are serialised from real objects, so they are valid JSON in the form the answer
  // must take. The closing line repeats which lists use `title`, `name` or `text`, the names most
  // easily mixed up.
  return [
    pick('Ejemplo 1, un recibo de supermercado:', 'Example 1, a supermarket receipt:'),
    JSON.stringify(receipt),
    pick('Ejemplo 2, una nota con cosas pendientes:', 'Example 2, a note with things to do:'),
    JSON.stringify(note),
    pick(
      'Fíjate en los nombres de los campos: `title` en eventos, tareas, trabajos y metas; `name` en compras, despensa y medicinas; `text` en notas.',
      'Mind the names of the fields: `title` in events, tasks, assignments and goals; `name` in shopping, pantry and meds; `text` in notes.',
    ),
  ].join('\n');
}

/**
 * Takes the day instead of reading the clock, so that the date, the weekday and the years in the
 * examples all come from the same value.
 */
function capturePrompt(today: DayKey): string {
  // The assertion relies on `today` being a valid day key, as the one from `dayKey()` is. Any
  // other text could give no date, and the next line would fail.
  const date = parseDay(today)!;
  // `getDay()` counts from 0 for Sunday, so the list of weekday names has to start with Sunday.
  // The weekday is in the prompt so that "Tuesday" can be turned into a date.
  const [weekday, year] = [weekdays('long')[date.getDay()], date.getFullYear()];
  // The order matters to the reading: the task, shape and rules come first, the examples
  // illustrate them, and the request for the actual image stands last, so that the examples aren't
  // taken for the thing to process.
  return [
    jsonPrompt({
      task: pick(
        `Eres el cerebro de "TOLVEX", una app con la que una persona ordena su vida. Recibes UNA imagen, foto o captura de pantalla. Lee todo el texto que se ve, saca cada dato útil y llévalo a su sitio, sin dejar nada fuera; "notes" es solo para lo que no encaja en otro lugar.
Hoy es ${weekday} ${today} (el año actual es ${year}).

Mira primero qué tipo de imagen es:
- Recibo, factura o tique (una compra ya hecha): cada producto va a "pantry", porque ya está en casa, y a "shopping", para volver a comprarlo. El total pagado es UN solo gasto con su categoría, no uno por producto. La tienda, el número de recibo, la dirección, el teléfono, el identificador fiscal y la forma de pago forman UNA nota. Una garantía, una caducidad o una entrega con fecha es un evento.
- Lista de la compra: cada cosa a "shopping". Lista de pendientes: cada cosa a "tasks".
- Chat, correo o conversación: los compromisos con fecha a "events", lo que se pide o hay que hacer a "tasks", lo que hay que recordar (códigos, direcciones, nombres) a "notes", los importes a "expenses".
- Nota, pizarra o letra a mano: cada línea según su intención: comprar a "shopping", hacer a "tasks", recordar a "notes", una cita a "events", una meta a "goals".
- Cartel o invitación: el evento a "events" con su título, su fecha y el lugar en la nota. Etiqueta o receta médica: las medicinas a "meds". Trabajo o examen con fecha: a "assignments". Una meta personal: a "goals".`,
        `You are the brain of "TOLVEX", an app in which a person keeps their life in order. You receive ONE image, a photo or a screenshot. Read all the text in view, extract every usable piece of data and send it to its place, leaving nothing out; "notes" is only for what fits nowhere else.
Today is ${weekday} ${today} (the current year is ${year}).

First see what type of image it is:
- A receipt, invoice or ticket (a purchase already made): each product goes to "pantry", because it is at home now, and to "shopping", to buy it again. The total paid is ONE single expense with its category, not one per product. The store, receipt number, address, phone, tax id and payment method make ONE note. A warranty, an expiry or a delivery with a date is an event.
- A shopping list: each item to "shopping". A to-do list: each item to "tasks".
- A chat, e-mail or conversation: commitments with a date to "events", requests and things to do to "tasks", facts to remember (codes, addresses, names) to "notes", amounts to "expenses".
- A note, whiteboard or handwriting: each line by its intent: buy to "shopping", do to "tasks", remember to "notes", an appointment to "events", a goal to "goals".
- A poster or invitation: the event to "events" with its title, its date and the place in the note. A label or prescription: the medications to "meds". School work or an exam with a date: to "assignments". A personal goal: to "goals".`,
      ),
      answer: captureAnswer(),
      rules: [
        pick(
          'Sácalo todo: antes de responder relee la imagen en busca de cada producto, importe, fecha, nombre, lugar, contacto y tarea implícita.',
          'Extract everything: before you answer, read the image again for every product, amount, date, name, place, contact and implicit task.',
        ),
        pick('No inventes nada.', 'Invent nothing.'),
        pick(
          'Fechas siempre "YYYY-MM-DD", reales y contadas desde hoy: "mañana", "el martes" o "el 20" se resuelven a partir de hoy; lo que está por venir nunca cae en un año pasado; sin fecha clara, null.',
          'Dates always "YYYY-MM-DD", real and counted from today: "tomorrow", "Tuesday" or "the 20th" are resolved from today; what is to come never falls in a past year; without a clear date, null.',
        ),
        pick(
          'La hora de un evento va en su nota, de 24 horas y con dos cifras: "07:15", "19:15".',
          'The hour of an event goes into its note, of 24 hours and with two digits: "07:15", "19:15".',
        ),
        pick(
          '`expenses.amount` es un número sin símbolo de moneda y `category`, solo una de las claves.',
          '`expenses.amount` is a number without currency symbol and `category` only one of the keys, which are not translated.',
        ),
        pick(
          'En "pantry" y "shopping" el nombre va limpio, sin cantidad ni precio.',
          'In "pantry" and "shopping" the name is clean, without quantity or price.',
        ),
        pick(
          'Los nombres de los campos, exactos; los textos, en español.',
          'The names of the fields exactly as given; the texts in English.',
        ),
      ],
    }),
    examples(year),
    pick(
      'Procesa ahora la imagen de la persona y devuelve solo el JSON con esa forma exacta.',
      'Now process the person’s image and return only the JSON in that exact form.',
    ),
  ].join('\n\n');
}

type Item = Record<string, unknown>;

/**
 * Turns a missing or unreadable day into the empty text the result type uses. An entry without a
 * date therefore stays in its list; the date alone is blank.
 */
const day = (value: unknown) => writtenDay(value) ?? '';

/**
 * Builds an entry only when it has a name; null marks it as unusable. The model sometimes swaps
 * field names, so others are tried: `{ title: "Milk" }` under shopping still becomes `{ name:
 * "Milk" }`. With `||` an empty `name` also moves on to the next.
 */
const named = <T>(item: Item, more: (name: string) => T): T | null => {
  const name = readText(item.name || item.title || item.item);
  return name ? more(name) : null;
};

/**
 * The counterpart of `named` for entries known by a title. The order differs on purpose of the
 * field: `title` wins here when both are present, and `task` is the last resort.
 */
const titled = <T>(item: Item, more: (title: string) => T): T | null => {
  const title = readText(item.title || item.name || item.task);
  return title ? more(title) : null;
};

/**
 * Reads each list on its own, so a missing or spoiled one doesn't affect the rest. Where several
 * keys are tried, the one the prompt asks for comes first and the others only stand in for it.
 */
function readCapture(answer: Item): CaptureAnalysis | null {
  // Holds the lists and nothing else, because the emptiness test below goes over all its values. A
  // summary put in here would break that test.
  const found = {
    shopping: readList(answer.shopping, (item) => named(item, (name) => ({ name }))),
    pantry: readList(answer.pantry, (item) =>
      named(item, (name) => ({ name, qty: readAmount(item.qty), unit: readText(item.unit) })),
    ),
    events: readList(answer.events, (item) =>
      titled(item, (title) => ({
        title,
        dateISO: day(item.dateISO || item.date),
        note: readText(item.note || item.detail),
      })),
    ),
    expenses: readList(answer.expenses, (item) => {
      // `total` is consulted only when `amount` is null or absent. An `amount` of 0 is not
      // replaced by it.
      const amount = readPositive(item.amount ?? item.total);
      // An expense without a usable amount is dropped whole, even when its note and day are
      // readable.
      if (!amount) return null;
      const note = readText(item.note || item.description);
      return {
        amount,
        currency: readText(item.currency),
        category: readText(item.category) ?? 'otros',
        note,
        dateISO: day(item.dateISO || item.date),
      };
    }),
    tasks: readList(answer.tasks, (item) => titled(item, (title) => ({ title }))),
    notes: readList(answer.notes, (item) => {
      // Notes have their own reading since their only content is a text: without one, nothing is
      // left to keep.
      const text = readText(item.text || item.note || item.content);
      return text ? { text } : null;
    }),
    meds: readList(answer.meds, (item) =>
      named(item, (name) => ({
        name,
        dose: readText(item.dose),
        timesPerDay: readAmount(item.timesPerDay),
        ...(readAmount(item.everyHours) && { everyHours: readAmount(item.everyHours)! }),
        ...(item.asNeeded === true && { asNeeded: true as const }),
      })),
    ),
    assignments: readList(answer.assignments, (item) =>
      titled(item, (title) => ({
        title,
        dueDateISO: day(item.dueDateISO || item.deadlineISO || item.dateISO || item.date),
      })),
    ),
    goals: readList(answer.goals, (item) =>
      titled(item, (title) => ({
        title,
        deadlineISO: day(item.deadlineISO || item.dueDateISO || item.dateISO || item.date),
      })),
    ),
  };
  // Looks at the lists alone, so "a photo of a cat" as summary with ten empty lists counts as
  // nothing found.
  const isEmpty = Object.values(found).every((list) => list.length === 0);
  return isEmpty ? null : { summary: readText(answer.summary), ...found };
}

/** Reads a photo of anything with text on it and sorts what is in it. */
export async function analyzeCapture(photo: Photo): Promise<CaptureAnalysis | null> {
  // The day is taken at the moment of asking, so "tomorrow" in the image is counted from the day
  // of the call.
  return lookAt(photo, {
    prompt: capturePrompt(dayKey()),
    json: true,
    maxTokens: 4096,
    thinkingBudget: 512,
    read: readCapture,
  });
}
