/*
 * Turns a Life into a budget, accounts, debts, savings goals, a party, subscriptions and a net
 * worth history. The expenses are built day by day from fixed monthly payments and random
 * purchases, cut off at a set time today, and then summed per category for the current month.
 * Accounts and debts come from fixed tables. The net worth curve ends on the totals of those
 * tables, so a changed balance needs the same change in the curve's starting numbers.
 */
import { addDays, addMonths, type DayKey, monthOf } from '#/core/days';
import { sum } from '#/core/stats';
import { nextDueOn } from '#/rules/money/bills/bills';
import type { Expense, IncomeEntry } from '#/rules/money/record';
import type { Area } from '.';
import { around, between, chance, instant, type Life, pick, whole } from './life';

/** The category, its monthly limit, and the expenses in it: the probability per day, the amount and the name. */
const SPENDING = [
  [
    'comida',
    620,
    0.62,
    8,
    62,
    [
      ['Supermercado', 'Groceries'],
      ['Frutería', 'Greengrocer'],
      ['Panadería', 'Bakery'],
    ],
  ],
  [
    'transporte',
    140,
    0.16,
    12,
    55,
    [
      ['Gasolina', 'Petrol'],
      ['Metro', 'Metro'],
    ],
  ],
  [
    'ocio',
    220,
    0.17,
    9,
    48,
    [
      ['Cena fuera', 'Dinner out'],
      ['Cine', 'Cinema'],
      ['Cañas', 'Drinks'],
    ],
  ],
  [
    'ropa',
    90,
    0.04,
    18,
    75,
    [
      ['Ropa de los niños', "Children's clothes"],
      ['Zapatillas', 'Trainers'],
    ],
  ],
  [
    'salud',
    80,
    0.04,
    8,
    60,
    [
      ['Farmacia', 'Pharmacy'],
      ['Fisioterapia', 'Physiotherapy'],
    ],
  ],
] as const;

/** Payments on the same day of every month. */
const MONTHLY = [
  [1, 'hogar', 780, 'Alquiler', 'Rent'],
  [5, 'servicios', 68.4, 'Luz', 'Electricity'],
  [7, 'servicios', 45, 'Internet y móvil', 'Internet and phone'],
] as const;

/** The balance of each account, and how many days ago it was updated. */
const ACCOUNTS = [
  ['acc_cash', 'cash', 60, 52, undefined, 'Cartera', 'Wallet'],
  ['acc_main', 'checking', 1674, 0, '4821', 'Nómina', 'Salary'],
  ['acc_fund', 'investment', 3850, 9, undefined, 'Fondo', 'Fund'],
  ['acc_save', 'savings', 5510, 1, '0937', 'Hucha', 'Savings'],
  ['acc_car', 'loan', 5480, 7, undefined, 'Coche', 'Car'],
  ['acc_card', 'creditCard', 1240, 1, '3310', 'Tarjeta', 'Card'],
  ['acc_teeth', 'loan', 720, 17, undefined, 'Ortodoncia', 'Braces'],
] as const;

/** The debt, the interest, the monthly payment, its day, and the number of months already paid. */
const DEBTS = [
  ['debt_card', 1240, 19.9, 60, 20, 14, 'Tarjeta', 'Card'],
  ['debt_car', 5480, 6.9, 165, 5, 21, 'Coche', 'Car'],
  ['debt_teeth', 720, 0, 45, 12, 8, 'Ortodoncia', 'Braces'],
] as const;

/** The target, the saved amount, the monthly amount, and the days until it is needed. */
const GOALS = [
  ['fg_bike', 'fund', 260, 210, 50, 0, 'Bici de Vega', 'Vega’s bike'],
  ['fg_trip', 'travel', 1200, 900, 100, 110, 'Verano en Asturias', 'Summer in Asturias'],
  ['fg_safe', 'emergency', 5800, 4000, 150, 0, 'Fondo de emergencia', 'Emergency fund'],
  ['fg_bath', 'house', 2800, 400, 0, 590, 'Reforma del baño', 'New bathroom'],
] as const;

