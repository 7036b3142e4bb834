import { type DayKey, dayKey, dayOf } from '#/core/days';
import { facts, fold } from '#/core/text';
import { dayName } from '#/i18n/dayName';
import { fmtMoney } from '#/i18n/money';
import { pick } from '#/i18n/pick';
import { dueDay, isPending, upcoming } from '#/rules/household/payments';
import type { HouseholdPayment } from '#/rules/household/record';
import { money as inCents } from '#/rules/money/amount';
import { askedBills, canBePaid, type Due, duesOf } from '#/rules/money/bills/dues';
import {
  catDisplayLabel,
  categoriesToChoose,
  categoryKey,
  categoryMeant,
  findCategory,
  resolveBudgetCategory,
  usualName,
} from '#/rules/money/category';
import { isExpenseFlow } from '#/rules/money/month';
import type { BudgetCategory, Debt } from '#/rules/money/record';
import { areAlike } from '#/rules/money/statement/match';
import { isReached, isSpent } from '#/rules/money/thisMonth/pocket';
import { type DebtMethod, debtWays, openDebts } from '#/rules/money/wealth/debts';
import { categoryOf } from '#/rules/notes/amounts';
import { limitCategory, setMonth } from '../actions/budget';
import { payDebt } from '../actions/debtsAndGoals';
import { bookExpenses, payCharge, payPayment, paySchool } from '../actions/money';
import { removeSubscription, saveSavingsGoal } from '../actions/wealth';
import type { AppState } from '../running';
import {
  type Asked,
  already,
  dayPast,
  done,
  type Kind,
  notFound,
  oneMore,
  refuse,
  type WriteTool,
} from './tool';
import { bestNamed, toldApart } from './which';

const written = (app: AppState, amount: number) => fmtMoney(amount, app.budget.currency);

const amountOf = (asked: Asked, why: string): number => {
  const amount = inCents(asked.money('amount') ?? 0);
  return amount > 0 ? amount : refuse(why);
};

/** The category under which something of that name is booked where it is typed: "gasolina" is transport. */
const categoryBought = (categories: readonly BudgetCategory[], what: string): BudgetCategory | undefined =>
  findCategory(categories, categoryOf(what));

/** The category that is meant, also by something that is bought under it. */
export const categoryTold = (
  categories: readonly BudgetCategory[],
  told: string,
): BudgetCategory | undefined => categoryMeant(categories, told) ?? categoryBought(categories, told);

/** Only from the names in this budget can the AI know that a dinner out is leisure here, and food there. */
export const ownCategories = ({ budget }: AppState): Record<string, Kind> => ({
  category: `enum:${categoriesToChoose(budget).map(catDisplayLabel).join('|')}`,
});

const expense: WriteTool = {
  module: 'budget',
  name: { es: 'Anotar un gasto', en: 'Log an expense' },
  params: { amount: 'money', category: 'string', note: 'string', date: 'date' },
  ownParams: ownCategories,
  plan(asked, app) {
    const amount = amountOf(asked, 'expense amount must be > 0');
    const categories = categoriesToChoose(app.budget);
    const [told, note] = [asked.text('category'), asked.text('note')];
    const category =
      categoryTold(categories, told) ??
      categoryBought(categories, note) ??
      findCategory(categories, resolveBudgetCategory(categories));
    const label = category ? catDisplayLabel(category) : '';
    const day = dayPast(asked);
    const isToday = day === dayKey();
    const sum = written(app, amount);
    const known = app.budget.expenses.find(
      (one) => note && isExpenseFlow(one) && dayOf(one.date) === day && areAlike(one.note, note),
    );
    return {
      caution: known && oneMore(written(app, known.amount)),
      say: facts(pick(`Gasto de ${sum}`, `Expense of ${sum}`), note, label, !isToday && dayName(day)),
      run() {
        const spent = { amount, note, category: category?.key, ...(!isToday && { date: day }) };
        const { added } = bookExpenses(app, [spent], { source: 'coach' });
        return done(`Gasto de ${sum} anotado`, `Expense of ${sum} logged`, added[0]?.id);
      },
    };
  },
};

/** Whatever can be paid, and goes by a name: besides the bills what the school, a subscription or a debt takes. */
type Payable = Pick<Due, 'kind' | 'id' | 'name' | 'amount'>;

