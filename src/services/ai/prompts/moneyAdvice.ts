/*
 * Has a model put a person's money figures into words: a first budget, the month so far, a
 * purchase that was advised against, and the finances as a whole. Prose is fetched with askOnce
 * and answers in JSON with promptCall, each with a system prompt built here. Analyses of the month
 * are kept through cachedAnalysis and purchase tips in a map of this module, both found again by
 * the facts they were made from. A failed connection is thrown to the caller, except by
 * aiFinanceAdvice, which turns it into an empty text.
 */
import { isRecord, listOr, oneOf, readAmount, readNumber, readText, recordOr, round } from '#/core/read';
import { sum } from '#/core/stats';
import { DEFAULT_CATEGORY_DEFS, EDUCATION_KEY, OTHER_KEY } from '#/data/money/categories';
import { getLang } from '#/i18n/language';
import { pick } from '#/i18n/pick';
import { type LadderAdvice, orderOfOperations } from '#/rules/money/advice/priorities';
import { readMoney, readPositive } from '#/rules/money/amount';
import type { BudgetSetupProposal } from '#/rules/money/budget/budget';
import { classify503020, type NeedsWantsSavings } from '#/rules/money/budget/split';
import type { Expense } from '#/rules/money/record';
import { emergencyTarget } from '#/rules/money/wealth/goals';
import { asData, BRIEFLY, dataLine, GEMINI_PRESET, promptCall } from '../ask';
import { budgetAnalysisSlot, cachedAnalysis } from '../caches';
import { figuresStand, inAppLanguage, jsonPrompt, oneOfKeys } from '../jsonPrompt';
import { buildSystemPrompt, PERSONA } from '../persona';
import { askOnce } from '../transport';

// The figures are worked out on the device; the model only writes the text.

/** An advisor who answers in prose, to be read as it stands. */
const SYS_ADVISOR = (task: string) =>
  buildSystemPrompt({
    persona: PERSONA.FINANCIAL_ADVISOR,
    extraSystem: [
      task,
      figuresStand(),
      pick(
        'Texto corrido, en segunda persona, sin títulos, listas ni formato.',
        'Plain prose in the second person, without headings, lists or formatting.',
      ),
      dataLine(),
    ].join(' '),
  });

/**
 * Shared by the analysis of the month and the tip for a purchase, so a change of tone here reaches
 * both.
 */
const SYS_BUDGET = () =>
  SYS_ADVISOR(
    pick(
      'Comentas el presupuesto del mes: concreto, cercano y sin regañar.',
      'You comment on the month’s budget: concrete, warm and without scolding.',
    ),
  );

const SYS_FINANCE_ADVISOR = () =>
  SYS_ADVISOR(
    pick(
      'Das tu lectura de economista: primero lo que más cambia las cosas, y por qué.',
      'You give your take as an economist: first what changes most, and why.',
    ),
  );

// ---------- a first budget ----------

const SYS_BUDGET_SETUP = () =>
  jsonPrompt({
    task: pick(
      'Eres asesor de finanzas personales. Repartes un ingreso mensual en un presupuesto realista para la vida que te cuentan.',
      'You are a personal finance advisor. You split a monthly income into a budget that is realistic for the life you are told of.',
    ),
    answer: {
      categories: [
        {
          key: oneOfKeys([...DEFAULT_CATEGORY_DEFS.map(({ key }) => key), EDUCATION_KEY, OTHER_KEY]),
          label: pick('nombre de la categoría', 'name of the category'),
          limit: pick('número entero, al mes', 'whole number, a month'),
          why: pick('el motivo, en pocas palabras', 'the reason, in a few words'),
        },
      ],
      currency: pick('la moneda, si se sabe; si no, null', 'the currency when it is known, else null'),
      summary: pick('el reparto, en 1 o 2 frases', 'the split, in 1 or 2 sentences'),
    },
    rules: [
      pick(
        'Los límites suman el ingreso, con el ahorro dentro. Cada clave, una sola vez.',
        'The limits add up to the income, savings included. Each key only once.',
      ),
      pick(
        'Lo que la persona ya paga (alquiler, hipoteca) entra con su importe; el porcentaje de ahorro que eligió se respeta si deja vivir.',
        'What the person pays already (rent, mortgage) goes in with its amount; the share they chose to save is kept where it leaves enough to live on.',
      ),
      inAppLanguage(),
    ],
  });

