import type { Collections } from '../src/state/collections';
import { expect, journey, LOOKS, seen, tapIn } from './harness';

const CATEGORY = { key: 'comida', label: 'Comida', limit: 300, spent: 0 };
const BUDGET = {
  income: 1000,
  currency: '€',
  setup: true,
  categories: [CATEGORY],
  expenses: [],
  monthlyLimit: 300,
} as Collections['budget'];

for (const look of LOOKS) {
  const say = (es: string, en: string) => (look.language === 'en' ? en : es);
  /** In Spanish there is a non-breaking space before the sign. */
  const euros = (es: string, en = es) => say(`${es}\u00a0€`, `€${en}`);

  journey(
    `payments to a debt and to a goal are each in the ledger once (${look.language})`,
    async ({ open, picture }) => {
      const page = await open({ ...look, route: '/Debt', state: { budget: BUDGET } });
      const tap = tapIn(page);
      const fill = (name: string | RegExp, value: string) =>
        page.getByRole('textbox', { name }).filter({ visible: true }).last().fill(value);

      await tap(say('Añadir deuda', 'Add debt'));
      await fill(say('Nombre', 'Name'), 'Ana');
      await fill(say('Lo que debes', 'What you owe'), '200');
      await tap(say('Añadir deuda', 'Add debt'));
      await tap(say('Apuntar pago', 'Log payment'));
      await fill(say('Has pagado', 'You paid'), '200');
      await expect(page.getByText(say('Con esto la saldas', 'This pays it off'))).toBeVisible();
      await page
        .getByRole('dialog')
        .getByRole('button', { name: say('Apuntar pago', 'Log payment') })
        .dblclick();
      await expect(page.getByText(say('¡Deuda saldada!', 'Debt paid off!'))).toBeVisible();
      await picture(page, `debt-paid-off-${look.language}`);

      await page.goto('/FinanceGoals');
      await tap(say('Añadir meta', 'Add goal'));
      await fill(say('Nombre', 'Name'), 'Roma');
      await fill(say('Objetivo', 'Target'), say('1.200', '1,200'));
      await tap(say('Añadir meta', 'Add goal'));
      await tap(say('Aportar', 'Add funds'));
      await page.getByRole('radio', { name: euros('50') }).click();
      await tap(`${say('Aportar', 'Add')} ${euros('50')}`);
      await expect(
        page.getByRole('button', {
          name: `Roma, ${euros('50')} ${say('de', 'of')} ${euros('1200', '1,200')}`,
        }),
      ).toBeVisible();

      await page.goto('/Ledger');
      await expect(page.getByText(say('En mayo has gastado', 'In May you spent'))).toBeVisible();
      await expect(seen(page, euros('250'), { exact: true })).toBeVisible();
      await expect(page.getByRole('button', { name: say('Pago a Ana', 'Payment to Ana') })).toHaveCount(1);
      await tap(say('Aporte: Roma', 'Contribution: Roma'));
      await tap(say('Eliminar movimiento', 'Delete transaction'));
      await expect(page.getByText(euros('250'), { exact: true })).toHaveCount(0);
      await tap(say('Deshacer', 'Undo'));
      await expect(seen(page, euros('250'), { exact: true })).toBeVisible();
    },
  );

  journey(`a savings account counts as emergency fund (${look.language})`, async ({ open, picture }) => {
    const expenses = ['02', '03', '04'].map((month) => ({
      id: month,
      amount: 800,
      category: 'comida',
      note: '',
      date: `2026-${month}-10`,
      flow: 'expense',
    })) as Collections['budget']['expenses'];
    // A high window, because the blocks of a section are only drawn when they become visible.
    const context = { viewport: { width: 412, height: 4000 } };
    const state = { budget: { ...BUDGET, expenses } };
    const page = await open({ ...look, route: '/BudgetTab', state, context });
    const tap = tapIn(page);
    const advice = page.getByText(say('Refuerza tu fondo de emergencia', 'Build up your emergency fund'));
    await expect(advice).toBeVisible();

    await page.goto('/Accounts');
    await tap(say('Apuntar Ahorros', 'Add Savings'));
    await page.getByRole('textbox', { name: say('Saldo', 'Balance') }).fill(say('20.000', '20,000'));
    await tap(say('Añadir cuenta', 'Add account'));
    await expect(seen(page, euros('20.000', '20,000'))).toBeVisible();
    await picture(page, `accounts-${look.language}`);

    await page.goto('/FinanceGoals');
    await expect(
      page.getByText(say('Tu colchón dura 25 meses', 'Your cushion lasts 25 months')),
    ).toBeVisible();

    await page.goto('/BudgetTab');
    await expect(page.getByText(say('Lo que haría ahora', 'What I’d do now'))).toBeVisible();
    await expect(advice).toHaveCount(0);
  });
}

journey('the AI plans an event’s budget, which shows who has paid', async ({ open, answer }) => {
  const items = [
    { key: 'food', label_es: 'Merienda', label_en: 'Snacks', amount: 120 },
    { key: 'cake', label_es: 'Tarta', label_en: 'Cake', amount: 60 },
  ];
  answer('/gemini', { text: JSON.stringify({ items }) });
  const page = await open({ route: '/EventBudgets', state: { budget: BUDGET } });
  const tap = tapIn(page);
  await tap('Crear evento');
  await page.getByRole('textbox', { name: 'Qué es' }).fill('Cumple');
  await tap('Crear evento');
  await tap('Proponer los gastos');
  await expect(page.getByRole('button', { name: /^Merienda/ })).toBeVisible();

  // Changes the amount that the AI has suggested.
  await tap(/^Tarta/);
  await page.getByRole('textbox', { name: 'Cuánto cuesta' }).fill('80');
  await tap('Guardar');
  for (const name of ['Ana', 'Luis']) {
    await tap('Añadir persona');
    await page.getByRole('textbox', { name: 'Nombre' }).fill(name);
    await tap('Añadir persona');
    await expect(page.getByRole('button', { name: new RegExp(`^${name}`) })).toBeVisible();
  }
  await tap(/^Ana/);
  await page.getByRole('textbox', { name: 'Cuánto aporta ahora' }).fill('100');
  await tap('Registrar aporte');
  await expect(page.getByText('Al día', { exact: true })).toBeVisible();

  // If there is only one event, it opens by itself.
  await page.reload();
  await expect(page.getByText('De 200 € faltan')).toBeVisible();
  await expect(page.getByText('Debe 100 €')).toBeVisible();
});