/**
 * The key, the cost, whether the cost is an estimate, and the label. The costs add up to 360, so
 * an equal split among the three people of the event is 120 each. Unlike the other texts here, the
 * label keeps both languages.
 */
const PARTY = [
  ['magician', 120, false, 'Mago', 'Magician'],
  ['food', 110, false, 'Merienda', 'Snacks'],
  ['bags', 54, true, 'Bolsas de chuches', 'Party bags'],
  ['cake', 46, false, 'Tarta', 'Cake'],
  ['balloons', 30, true, 'Globos', 'Balloons'],
] as const;

/**
 * Rounds to two decimals: 23.4567 becomes 23.46. It is used on drawn amounts and again on their
 * sums, as adding decimals can leave a tiny remainder.
 */
const cents = (value: number) => Math.round(value * 100) / 100;

/**
 * Depends on the day and the language alone, so a longer period adds older expenses without
 * changing the existing ones. A day has at most one purchase per category.
 */
function spentOn({ say }: Life, day: DayKey): Expense[] {
  // The day of the month is cut from the key, so a day ending in "05" gives 5 and matches the
  // electricity. The id uses the Spanish name, because two payments share a category, and it stays
  // the same in either language.
  const bills = MONTHLY.filter(([date]) => date === Number(day.slice(8))).map(
    ([, category, amount, es, en]) => ({
      id: `ex_${day}_${es}`,
      amount,
      category,
      note: say(es, en),
      date: instant(day, '08:00'),
      flow: 'expense' as const,
      isRecurring: true,
    }),
  );
  // Whether, how much, what and when are separate draws, each with its own name. With one shared
  // name they would move together, and a purchase that is rare would also be cheap. The time is
  // 18:00 give or take 90 minutes, so from 16:30 to 19:30.
  const bought = SPENDING.filter(([category, , will]) => chance(`${day}:${category}`) < will).map(
    ([category, , , least, most, names]) => ({
      id: `ex_${day}_${category}`,
      amount: cents(between(`${day}:${category}:eur`, least, most)),
      category,
      note: say(...pick<readonly [string, string]>(`${day}:${category}:what`, names)),
      date: instant(day, around(`${day}:${category}:when`, 18, 90)),
      flow: 'expense' as const,
    }),
  );
  return [...bills, ...bought];
}

/**
 * A debt's starting balance adds the paid months back: 1240 plus 14 payments of 60 gives 2080. Its
 * payments are dated backwards from the next due day, the first one a month before it. A savings
 * goal with 0 days gets no deadline.
 */