/** A budget for this income and these answers, as the model proposes it. A failure of the connection is thrown. */
export const aiBudgetSetup = (
  income: unknown,
  answers: Record<string, unknown> = {},
): Promise<BudgetSetupProposal | null> =>
  promptCall({
    ...GEMINI_PRESET,
    ...BRIEFLY,
    system: SYS_BUDGET_SETUP(),
    prompt: [
      pick(
        `Mi ingreso mensual es ${readPositive(income)}. Mis respuestas del cuestionario:`,
        `My monthly income is ${readPositive(income)}. My questionnaire answers:`,
      ),
      asData(answers),
      pick(
        'Propón mi presupuesto mensual repartido por categorías.',
        'Propose my monthly budget split by category.',
      ),
    ].join('\n'),
    maxTokens: 1500,
    // Only the outer shape is checked. The categories and limits come as the model wrote them, so
    // that they add up to the income is asked for in the prompt but not ensured here.
    read: (answer) => (isRecord(answer) ? (answer as BudgetSetupProposal) : null),
  });

// ---------- the month so far ----------

export type BudgetFacts = {
  categories: { key?: string; label?: string; limit: number; spent: number }[];
  /**
   * Both totals are added up here from the categories, not taken from the budget that was passed
   * in.
   */
  totalSpent: number;
  totalLimit: number;
  income?: number;
  /** Of what was spent: bills that are yet to be paid this month. */
  stillToPay?: number;
  /** What the month leaves after them. */
  left?: number;
  currency?: string;
};

/** What may leave the device of a budget: sums, never a single expense or note. */
export function sanitizeBudgetForAI(budget: unknown): BudgetFacts {
  // Whatever else the budget holds lands in `sums`, from which only the three keys named below are
  // taken. A list of expenses, or a field added to budgets later, thus stays on the device until
  // it is named here.
  const { categories: all, currency, ...sums } = recordOr(budget);
  // Each category is rebuilt from four named fields instead of being copied, for the same reason.
  // A key or label that isn't text is left out.
  const categories = listOr(all)
    .filter(isRecord)
    .map(({ key, label, limit, spent }) => ({
      ...(typeof key === 'string' && { key }),
      ...(typeof label === 'string' && { label }),
      limit: round(readMoney(limit)),
      spent: round(readMoney(spent)),
    }));
  // Unlike a limit, an amount that can't be read is left out here and not sent as 0: the model
  // should see no income rather than an income of nothing. A real 0 is kept.
  const known = (['income', 'stillToPay', 'left'] as const).flatMap((key) => {
    const amount = readNumber(sums[key], { thousands: true });
    return amount === null ? [] : [[key, round(amount)]];
  });
  // ' € ' is sent as '€', while a currency made of blanks becomes '' and is left out below.
  const coin = typeof currency === 'string' && currency.trim();
  // The totals are sums of the rounded amounts, so they agree with the categories that the model
  // sees: two limits of 10.4 give 20, not 21. Without categories both are 0.
  return {
    categories,
    totalSpent: sum(categories.map(({ spent }) => spent)),
    totalLimit: sum(categories.map(({ limit }) => limit)),
    ...Object.fromEntries(known),
    ...(coin && { currency: coin }),
  };
}

/** Where the month's money goes, in a few sentences. A failure of the connection is thrown. */
export async function aiBudgetAnalysis(
  budget: unknown,
  { force = false }: { force?: boolean } = {},
): Promise<string> {
  // The slot and the question are made from the same facts, so a kept analysis belongs to the
  // figures it talks about. A change in something that isn't sent, such as the note of an expense,
  // doesn't alter these facts.
  const facts = sanitizeBudgetForAI(budget);
  const lang = getLang();
  // Passed on as a function, so that the question is written and sent only when cachedAnalysis
  // calls it.
  const ask = async () => {
    const question = pick(
      'Estos son mis límites y lo gastado por categoría este mes, con lo que aún falta por pagar (`stillToPay`); `left` es lo que queda después (agregado, en JSON). Hazme un análisis breve (4-5 frases): en qué se va la mayor parte del dinero, una comparación o un patrón útil, y 2 consejos de ahorro concretos y a medida de mis categorías. Datos:',
      'Here are my per-category limits and amounts spent this month, including what is still to be paid (`stillToPay`); `left` is what remains after that (aggregated, as JSON). Give me a brief analysis (4-5 sentences): where most of the money goes, a useful comparison or pattern, and 2 concrete saving tips tailored to my categories. Data:',
    );
    return readText(await askOnce(`${question}\n${asData(facts)}`, { system: SYS_BUDGET(), maxTokens: 800 }));
  };
  return (await cachedAnalysis({ slot: budgetAnalysisSlot(facts, lang), lang, force, ask })) ?? '';
}

// ---------- a purchase that was advised against ----------

export type AffordabilityAsked = {
  /**
   * A verdict outside the known three counts as "careful", so it still leads to a tip.
   */
  verdict?: unknown;
  amount?: unknown;
  pocketAfter?: unknown;
  /**
   * Null or missing means that it isn't known, and is kept apart from a month that ends at 0.
   */
  monthEndAfter?: unknown;
  goalName?: unknown;
  /** Categories with room left in them. */
  slack?: unknown;
  currency?: unknown;
};