/** Whose a payment to the school is. */
function childOf({ school, children }: AppState, { kind, id }: Pick<Payable, 'kind' | 'id'>): string {
  const childId = kind === 'school' && school.find((one) => one.id === id)?.childId;
  return children.find((child) => child.id === childId)?.name ?? '';
}

/**
 * The electricity of two flats is told apart by its price, the lunch of two children by whose it is. Of what was written down
 * for each month by itself the next one is meant.
 */
function payableNames(app: AppState) {
  const detailOf = (one: Payable) => {
    if (one.kind === 'school') return childOf(app, one);
    const bill = one.kind === 'bill' && app.payments.find(({ id }) => id === one.id);
    return bill && bill.recurrence === 'once' ? '' : written(app, one.amount);
  };
  return (payables: readonly Payable[]) => toldApart(payables, ({ name }) => name, detailOf);
}

const othersToPay = (app: AppState): Payable[] => [
  ...app.school.map(({ id, title, amount }) => ({ kind: 'school' as const, id, name: title, amount })),
  ...app.subscriptions.map(({ id, name, amount }) => ({ kind: 'subscription' as const, id, name, amount })),
  ...app.debts.map(({ id, name, minPayment }) => ({ kind: 'debt' as const, id, name, amount: minPayment })),
];

/**
 * What was paid: by its id, also where it has been paid since then, else by its name, the next one due first. Of what is no
 * bill, `day` is the day that is due, null where none is.
 */
function paidMeant(
  asked: Asked,
  app: AppState,
): { bill: HouseholdPayment } | { other: Payable & { day: DayKey | null } } {
  const [id, told] = [asked.text('id'), asked.text('name') || asked.text('id')];
  if (!told) refuse('payment id or name required');
  const others = duesOf(app, dayKey()).filter((due) => due.kind !== 'bill' && canBePaid(due));
  const day = asked.dayOrNone('due');
  const dueOf = (one: Payable) =>
    others.find((due) => due.id === one.id && due.kind === one.kind && (!day || due.day === day));
  const asks = askedBills(app, dayKey());
  const bill = asks.find((one) => one.id === id);
  if (bill) return { bill };
  const known = othersToPay(app).find((one) => one.id === id);
  if (known) return { other: dueOf(known) ?? { ...known, day: null } };
  const bills = upcoming(asks, { days: 60 });
  const payables: Payable[] = [
    ...bills.map((one) => ({ ...one, kind: 'bill' as const })),
    ...othersToPay(app),
  ];
  const named =
    bestNamed(payables, told, ({ name }) => name, {
      fullName: payableNames(app)(payables),
      isOpen: (one) => one.kind === 'bill' || dueOf(one) !== undefined,
      asParams: (one) => ({ id: one.id, name: undefined }),
    }) ?? others.find((due) => areAlike(due.name, told));
  const billNamed = named?.kind === 'bill' && bills.find((one) => one.id === named.id);
  if (billNamed) return { bill: billNamed };
  if (!named) return refuse(`no payment matching "${told}"`, notFound(told));
  const other = dueOf(named);
  return other
    ? { other }
    : refuse(
        `${named.name}: nothing is due`,
        pick(`De ${named.name} no hay nada que pagar ahora.`, `Nothing is due for ${named.name} now.`),
      );
}

/** Two cards may have one name: then what is owed tells which one it is. */
const debtNames = (app: AppState) =>
  toldApart(
    openDebts(app.debts),
    ({ name }) => name,
    ({ balance }) => written(app, balance),
  );

/** The debt that is meant; where none is named, the one that the plan attacks first. */
function debtMeant(asked: Asked, app: AppState): Debt {
  const open = openDebts(app.debts);
  if (!open.length) refuse('no debts to pay');
  if (asked.has('id') || asked.has('name'))
    return asked.which(open, (debt) => debt.name, {
      fullName: debtNames(app),
      name: 'name',
      why: 'debt id required',
      unknown: 'debt not found',
    });
  const method: DebtMethod = asked.text('method') === 'snowball' ? 'snowball' : 'avalanche';
  const { debt } = debtWays(open, 0, method)[0]!;
  asked.as('id', debt.id);
  return debt;
}

