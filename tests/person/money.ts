import { addDays, addMonths, type DayKey, monthOf } from '#/core/days';
import { sum } from '#/core/stats';
import type { Expense, IncomeEntry } from '#/rules/money/record';
import type { Area } from '.';
import { around, between, chance, instant, type Life, pick, whole } from './life';

/** Category, monthly limit, and what is bought in it: how likely on a day, for how much, and what it is called. */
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

/** What leaves the account on the same day of every month. */
const MONTHLY = [
  [1, 'hogar', 780, 'Alquiler', 'Rent'],
  [5, 'servicios', 68.4, 'Luz', 'Electricity'],
  [7, 'servicios', 45, 'Internet y móvil', 'Internet and phone'],
] as const;

const cents = (value: number) => Math.round(value * 100) / 100;

function spentOn({ say }: Life, day: DayKey): Expense[] {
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

export const money: Area = (life) => {
  const { days, today, say } = life;
  const isPast = ({ date }: Expense) => date < instant(today, '09:41');
  const expenses = days
    .flatMap((day) => spentOn(life, day))
    .filter(isPast)
    .reverse();
  const months = [...new Set(days.map(monthOf))];
  const incomes: IncomeEntry[] = months
    .map((month) => ({
      id: `in_${month}`,
      amount: 2350,
      source: 'salary' as const,
      note: say('Nómina', 'Salary'),
      date: `${month}-01`,
      recurring: false,
    }))
    .reverse();
  const limits: [key: string, limit: number][] = [
    ['hogar', 780],
    ['servicios', 130],
    ...SPENDING.map(([key, limit]): [string, number] => [key, limit]),
    ['ahorro', 200],
  ];
  const thisMonth = expenses.filter(({ date }) => date.startsWith(monthOf(today)));
  const worth = months.map((month, at) => {
    const assets = 4200 + at * 165 + whole(`${month}:worth`, -300, 300);
    const liabilities = Math.max(0, 9000 - at * 150);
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
    accounts: [
      {
        id: 'acc_1',
        name: say('Cuenta nómina', 'Current account'),
        type: 'checking',
        balance: 1840.22,
        currency: '€',
        institution: '',
      },
      {
        id: 'acc_2',
        name: say('Ahorros', 'Savings'),
        type: 'savings',
        balance: 5200,
        currency: '€',
        institution: '',
      },
    ],
    debts: [
      {
        id: 'debt_car',
        name: say('Préstamo del coche', 'Car loan'),
        balance: 3400,
        aprPct: 6.5,
        minPayment: 160,
        dueDay: 10,
        startBalance: 9000,
        startISO: addMonths(today, -36),
        payments: Array.from({ length: 36 }, (_, at) => ({
          id: `pay_${at}`,
          amount: 160,
          dateISO: addMonths(`${monthOf(today)}-10`, -at - 1),
        })),
      },
    ],
    financeGoals: [
      {
        id: 'fg_trip',
        title: say('Verano en Asturias', 'Summer in Asturias'),
        kind: 'travel',
        target: 1800,
        saved: 1150,
        deadlineISO: addDays(today, 80),
        monthlyContribution: 200,
        downPaymentPct: null,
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