/** Tips of this run of the app, by all that they were made from. */
const tips = new Map<string, string>();

/**
 * Reads the loose input once into rounded, plain values, which then serve both as the data for the
 * model and as part of the key under which the tip is kept.
 */
const affordabilityFacts = (asked: AffordabilityAsked) => {
  const whole = (value: unknown) => round(readNumber(value) ?? 0);
  // Missing amounts become 0, with monthEndAfter as the exception. Of the categories with room
  // left, the first four are taken in the order given, so the caller has to put the most useful
  // ones first.
  return {
    amount: round(readAmount(asked.amount) ?? 0),
    spendableLeft: whole(asked.pocketAfter),
    monthEndAfter: asked.monthEndAfter == null ? null : whole(asked.monthEndAfter),
    goal: readText(asked.goalName),
    slack: listOr(asked.slack)
      .filter(isRecord)
      .slice(0, 4)
      .map(({ label, cat, free }) => ({ cat: readText(label) ?? readText(cat) ?? '', free: whole(free) })),
    currency: readText(asked.currency) ?? '$',
  };
};

/** How a purchase could be made possible after all; empty when nothing stands in its way. A failure is thrown. */
export async function aiAffordabilityTip(
  asked: AffordabilityAsked,
  { force = false }: { force?: boolean } = {},
): Promise<string> {
  const verdict = oneOf(asked.verdict, ['yes', 'careful', 'no'] as const, 'careful');
  // Leaves before a question is asked or a tip looked up.
  if (verdict === 'yes') return '';
  const facts = affordabilityFacts(asked);
  // Language, verdict and facts all shape the text, so all of them are in the key. The facts are
  // rounded first: amounts of 80.2 and 80.4 share a tip, while a pocketAfter that goes from -20 to
  // 5 asks for a new one.
  const key = `${getLang()}|${verdict}|${JSON.stringify(facts)}`;
  const known = tips.get(key);
  // With `force` the kept tip is passed over, and the new one replaces it further down.
  if (known && !force) return known;
  const said = verdict === 'no' ? pick('mejor no', 'better not') : pick('ten cuidado', 'be careful');
  const price = `${facts.currency}${facts.amount}`;
  const question = pick(
    `Quiero gastar ${price} pero el análisis dice "${said}". En 2-3 frases cálidas, dime un PLAN concreto para hacerlo posible (qué categoría recortar y cuánto, o esperar hasta cuándo), usando solo estos datos. No repitas el veredicto; da el plan. Datos:`,
    `I want to spend ${price} but the check says "${said}". In 2-3 warm sentences, tell me a concrete PLAN to make it possible (which category to trim and how much, or wait until when), using only this data. Don't repeat the verdict; give the plan. Data:`,
  );
  const reply = await askOnce(`${question}\n${asData(facts)}`, { system: SYS_BUDGET(), maxTokens: 320 });
  const tip = reply.trim();
  // An empty reply isn't kept, so the next call with the same figures asks again.
  if (tip) tips.set(key, tip);
  return tip;
}

// ---------- the whole of somebody's finances ----------

