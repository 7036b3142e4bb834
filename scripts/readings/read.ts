/** Makes some thousands of lines as people type them, and prints what the app reads in each: see `compare.ts`. */
import { readFileSync } from 'node:fs';
import { changeLang } from '#/i18n/language';
import { toldMove } from '#/rules/agenda/move';
import { normalizeEvent } from '#/rules/agenda/record';
import { timeKey } from '#/rules/health/medicationTimes';
import { readSaid } from '#/rules/notes/said';

/** What is typed: "{what} {day}" is a line for everything in `what` on every day in `day`. */
const ES = {
  lines: `{what} {day} | {what} {hour} | yoga {day} {hour} | {hour} {day} dentista | pagar {amount} {day}
    {bought} {amount} | {bought} 20 € {day} | ibuprofeno 400 mg {often} | Lantus {often} | amoxicilina {often}
    mueve el dentista {to} | retrasa yoga {to} | la reunión con Marta pasa {to} | el dentista mejor {to}`,
  what: `comida con Ana | cumple de Leo | turno de noche | trabajo | vuelo a Roma | gimnasio y cena | tengo médico
    recuérdame llamar a mamá | comprar 2 litros de leche | pagar el alquiler | recoger a los niños`,
  day: `hoy | ayer | pasado mañana | el viernes | este finde | el lunes que viene | el 21 | 3 de junio | 5/6
    en dos semanas | del 20 al 22 | de lunes a viernes | el lunes y el miércoles | todos los martes
    cada 15 días | cada día hasta el 30 de junio | el 1 de cada mes | el primer lunes de mes`,
  hour: `a las 8 | a las 5 y media | 17:30 | 9.15h | a mediodía | esta noche | sobre las 10 | de 9 a 10 | de 22 a 6
    de 9 a 2 y de 4 a 7 | a las 12 durante dos horas | en media hora | a las 8 y cena a las 10`,
  bought: 'pan | gasolina | regalo para Leo | entradas de cine | nómina | vendí la bici por | Ana me debe',
  amount: '12 € | 12,50 | 1.200 euros | $250 | 20 | 80 mil',
  often: 'cada 8 horas | cada 12 horas durante 7 días | cada noche | a las 9 y a las 21 | si me duele',
  to: 'al viernes | a las 6 | al 20 a las 10 | una semana | al 15, no al 14',
};
/**
 * `typeof ES` makes a missing table a type error. The placeholders inside the strings aren't
 * checked, so each name in braces must also be a key here.
 */
const EN: typeof ES = {
  lines: `{what} {day} | {what} {hour} | yoga {day} {hour} | {hour} {day} dentist | pay {amount} {day}
    {bought} {amount} | {bought} $20 {day} | ibuprofen 400 mg {often} | Lantus {often} | amoxicillin {often}
    move the dentist {to} | push yoga {to} | my haircut moved {to} | the dentist is now {to}`,
  what: `lunch with Ana | Leo's birthday | night shift | work | flight to Rome | gym and dinner | I have a checkup
    remind me to call mum | buy 2 pints of milk | pay the rent | pick up the kids`,
  day: `today | yesterday | tomorrow afternoon | on Friday | this weekend | next Monday | on the 21st | June 3 | 5/6
    a fortnight today | from the 20th to the 22nd | Monday to Friday | Monday and Wednesday | every Tuesday
    every other week | every day until June 30 | on the 1st of every month | the first Monday of the month`,
  hour: `at 8 | at half 5 | 5:30pm | 17:30 | at noon | tonight | around 10 | from 9 to 10 | 10pm-6am
    9-1 and 2-5 | at 12 for two hours | in half an hour | at 8 and dinner at 10`,
  bought: 'bread | petrol | a gift for Leo | cinema tickets | salary | sold the bike for | Ana owes me',
  amount: '$12 | 12.50 | £1,200 | 250 dollars | 20 | 80 quid',
  often: 'every 8 hours | every 12 hours for 7 days | every night | at 9am and 9pm | if it hurts',
  to: 'to Friday | to 6 | to the 20th at 10 | a week | to the 15th, not the 14th',
};