export const money: Record<string, WriteTool> = {
  'budget.addExpense': expense,
  'money.logExpense': expense,
  'budget.setLimit': {
    module: 'budget',
    name: { es: 'Poner un límite', en: 'Set a limit' },
    params: { limit: 'money', category: 'string' },
    plan(asked, app) {
      const limit = asked.money('limit') ?? -1;
      if (limit < 0) refuse('limit must be >= 0');
      const told = asked.text('category');
      const known = told ? categoryMeant(categoriesToChoose(app.budget), told) : undefined;
      const key = known?.key ?? categoryKey(told);
      // A category that the budget doesn't have yet goes by its usual name, in the user's language.
      const usual = usualName(key);
      const label = known ? catDisplayLabel(known) : usual === key ? told : usual;
      const sum = written(app, Math.round(limit));
      return {
        say: label
          ? pick(`Límite de ${label}: ${sum}`, `${label} limit: ${sum}`)
          : pick(`Límite del mes: ${sum}`, `Monthly limit: ${sum}`),
        run() {
          if (!told) {
            setMonth(app, { monthlyLimit: limit });
            return done('Límite mensual fijado', 'Monthly limit set');
          }
          limitCategory(app, key, limit, label);
          return done(`Límite de "${label}" fijado`, `"${label}" limit set`);
        },
      };
    },
  },
  'money.setBudget': {
    module: 'budget',
    name: { es: 'Cambiar el presupuesto', en: 'Change the budget' },
    params: { income: 'money', monthlyLimit: 'money' },
    plan(asked, app) {
      const [income, monthlyLimit] = [asked.money('income'), asked.money('monthlyLimit')].map((told) =>
        told !== null && told >= 0 ? Math.round(told) : undefined,
      );
      if (income === undefined && monthlyLimit === undefined) refuse('income or monthlyLimit required');
      const parts = [
        income !== undefined &&
          pick(`Ingreso al mes: ${written(app, income)}`, `Monthly income: ${written(app, income)}`),
        monthlyLimit !== undefined &&
          pick(
            `Límite del mes: ${written(app, monthlyLimit)}`,
            `Monthly limit: ${written(app, monthlyLimit)}`,
          ),
      ];
      return {
        say: parts.filter(Boolean).join(' · '),
        run() {
          setMonth(app, { income, monthlyLimit });
          return done('Presupuesto actualizado', 'Budget updated');
        },
      };
    },
  },
  'money.markPaid': {
    module: 'payments',
    name: { es: 'Marcar un pago', en: 'Mark a bill as paid' },
    params: { id: 'string', name: 'string' },
    plan(asked, app) {
      const paid = paidMeant(asked, app);
      if ('other' in paid) {
        const { other } = paid;
        const { id, name, amount, day, kind } = other;
        const isOpen = duesOf(app, dayKey()).some((due) => due.id === id && due.day === day);
        asked.means({ id, name: undefined, due: day ?? undefined });
        return {
          say: facts(
            pick(`Pagado: ${name}`, `Paid: ${name}`),
            childOf(app, other),
            written(app, amount),
            day && dayName(day),
          ),
          run() {
            const words = ['Pago marcado como hecho', 'Payment marked as done', id] as const;
            if (!isOpen) return already(...words);
            if (kind === 'school') paySchool(app, id);
            else if (!payCharge(app, other)) refuse('this payment was paid already');
            return done(...words);
          },
        };
      }
      const { bill } = paid;
      const due = dueDay(bill.dueISO);
      const day = asked.dayOrNone('due') ?? due;
      const isPaid = !isPending(bill) || (bill.paidISO !== '' && day !== due);
      asked.means({ id: bill.id, name: undefined, due: day ?? undefined });
      return {
        say:
          pick(`Pagado: ${bill.name}`, `Paid: ${bill.name}`) +
          ` · ${written(app, bill.amount)}${day ? ` · ${dayName(day)}` : ''}`,
        run() {
          const words = ['Pago marcado como hecho', 'Payment marked as done', bill.id] as const;
          if (isPaid) return already(...words);
          if (!payPayment(app, bill.id, { due: bill.dueISO })) refuse('this payment was paid already');
          return done(...words);
        },
      };
    },
  },
  'money.payExtraDebt': {
    module: 'money',
    name: { es: 'Pagar más de una deuda', en: 'Pay extra on a debt' },
    params: { amount: 'money', id: 'string', name: 'string', method: 'enum:snowball|avalanche' },
    plan(asked, app) {
      const debt = debtMeant(asked, app);
      const amount = Math.min(amountOf(asked, 'extra amount must be > 0'), debt.balance);
      const sum = written(app, amount);
      const name = debtNames(app)(debt);
      return {
        say: pick(`${sum} extra a ${name}`, `${sum} extra to ${name}`),
        run() {
          if (!payDebt(app, debt.id, amount)) refuse('debt not found');
          return done(`${sum} extra a "${debt.name}"`, `${sum} extra to "${debt.name}"`);
        },
      };
    },
  },
  'money.addGoal': {
    module: 'money',
    name: { es: 'Crear una meta de ahorro', en: 'Create a savings goal' },
    params: {
      title: 'string',
      target: 'money',
      deadlineISO: 'date',
      saved: 'money',
      monthlyContribution: 'money',
    },
    plan(asked, app) {
      const [target, saved, monthly] = ['target', 'saved', 'monthlyContribution'].map((name) =>
        Math.max(0, asked.money(name) ?? 0),
      ) as [number, number, number];
      if (!asked.text('title') && !target) refuse('goal title or target required');
      const title = asked.text('title', pick('Meta de ahorro', 'Savings goal'));
      // Last year's holidays were reached or spent: who saves for some again has another goal.
      const known = app.financeGoals.find(
        (goal) => fold(goal.title) === fold(title) && !isReached(goal) && !isSpent(goal),
      );
      const deadlineISO = asked.dayOrNone('deadlineISO');
      const form = {
        ...(target > 0 && { target: Math.round(target) }),
        ...(deadlineISO && { deadlineISO }),
        ...(saved > 0 && { saved }),
        ...(monthly > 0 && { monthlyContribution: monthly }),
      };
      const isSame =
        known && Object.entries(form).every(([field, value]) => known[field as keyof typeof form] === value);
      const name = known?.title ?? title;
      return {
        say: isSame
          ? pick(`Ya ahorras para “${name}”`, `You already save for “${name}”`)
          : facts(
              pick(`Ahorrar para “${name}”`, `Save for “${name}”`),
              target > 0 &&
                written(app, Math.round(target)) +
                  (known && known.target !== form.target
                    ? pick(
                        ` (en vez de ${written(app, known.target)})`,
                        ` (instead of ${written(app, known.target)})`,
                      )
                    : ''),
              deadlineISO && dayName(deadlineISO),
              saved > 0 && pick(`ya hay ${written(app, saved)}`, `${written(app, saved)} saved`),
              monthly > 0 && pick(`${written(app, monthly)} al mes`, `${written(app, monthly)} a month`),
            ),
        run() {
          if (isSame) return already(`Meta "${name}" creada`, `Goal "${name}" created`, known.id);
          const id = saveSavingsGoal(
            app,
            known?.id ?? null,
            known ? form : { title, deadlineISO: null, ...form },
          );
          return known
            ? done(`Meta "${name}" cambiada`, `Goal "${name}" changed`, id)
            : done(`Meta "${name}" creada`, `Goal "${name}" created`, id);
        },
      };
    },
  },
  'money.cancelSub': {
    module: 'money',
    name: { es: 'Quitar una suscripción de la lista', en: 'Take a subscription off the list' },
    params: { id: 'string', name: 'string' },
    plan(asked, app) {
      const nameOf = toldApart(
        app.subscriptions,
        ({ name }) => name,
        ({ amount }) => written(app, amount),
      );
      const sub = asked.which(app.subscriptions, ({ name }) => name, {
        fullName: nameOf,
        name: 'name',
        why: 'subscription id or name required',
        unknown: 'no matching subscription',
      });
      return {
        say: pick(`Quitar ${nameOf(sub)} de tus suscripciones`, `Take ${nameOf(sub)} off your subscriptions`),
        caution: pick('Falta darla de baja con su proveedor.', 'You still have to end it with its provider.'),
        run() {
          removeSubscription(app, sub);
          return done(`Suscripción "${sub.name}" cancelada`, `Subscription "${sub.name}" canceled`);
        },
      };
    },
  },
};
