import type { Page } from '@playwright/test';

import { expect, journey, LOOKS, seen, tapIn } from './harness';
import { waiting } from './waiting';

/**
 * A typical bank statement: additional lines at the top, no currency, 0,00 for empty cells, and the Windows encoding.
 */
const APRIL = [
  'Titular;GARCÍA, LUCÍA',
  'Cuenta;ES12 3456 7890 1234',
  'Saldo disponible;2.345,67',
  'Movimientos del 01/04/2026 al 30/04/2026',
  'Fecha;Fecha valor;Concepto;Cargo;Abono;Saldo',
  '30/04/2026;30/04/2026;TRANSFERENCIA NÓMINA;0,00;1.850,00;2.345,67',
  '21/04/2026;22/04/2026;SUPERMERCADO LUNA;200,40;0,00;495,67',
  '12/04/2026;12/04/2026;FRUTERÍA SOL;99,60;0,00;696,07',
  '07/04/2026;07/04/2026;NETFLIX.COM;11,49;0,00;795,67',
  '01/04/2026;01/04/2026;RECIBO ALQUILER;700,00;0,00;807,16',
].join('\r\n');

const MAY = [
  ['2026-05-11', 'TRANSFERENCIA NOMINA', 1850, 'C'],
  ['2026-05-05', 'TRANSFERENCIA ALQUILER', 700, 'D'],
  ['2026-05-08', 'SUPERMERCADO LUNA', 45.6, 'D'],
  ['2026-05-07', 'NETFLIX', 12.99, 'D'],
] as const;
const MAY_PDF = {
  header: { statementType: 'checking', openingBalance: 100, closingBalance: 1191.41 },
  lines: MAY.map(([txnDate, rawDescription, amount, drCr]) => ({ txnDate, rawDescription, amount, drCr })),
};
const MAY_CSV = MAY.map(([day, name, amount, sign]) =>
  [day, `"${name}, S.L."`, sign === 'D' ? -amount : amount].join(','),
).join('\n');