export const money: Area = (life) => {
  const { days, today, say } = life;
  // Both sides are ISO timestamps of the same form, so comparing them as text follows time.
  // Today's monthly payments at 08:00 stay, while purchases, from 16:30 on, drop out.
  const isPast = ({ date }: Expense) => date < instant(today, '09:41');
  // The newest day comes first after the reversal. It works on the new array made by the filter,
  // so the shared list of days keeps its order.
  const expenses = days
    .flatMap((day) => spentOn(life, day))
    .filter(isPast)
    .reverse();
  // A set keeps the order of first appearance, so the months run from the oldest to the current
  // one. The net worth below relies on the current month being last.
  const months = [...new Set(days.map(monthOf))];
  // Each month touched by the period gets one lesson payment on its first day, even if the period
  // starts later in that month.
  const incomes: IncomeEntry[] = months
    .map((month) => ({
      id: `in_${month}`,
      amount: 120,
      source: 'freelance' as const,
      note: say('Clases de piano', 'Piano lessons'),
      date: `${month}-01`,
      recurring: false,
    }))
    .reverse();
  // The limits add up to 2260, which stays below the income of 2350. No expense has the category
  // 'ahorro', so that limit has nothing counted against it.
  const limits: [key: string, limit: number][] = [
    ['hogar', 780],
    ['servicios', 130],
    ...SPENDING.map(([key, limit]): [string, number] => [key, limit]),
    ['ahorro', 200],
  ];
  const thisMonth = expenses.filter(({ date }) => date.startsWith(monthOf(today)));
  // The last point is the current month: assets of 11,094, the sum of the four accounts that
  // aren't debts, minus 7440, the sum of the three debts, gives 3654.
  const worth = months.map((month, at) => {
    const ago = months.length - 1 - at;
    // Each month back takes off 165, with a shift of up to 300 either way, and never goes below
    // 900. For the current month, ago is 0 and cuts the shift short, so the total matches the
    // accounts exactly.
    const assets = Math.max(900, 11_094 - ago * 165 + (ago && whole(`${month}:worth`, -300, 300)));
    // Debts grow by 190 for each month back and stop after 36, at 14,280. Twelve months ago they
    // are 9720.
    const liabilities = 7440 + Math.min(ago, 36) * 190;
    return { t: month, netWorth: assets - liabilities, assets, liabilities };
  });
  return {
    budget: {
      income: 2350,
      currency: '€',
      setup: true,
      categories: limits.map(([key, limit]) => ({
        key,
        label: key,
        limit,
        spent: cents(sum(thisMonth.filter(({ category }) => category === key).map(({ amount }) => amount))),
      })),
      expenses,
      incomes,
      monthlyLimit: sum(limits.map(([, limit]) => limit)),
    },
    accounts: ACCOUNTS.map(([id, type, balance, age, last4, es, en]) => ({
      id,
      type,
      balance,
      last4,
      name: say(es, en),
      currency: '€',
      institution: '',
      updatedAt: instant(addDays(today, -age), '09:00'),
    })),
    debts: DEBTS.map(([id, balance, aprPct, minPayment, dueDay, paid, es, en]) => ({
      id,
      balance,
      aprPct,
      minPayment,
      dueDay,
      name: say(es, en),
      startBalance: balance + paid * minPayment,
      startISO: addMonths(today, -paid),
      payments: Array.from({ length: paid }, (_, at) => ({
        id: `${id}_${at}`,
        amount: minPayment,
        dateISO: addMonths(nextDueOn(dueDay, today).dueISO, -at - 1, dueDay),
      })),
    })),
    financeGoals: GOALS.map(([id, kind, target, saved, monthlyContribution, days, es, en]) => ({
      id,
      kind,
      target,
      saved,
      monthlyContribution,
      title: say(es, en),
      deadlineISO: days ? addDays(today, days) : null,
      downPaymentPct: null,
    })),
    events: [
      {
        id: 'event_vega',
        type: 'party',
        dateISO: addDays(today, 67),
        guests: 16,
        currency: '€',
        title: say('Cumple de Vega', 'Vega’s birthday'),
        items: PARTY.map(([key, amount, estimated, es, en]) => ({
          key,
          amount,
          estimated,
          label: { es, en },
        })),
        people: [
          { id: 'lucia', name: 'Lucía', income: 0 },
          { id: 'carmen', name: say('Abuela Carmen', 'Grandma Carmen'), income: 0 },
          { id: 'andres', name: say('Tío Andrés', 'Uncle Andrés'), income: 0 },
        ],
        splitMode: 'equal',
        shares: {},
        contributions: [
          { personId: 'lucia', amount: 120 },
          { personId: 'carmen', amount: 60 },
        ],
      },
    ],
    subscriptions: [
      {
        id: 'sub_1',
        name: say('Música', 'Music'),
        amount: 10.99,
        cadence: 'monthly',
        lastUsedISO: addDays(today, -1),
        anchorISO: addDays(today, -12),
      },
      {
        id: 'sub_2',
        name: say('Series', 'TV series'),
        amount: 12.99,
        cadence: 'monthly',
        lastUsedISO: addDays(today, -48),
        anchorISO: addDays(today, -27),
      },
      {
        id: 'sub_3',
        name: say('Gimnasio', 'Gym'),
        amount: 34.9,
        cadence: 'monthly',
        lastUsedISO: addDays(today, -1),
        anchorISO: addDays(today, -9),
      },
    ],
    netWorthHistory: worth,
  };
};