/**
 * Fills the first placeholder with each row of its table and calls itself on every result until no
 * braces are left, so a line gives the product of its tables. The Spanish "yoga {day} {hour}"
 * becomes 18 × 13 = 234 lines.
 */
function filled(line: string, tables: Record<string, string>): string[] {
  // The lazy first group stops at the leftmost placeholder. The dot matches no line break, which
  // is enough because the rows are split at line breaks before they get here.
  const [, before, name, after] = /^(.*?)\{(\w+)\}(.*)$/.exec(line) ?? [];
  if (!name) return [line];
  // A line break separates rows just as "|" does, and the indentation around it is dropped. An
  // unknown name would throw here.
  const rows = tables[name]!.split(/\s*[|\n]\s*/);
  return rows.flatMap((words) => filled(`${before}${words}${after}`, tables));
}

/**
 * Starts from the bare "{lines}", so the templates themselves are expanded like any other table.
 */
const typed = (lang: string, now: string, tables: typeof ES) =>
  filled('{lines}', tables).map((text) => ({ lang, now, text }));

/**
 * The path is relative to the working directory. Without the trim, a line break at the end would
 * leave an empty row, on which `JSON.parse` throws.
 */
const tested = readFileSync('src/features/agenda/typed.jsonl', 'utf8').trim().split('\n');

/**
 * Both tables are read twice, with another country and another moment: a Tuesday morning and a
 * Sunday evening, so that relative days such as "next Monday" are tried from different weekdays.
 * Rows of the file must bring the same three fields.
 */
const LINES = [
  ...typed('es-ES', '2026-05-12T09:41', ES),
  ...typed('es-MX', '2026-05-10T20:30', ES),
  ...typed('en-GB', '2026-05-12T09:41', EN),
  ...typed('en-US', '2026-05-10T20:30', EN),
  ...tested.map((row) => JSON.parse(row)),
];

/** The appointments that a line may move, with their days in May. */
const AGENDA = Object.entries({ Dentista: 14, 'Reunión con Marta': 13, Yoga: 15, Haircut: 16 }).map(
  ([title, day]) => normalizeEvent({ title, date: `2026-05-${day}T17:00` })!,
);

/**
 * The first kind that fits wins: a move, then a medicine, then money, then events. The list is
 * flat, so that the caller can drop its gaps and join the rest.
 */
function read(text: string, now: Date): unknown[] {
  const move = toldMove(text, AGENDA, now);
  if (move) return ['moves', move.event.title, move.date, move.rest];
  const { course, expense, events, spentOn, isExpense, isIncome } = readSaid(text, now);
  if (course)
    return ['medicine', course.name, course.dose, course.rhythm?.times.map(timeKey), course.durationDays];
  // A line flagged as both is shown as income.
  if (isExpense || isIncome)
    return [isIncome ? 'income' : 'expense', expense?.amount, expense?.note, expense?.category, spentOn];
  // Several events follow one another in the same list. `recur` becomes JSON because joining an
  // object would only print "[object Object]"; when undefined it stays undefined and drops out.
  return events.flatMap((one) => [one.title, one.date, one.durationMin, JSON.stringify(one.recur)]);
}

/**
 * Language and `navigator` are global, so they are set anew before each line is read. The reading
 * is synchronous, so no other line can change them in between.
 */
const readings = LINES.map(({ lang, now, text }) => {
  changeLang(lang.slice(0, 2));
  // The country decides how some things are read.
  Object.defineProperty(globalThis, 'navigator', { value: { languages: [lang] }, configurable: true });
  // Language and moment are part of the label, because the same text occurs in more than one set.
  const line = `${lang}, ${now}: ${text}`;
  try {
    // `now` has no time zone, so it is taken as local time. The filter also drops 0 and empty
    // text, not just missing fields.
    return [line, read(text, new Date(now)).filter(Boolean).join(' · ')];
  } catch (error) {
    // An error becomes the reading of its line, and the remaining lines are still read.
    return [line, String(error)];
  }
});

console.log(JSON.stringify(readings));
