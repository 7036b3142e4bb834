/*
 * Turns one free sentence into structured records, either expenses or a medication. Both parsers
 * send the text marked as data together with a JSON prompt, but they trust the reply to different
 * degrees: expenses are handed on nearly raw, while a medication is checked field by field. In
 * both, an unusable reply gives an empty result and a failed connection rejects, so callers can
 * tell "nothing said" from "no answer".
 */
import { WEEKDAYS, type WeekdayKey } from '#/core/days';
import { isRecord, oneOf, readAmount, readText, recordsOf } from '#/core/read';
import { pick } from '#/i18n/pick';
import { readTimes } from '#/rules/health/medicationRecord';
import { MED_CATEGORIES, type MedTime } from '#/rules/health/record';
import { asData, promptCall } from '../ask';
import { EXPENSE_CATEGORIES, jsonPrompt, oneOfKeys } from '../jsonPrompt';

// What somebody says in a sentence, as the record it becomes.

/** An expense as a model is to write it down. The categories are those of the user's budget, where there is one. */
export const expenseAnswer = (categories: readonly string[] = EXPENSE_CATEGORIES) => ({
  amount: pick('número, en la moneda local', 'a number, in the local currency'),
  category: oneOfKeys(categories),
  note: pick('texto corto', 'a short text in English'),
});

/**
 * Built anew for each question, so that its wording follows the language in use at that moment.
 */
const SYS_EXPENSE = () =>
  jsonPrompt({
    task: pick(
      'Conviertes lo que una persona cuenta en los gastos que ha hecho.',
      'You turn what a person tells you into the expenses they made.',
    ),
    answer: {
      expenses: [expenseAnswer()],
    },
    rules: [
      pick(
        'Un elemento por cada gasto mencionado; ninguno que no se diga.',
        'One entry for each expense mentioned; none that isn’t.',
      ),
    ],
  });

/**
 * The fields are unknown on purpose: nothing here checks the amount or the category, so the caller
 * must read each one before storing it.
 */
export type SaidExpense = { amount?: unknown; category?: unknown; note?: unknown };

/** The expenses in a sentence, as the model gives them. A failure of the connection is thrown. */
export const aiParseExpense = async (text: string): Promise<SaidExpense[]> =>
  (await promptCall({
    system: SYS_EXPENSE(),
    prompt: asData(text),
    maxTokens: 500,
    // A reply that isn't an object gives null, which the fallback after the call turns into an
    // empty list. An object without expenses ends as an empty list too.
    read: (answer) => (isRecord(answer) ? recordsOf<SaidExpense>(answer.expenses) : null),
  })) ?? [];

/**
 * The prompt insists on null for whatever isn't said, because an invented dose or schedule would
 * look just like a dictated one once it is in the record.
 */
const SYS_MED = () =>
  jsonPrompt({
    task: pick(
      'Conviertes lo que una persona escribe sobre una medicina o un suplemento en su ficha. No aconsejas ni corriges la dosis.',
      'You turn what a person writes about a medication or a supplement into its record. You neither advise nor correct the dose.',
    ),
    answer: {
      name: pick(
        'el nombre, con quién la toma si es otra persona ("Lantus (mamá)"), o null si no se dice',
        'the name, with who takes it if that is somebody else ("Lantus (mum)"), or null when it isn’t said',
      ),
      dose: pick('la dosis como se dice ("500 mg"), o null', 'the dose as said ("500 mg"), or null'),
      category: pick(
        '"supplement" para vitaminas, minerales y complementos; "medication" para lo demás',
        '"supplement" for vitamins, minerals and the like; "medication" for everything else',
      ),
      withFood: pick('true si se toma con comida, si no false', 'true when taken with food, else false'),
      everyHours: pick(
        'número: cada cuántas horas, si se dice así o no es cada día ("una vez a la semana": 168); si no, null',
        'number: every how many hours, when said so or not daily ("once a week": 168); else null',
      ),
      timesPerDay: pick(
        'número: cuántas veces al día, si se dice así; si no, null',
        'number: how many times a day, when said so; else null',
      ),
      times: pick(
        'lista de las horas que se dicen, "HH:MM" en 24 horas; [] si no se dice ninguna',
        'a list of the hours that are said, "HH:MM" in 24 hours; [] when none is said',
      ),
      isAsNeeded: pick(
        'true si solo se toma cuando hace falta ("si hay dolor", "cada 8 horas si tiene fiebre"); la pauta va entonces a notes',
        'true when only taken when needed ("for pain", "every 8 hours if feverish"); its schedule then goes into notes',
      ),
      weekday: pick(
        `el día de la semana en que toca, si no es cada día (${oneOfKeys(WEEKDAYS)}); si no, null`,
        `the weekday on which it is due, when not daily (${oneOfKeys(WEEKDAYS)}); else null`,
      ),
      durationDays: pick('número: durante cuántos días, o null', 'number: for how many days, or null'),
      notes: pick('lo demás que se diga, o null', 'anything else that is said, or null'),
    },
    rules: [
      pick(
        'Solo lo que dice la persona: una dosis o una pauta que no se dice va a null.',
        'Only what the person says: a dose or a schedule that isn’t said is null.',
      ),
    ],
  });

export type SaidMed = {
  /**
   * Never empty. It may include who takes the medication, as in "Lantus (mum)", since the record
   * has no separate field for that.
   */
  name: string;
  dose: string | null;
  /**
   * Falls back to "medication" when the model names no known category.
   */
  category: (typeof MED_CATEGORIES)[number];
  withFood: boolean;
  /**
   * Hours between doses, also for schedules longer than a day: once a week is 168. Never 0.
   */
  everyHours: number | null;
  /**
   * Filled only when the sentence puts it that way. It isn't worked out from the interval, nor the
   * interval from it.
   */
  timesPerDay: number | null;
  /**
   * Empty when no hour is said.
   */
  times: MedTime[];
  /**
   * Present only when true, so its absence is the normal case. The prompt sends the schedule of
   * such a medication to the notes.
   */
  isAsNeeded?: true;
  weekday: WeekdayKey | null;
  durationDays: number | null;
  notes: string | null;
};

/** The medication in a sentence; null where none is named. A failure of the connection is thrown. */
export const aiParseMed = (text: string): Promise<SaidMed | null> =>
  promptCall({
    system: SYS_MED(),
    prompt: asData(text),
    maxTokens: 400,
    read: (answer) => {
      // A reply of another shape is treated as an empty record, so it leaves through the same
      // check for a name.
      const said = isRecord(answer) ? answer : {};
      const name = readText(said.name);
      // Without a name there is nothing to record, however much else was understood: "500 mg"
      // alone gives null.
      if (!name) return null;
      // The flags need a real true, so the text "true" doesn't count. For the interval, the times
      // per day and the duration, 0 becomes null, because a dose every 0 hours is no schedule. An
      // unknown weekday becomes null instead of a guess.
      return {
        name,
        dose: readText(said.dose),
        category: oneOf(readText(said.category), MED_CATEGORIES, 'medication'),
        withFood: said.withFood === true,
        everyHours: readAmount(said.everyHours) || null,
        timesPerDay: readAmount(said.timesPerDay) || null,
        times: readTimes(said.times),
        ...(said.isAsNeeded === true && { isAsNeeded: true }),
        weekday: oneOf(readText(said.weekday), WEEKDAYS, null),
        durationDays: readAmount(said.durationDays) || null,
        notes: readText(said.notes),
      };
    },
  });