for (const look of LOOKS) {
  const say = (es: string, en: string) => (look.language === 'en' ? en : es);
  /** An amount as written in Spain, and in the United States. */
  const money = (amount: number) =>
    say(
      `${String(amount).replace('.', ',')} €`,
      `$${amount.toLocaleString('en-US', { minimumFractionDigits: Number.isInteger(amount) ? 0 : 2 })}`,
    );

  /** The large amount that is left. Its currency sign is a separate element. */
  const left = (page: Page, amount: number) =>
    seen(page, say(String(amount), money(amount)), { exact: true });

  journey(
    `two months of bank statements are imported, and nothing is added twice (${look.language})`,
    async ({ open, answer, picture }) => {
      const page = await open({
        ...look,
        route: '/Budget',
        state: { user: { name: 'Ana' }, profile: { onboarded: true } },
        context: { permissions: ['notifications'] },
      });
      const tap = tapIn(page);
      const field = (name: string | RegExp) => page.getByRole('textbox', { name }).filter({ visible: true });
      const tick = (name: RegExp) => page.getByRole('checkbox', { name });

      async function pick(name: string, buffer: Buffer) {
        await tap(say('Ajustes del presupuesto', 'Budget settings'));
        await tap(say('Importar estado de cuenta', 'Import account statement'));
        await expect(page.getByText(say('Trae tu mes del banco', 'Bring in your month'))).toBeVisible();
        await picture(page, `statement-choose-${look.language}`);
        const choosing = page.waitForEvent('filechooser');
        await tap(say('Elegir PDF o CSV', 'Choose PDF or CSV'));
        await (await choosing).setFiles({ name, mimeType: 'application/octet-stream', buffer });
      }

      await tap(say('Armar mi presupuesto', 'Set up my budget'));
      await field(say('¿Cuánto entra en casa al mes?', 'How much comes in each month?')).fill('1850');
      await tap(say('Siguiente', 'Next'));
      await page.getByRole('radio', { name: say('Yo pongo mis montos', 'I’ll enter my amounts') }).click();
      await tap(say('Poner mis montos', 'Enter my amounts'));
      await field(say('Gasto mensual de Comida', 'Monthly Food spend')).fill('250');
      await tap(say('Crear mi presupuesto', 'Create my budget'));
      await tap(say('Seguir', 'Keep going'));
      await expect(seen(page, say('Te quedan', 'Left to spend'))).toBeVisible();
      await page.goto('/Budget');
      await expect(left(page, 1850)).toBeVisible();

      await pick('movimientos.xls', Buffer.from(APRIL, 'latin1'));
      await expect(page.getByText(say('En abril te quedaron', 'In April you had left'))).toBeVisible();
      await expect(page.getByText('Frutería Sol')).toBeVisible();
      await picture(page, `statement-${look.language}`);
      await tap(say('Añadir 5 movimientos', 'Add 5 transactions'));
      await tap(say('Analizar', 'Analyze'));
      await expect(left(page, 1850)).toBeVisible();
      await expect(seen(page, money(300))).toBeVisible();

      await page.goto('/Payments');
      await tap(say('Añadir pago', 'Add payment'));
      await field(say('Nombre', 'Name')).fill('Alquiler');
      await field(say('Monto', 'Amount')).fill('700');
      await tap(say('Vence el', 'Due date'));
      await page.getByRole('button', { name: /\b5\b/ }).filter({ visible: true }).last().click();
      await tap(say('Añadir pago', 'Add payment'));
      await picture(page, `statement-bill-${look.language}`);
      await tap(say('Marcar pagado: Alquiler', 'Mark paid: Alquiler'));
      await page.goto('/Budget');
      await expect(left(page, 1150)).toBeVisible();

      answer('/gemini', { text: JSON.stringify(MAY_PDF) });
      await pick('mayo.pdf', Buffer.from('%PDF-1.4'));
      await expect(page.getByText(say('subió de ', 'up from ') + money(11.49))).toBeVisible();
      await expect(tick(/Alquiler/)).not.toBeChecked();
      await picture(page, `statement-pdf-${look.language}`);
      await tap(say('Añadir 3 movimientos', 'Add 3 transactions'));
      await tap(say('Registrar movimientos', 'Add transactions'));
      await expect(page.getByText(say('Se registraron 3', 'Added 3 transactions'))).toBeVisible();
      await expect(left(page, 1091)).toBeVisible();

      await page.reload();
      await expect(left(page, 1091)).toBeVisible();
      await pick('mayo.csv', Buffer.from(MAY_CSV));
      await expect(tick(/./)).toHaveCount(MAY.length);
      await expect(page.getByRole('checkbox', { checked: true })).toHaveCount(0);
      await expect(
        page.getByRole('button', { name: say('Añadir 0 movimientos', 'Add 0 transactions') }),
      ).toBeDisabled();
      await picture(page, `statement-known-${look.language}`);

      await page.goto('/Subscriptions');
      await tap(say('Añadir Netflix', 'Add Netflix'));
      await expect(page.getByText(say('Lo próximo que te cobran', 'Charged next'))).toBeVisible();
      await expect(seen(page, '7', { exact: true })).toBeVisible();
      await expect.poll(() => waiting(page, 'subscriptions')).toHaveLength(3);
      for (const [name, amount] of say('Spotify 11,99;Apple Music 10,99', 'Spotify 11.99;Apple Music 10.99')
        .split(';')
        .map((one) => /(.*) (.*)/.exec(one)!.slice(1))) {
        await tap(say('Añadir suscripción', 'Add subscription'));
        await field(say('Nombre', 'Name')).fill(name!);
        await field(say('Monto', 'Amount')).fill(amount!);
        await tap(say('Añadir suscripción', 'Add subscription'));
        await expect(page.getByRole('dialog')).toHaveCount(0);
      }
      await expect(page.getByText(money(132) + say(' al año', ' a year')).first()).toBeVisible();
      await picture(page, `statement-subscriptions-${look.language}`);
      await tap(say('Cómo cancelar Apple Music', 'How to cancel Apple Music'));
      await expect(page.getByText(say('Toca Cancelar suscripción', 'Tap Cancel subscription'))).toBeVisible();
    },
  );
}