/** A model's text without the marks that would make it bold or a heading. */
const plain = (text: string) =>
  text
    .replace(/\*\*|__/g, '')
    .replace(/^#{1,6}\s+/gm, '')
    .trim();

/** An economist's take on figures that were worked out elsewhere; empty where nobody answers. */
export function aiFinanceAdvice(figures: Record<string, unknown>): Promise<string> {
  const question = [
    pick(
      'Mis datos (YA calculados, no los cambies) y oportunidades:',
      "My data (ALREADY computed, don't change it) and opportunities:",
    ),
    asData(figures),
    pick(
      'Dame tu lectura de economista, cálida y por orden de prioridad.',
      "Give me your economist's take, warm and in priority order.",
    ),
  ].join('\n');
  // The second handler turns a failed call into ''. The first strips marks that may come although
  // the system prompt asks for plain prose: "## Primero" becomes "Primero".
  return askOnce(question, { system: SYS_FINANCE_ADVISOR(), maxTokens: 380 }).then(plain, () => '');
}

/**
 * The amounts may be of any type, as _financeAssessment reads each of them itself. The expenses
 * must already be proper records, since they are handed on unread for the split.
 */
export type FinanceInputs = {
  incomeMonthly?: unknown;
  monthlyExpenses?: unknown;
  debts?: readonly { aprPct?: unknown }[] | null;
  expenses?: readonly Expense[];
  emergencySaved?: unknown;
  emergencyMonthsTarget?: unknown;
  hasStarterBuffer?: unknown;
};

export type FinanceAssessment = LadderAdvice & {
  highestAprPct: number;
  emergencyMonths: number;
  emergencyFullTarget: number;
  hasStarterBuffer: boolean;
  split: NeedsWantsSavings | null;
};

/**
 * The leading 0 is the answer for somebody without debts, where Math.max alone would give
 * -Infinity. A rate that can't be read counts as 0 as well, so 22 and "x" give 22.
 */
export const _highestApr = (debts: FinanceInputs['debts']): number =>
  Math.max(0, ...listOr(debts).map((debt) => readAmount(recordOr(debt).aprPct) ?? 0));

/** Where somebody stands, and the next use for their money. */
export function _financeAssessment(inputs: FinanceInputs): FinanceAssessment {
  // The three names and the three inputs must stay in the same order. The cast is needed because
  // map turns the fixed three into a list of any length.
  const [income, monthly, saved] = [inputs.incomeMonthly, inputs.monthlyExpenses, inputs.emergencySaved].map(
    readPositive,
  ) as [number, number, number];
  // How many months the savings would last: 1500 saved at 1000 a month give 1.5. Unknown expenses
  // give 0, which also avoids a division by zero.
  const months = monthly ? saved / monthly : 0;
  const highestAprPct = _highestApr(inputs.debts);
  // True when the caller says so or when the savings cover a month. With unknown expenses, any
  // savings above 0 are enough. A `false` from the caller doesn't overrule the savings.
  const hasStarterBuffer = inputs.hasStarterBuffer === true || (monthly ? months >= 1 : saved > 0);
  // The ladder gets the exact months, and rounding is only for the figure shown: savings for 0.96
  // months appear as 1 but don't count as a starter buffer. A target of 0 months, or one that
  // can't be read, is taken as 3.
  return {
    ...orderOfOperations({ emergencyMonths: months, highestAprPct, hasStarterBuffer }),
    highestAprPct,
    emergencyMonths: round(months, 1),
    emergencyFullTarget: emergencyTarget({
      monthlyExpenses: monthly,
      months: readAmount(inputs.emergencyMonthsTarget) || 3,
    }),
    hasStarterBuffer,
    // Without expenses, all of the income would count as savings.
    split:
      income && inputs.expenses?.length
        ? classify503020({ incomeMonthly: income, expenses: inputs.expenses })
        : null,
  };
}

/**
 * The input is spread first, so the persona and the extra text set here win over fields of the
 * same name in it.
 */
const SYS_FIN_ADVICE = (input: Record<string, unknown>) =>
  buildSystemPrompt({
    ...input,
    persona: PERSONA.FINANCIAL_ADVISOR,
    extraSystem: jsonPrompt({
      task: pick(
        'Explicas una valoración que ya está hecha y su siguiente paso.',
        'You explain an assessment that has been made, and its next step.',
      ),
      answer: {
        assessment: pick(
          'cómo está la persona, en 2 o 3 frases',
          'where the person stands, in 2 or 3 sentences',
        ),
        priority: pick('la prioridad número 1, en una frase', 'the #1 priority, in one sentence'),
        action: pick('la ÚNICA acción de este mes, concreta', 'the SINGLE action for this month, concrete'),
      },
      rules: [figuresStand(), inAppLanguage()],
    }),
  });

/** The month's one priority in words, true to the rung that was worked out. A failure of the connection is thrown. */
export async function aiFinancialAdvice(
  input: FinanceInputs & { finance?: FinanceInputs; [field: string]: unknown },
): Promise<(Record<string, unknown> & Pick<LadderAdvice, 'rung' | 'why'>) | null> {
  // The figures may lie under `finance` or directly in the input; when `finance` is a record, the
  // assessment uses that alone.
  const assessment = _financeAssessment(isRecord(input.finance) ? input.finance : input);
  const { rung, why } = assessment;
  return promptCall({
    system: SYS_FIN_ADVICE(input),
    prompt: [
      pick(
        'VALORACIÓN financiera (calculada, no la cambies):',
        'Financial ASSESSMENT (computed, do not change it):',
      ),
      asData(assessment),
      pick(
        `Escribe la valoración, la prioridad n.º 1 y la ÚNICA acción de este mes, coherentes con el peldaño "${rung}".`,
        `Write the assessment, the #1 priority and the SINGLE action for this month, consistent with the "${rung}" rung.`,
      ),
    ].join('\n'),
    maxTokens: 700,
    // rung and why are spread last, so they overwrite what the model may have put there: a reply
    // with the rung "goals" still comes back as "killDebt" when that was worked out. An answer
    // that isn't a record gives null.
    read: (answer) => (isRecord(answer) ? { ...answer, rung, why } : null),
  });
}
