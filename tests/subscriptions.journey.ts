import type { StatementInsight, Subscription } from '#/rules/money/record';
import { expect, journey, LOOKS, tapIn } from './harness';

const subscription = (name: string, amount: number, more: Partial<Subscription> = {}): Subscription => ({
  id: name,
  name,
  amount,
  cadence: 'monthly',
  lastUsedISO: '2026-05-10',
  ...more,
});

const SOME = [
  subscription('Gimnasio', 34.9, { lastUsedISO: '2026-03-01' }),
  subscription('Onda Música', 14.99, { lastUsedISO: '2026-05-12', anchorISO: '2026-04-25' }),
  subscription('Cine en Casa', 12.99, { anchorISO: '2026-04-14' }),
  subscription('Gramola Music', 10.99, { lastUsedISO: '2026-04-23', anchorISO: '2026-04-23' }),
  subscription('Butaca TV', 6.99, { trialEndsISO: '2026-05-15T10:00:00.000Z' }),
  subscription('Prensa del Barrio', 60, { cadence: 'yearly', anchorISO: '2025-05-17' }),
  subscription('Nube de Fotos', 2.99, { lastUsedISO: '2026-05-12' }),
];

const RISEN = {
  type: 'price-increase',
  key: 'nube de fotos',
  payload: { name: 'Nube de Fotos', pct: 20, prev: 2.99, current: 3.59 },
} as StatementInsight;

for (const look of LOOKS) {
  const say = (es: string, en: string) => (look.language === 'en' ? en : es);
  journey(`an unused subscription is cancelled (${look.language})`, async ({ open, picture }) => {
    const page = await open({
      ...look,
      route: '/Subscriptions',
      state: { subscriptions: SOME, statementInsights: [RISEN] },
    });
    const tap = tapIn(page);
    await picture(page, `subscriptions-${look.language}`);
    await tap(say('Cómo cancelar Gramola Music', 'How to cancel Gramola Music'));
    await expect(page.getByText(say('Toca Cancelar suscripción', 'Tap Cancel subscription'))).toBeVisible();
    await picture(page, `subscriptions-cancel-${look.language}`);
    await tap(say('Ya la cancelé: quitar Gramola Music', 'I’ve canceled it: remove Gramola Music'));
    await expect(page.getByText(say('Dos hacen lo mismo', 'Two do the same'))).toHaveCount(0);
    await tap(say('Deshacer', 'Undo'));
    await expect(page.getByText(say('Dos hacen lo mismo', 'Two do the same'))).toBeVisible();

    await expect(page.getByText(say('Sin usar desde marzo', 'Not used since March'))).toBeVisible();
    await tap(say('Gimnasio: usada hoy', 'Gimnasio: used today'));
    await expect(page.getByText(say('Sin usar desde marzo', 'Not used since March'))).toHaveCount(0);
    await tap(say('Actualizar el precio de Nube de Fotos', 'Update the price of Nube de Fotos'));
    await expect(page.getByText(say('3,59 € al mes', '$3.59 a month'))).toBeVisible();
    await picture(page, `subscriptions-below-${look.language}`);
  });
}
