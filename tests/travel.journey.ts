/*
 * Plans trips against invented services and follows them through prices, savings, the agenda,
 * sharing and deletion. For the AI, plan reads the wanted days from the prompt and numbers its
 * stops on from those the prompt already names, so that a plan made in parts still has distinct
 * stops. The long journey runs for each look and builds on its own earlier steps, so their order
 * can't be changed. Two of the shorter ones start from a stored trip, and the last first founds a
 * group for it.
 */
import type { Collections } from '../src/state/collections';
import { type Asked, button, expect, journey, LOOKS, seen, tapIn } from './harness';

const BUDGET = {
  income: 1000,
  currency: '€',
  setup: true,
  categories: [],
  expenses: [],
  monthlyLimit: 0,
} as unknown as Collections['budget'];

/**
 * Units of each currency for one dollar, so 1475 dollars are 1475 x 0.92 = 1357 euros, the sum
 * expected on the cost screen.
 */
const RATES = { USD: 1, EUR: 0.92, GBP: 0.79, JPY: 155, MXN: 17 };
const PHOTO = Buffer.from(
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==',
  'base64',
);

const promptOf = ({ body }: Asked) => String((body as { prompt?: string }).prompt);

/** Answers as the AI: with a packing list, or with two stops for each requested day. */
function plan(question: Asked) {
  const prompt = promptOf(question);
  // The prompt is in Spanish or English, and only the group of the wording that matched is filled,
  // so find takes that one. A text such as '1, 2' becomes two days below.
  const numbers = /en "day": ([\d, ]+)\.|this in "day": ([\d, ]+)\./.exec(prompt)?.slice(1).find(Boolean);
  if (!numbers) {
    // The hotel costs 0, which means that the AI doesn't know the price.
    const budgetBreakdown = { transport: 40, lodging: 0, food: 180, activities: 60 };
    return /budgetBreakdown/.test(prompt)
      ? { packing: ['Adaptador', 'Gorra'], tips: [], budgetBreakdown }
      : null;
  }
  // Counts different names, not mentions. If the prompt names Mirador 1 and Mirador 2 and asks for
  // day 3, before is 2 and the new stops are Mirador 3 and Tasca 3. With no match the set is empty
  // and the numbers start at 1.
  const before = new Set(prompt.match(/Mirador \d+/g)).size;
  const stop = (name: string, time: string, kind: string, durationMin: number) => ({
    title: name,
    placeQuery: name,
    time,
    kind,
    durationMin,
    cost: 0,
  });
  const days = numbers.split(', ').map((day, at) => {
    const number = before + at + 1;
    return {
      day: Number(day),
      theme: `Barrio ${number}`,
      blocks: [stop(`Mirador ${number}`, '10:00', 'photo', 45), stop(`Tasca ${number}`, '13:00', 'food', 90)],
    };
  });
  return { segments: [{ city: 'Lisboa', days }] };
}

for (const look of LOOKS) {
  const say = (es: string, en: string) => (look.language === 'en' ? en : es);

  journey(
    `a trip is planned across a reload, has a savings goal, and is available without a connection (${look.language})`,
    async ({ open, answer, picture }) => {
      // Shared with the AI's answer below: while it is true, a request that already names Mirador
      // 1 waits and leaves its resolver in release.
      let isHeld = true;
      const release: (() => void)[] = [];
      answer('https://open.er-api.com', { rates: RATES });
      answer('https://pictures.test', PHOTO);
      answer('/places', ({ body }: Asked) => {
        const { op } = body as { op?: string };
        if (op === 'geocode') return { lat: 38.72, lng: -9.14 };
        return op === 'photo' ? { url: 'https://pictures.test/lisboa.png' } : { places: [] };
      });
      answer('/gemini', async (question: Asked) => {
        // The second part of the plan isn't answered until the app was closed.
        if (isHeld && /Mirador 1/.test(promptOf(question))) await new Promise<void>((go) => release.push(go));
        return { text: JSON.stringify(plan(question)) };
      });

      const page = await open({
        ...look,
        route: '/Travel',
        state: { budget: BUDGET },
        context: { permissions: ['clipboard-read', 'clipboard-write'] },
      });
      // Takes the last visible match, because the same name can occur more than once on the page.
      const tap = (name: string | RegExp) =>
        page.getByRole('button', { name }).filter({ visible: true }).last().click();
      const next = () => tap(say('Siguiente', 'Next'));

      await tap(say('Preparar un viaje', 'Plan a trip'));
      await page.getByRole('textbox').fill('Lisboa');
      await next();
      const pickDay = async (day: string, isLater = false) => {
        await page
          .getByRole('button', { name: say('Elige el día', 'Choose a day') })
          .first()
          .click();
        if (isLater) await tap(say('Mes siguiente', 'Next month'));
        await page.getByRole('button', { name: day, exact: true }).click();
      };
      // Only the first date needs a step to the next month. The second calendar is expected to
      // open in June already.
      await pickDay(say('lunes, 1 de junio', 'Monday, June 1'), true);
      await pickDay(say('jueves, 4 de junio', 'Thursday, June 4'));
      await next();
      await tap(say('Más: Personas', 'More: People'));
      await next();
      for (const _ of ['interests', 'style', 'pace', 'food', 'budget', 'mobility'])
        await tap(say('Saltar', 'Skip'));
      await page.getByRole('radio', { name: say('En avión', 'By plane') }).click();
      await next();
      await page.getByRole('radio', { name: 'Hotel' }).click();
      await next();
      await picture(page, `trip-questions-${look.language}`);
      await tap(say('Preparar el viaje', 'Plan the trip'));

      // The app is closed while the second part is being made, and continues by itself.
      await expect(page.getByText(say('2 de 3 días', '2 of 3 days'))).toBeVisible();
      // A waiting resolver proves that the second request is under way. The hold has to end before
      // the reload, or the repeated request would wait as well. The old one is released only after
      // the plan is complete, so it can't have helped.
      await expect.poll(() => release.length).toBe(1);
      isHeld = false;
      await page.reload();
      await expect(page.getByText(say('3 de 3 días', '3 of 3 days'))).toBeVisible();
      for (const go of release) go();

      await tap(say('Ahora no', 'Not now'));
      await tap(say('Agendar', 'Schedule'));
      // Three days with two stops each make six.
      await expect(page.getByText(say('6 paradas agendadas', '6 stops scheduled'))).toBeVisible();
      await picture(page, `trip-${look.language}`);

      // The cost is 1475 dollars, shown in the currency of the budget.
      await tap(say('Lo que cuesta', 'What it costs'));
      // Spanish writes four digits without a separator, English with one.
      await expect(page.getByText(say('1357', '1,357')).first()).toBeVisible();
      await picture(page, `trip-cost-${look.language}`);
      // The patterns name both languages, so the same pair serves each look. The first round
      // creates the plan and picks who saves. The second only checks that this choice was kept,
      // and then saves again.
      for (const again of [
        /Crear plan de ahorro|Create savings plan/,
        /Cambiar el plan de ahorro|Change the savings plan/,
      ]) {
        await tap(again);
        const alone = page.getByRole('radio', { name: say('Solo yo', 'Just me') });
        if (again.source.startsWith('Crear')) await alone.click();
        await expect(alone).toBeChecked();
        await picture(page, `trip-saving-${look.language}`);
        await tap(say('Crear plan', 'Create plan'));
        await expect(page.getByText(say('Plan creado', 'Plan created'))).toBeVisible();
        await expect(page.getByRole('dialog')).toHaveCount(0);
      }
      // Only the name of the screen changes, so the rest of the address still leads to the same
      // trip.
      const trip = page.url().replace('TripCost', 'Trip');
      await page.goto('/Payments');
      const payments = page.getByText(say('Ahorro: viaje a Lisboa', 'Savings: trip to Lisboa'));
      // The changed plan has to replace the first one and not add a second payment.
      await expect(payments).toHaveCount(1);
      // A single payment has until the eve of the trip.
      await expect(page.getByText(say('· 19 días', '· 19 days'))).toBeVisible();

      // Pictures that were loaded once are stored.
      await page.goto(trip);
      // A blob address means that the picture is shown from data the page holds, not directly from
      // the service.
      const photo = page.locator('img[src^="blob:"]').first();
      await expect(photo).toBeVisible();
      for (const service of ['https://open.er-api.com', 'https://pictures.test', '/places', '/gemini'])
        answer(service, undefined);
      await page.reload();
      await expect(photo).toBeVisible();
      // The AI no longer answers, and a failed change must leave the old stops in place.
      await tap(say('Más barato', 'Cheaper'));
      await expect(page.getByText(say('Tu plan sigue como estaba', 'Your plan is as it was'))).toBeVisible();
      await expect(page.getByText('Mirador 1')).toBeVisible();
      await tap(/En la maleta|To pack/);
      await expect(page.getByText('Adaptador')).toBeVisible();

      // Whoever has the link can read the trip, and the packing list only where that was wanted.
      await tap(say('¿Qué hacemos con este viaje?', 'What shall we do with this trip?'));
      await tap(say('Compartir el enlace', 'Share the link'));
      await tap(say('No, sin la lista', 'No, without the list'));
      await expect(page.getByText(say('Enlace copiado', 'Link copied'))).toBeVisible();
      // The link is the last line of the copied text. Only its path and fragment are used, so the
      // friend's page opens on the tested server. It is given no trips in its state and has to get
      // this one through the link.
      const link = (await page.evaluate(() => navigator.clipboard.readText())).split('\n').at(-1)!;
      const { pathname, hash } = new URL(link);
      const friend = await open({ ...look, route: pathname + hash });
      await expect(friend.getByText('Mirador 3')).toBeVisible();
      await expect(friend.getByText('Adaptador')).toHaveCount(0);
      await picture(friend, `trip-shared-${look.language}`);

      // Deleting a trip also deletes everything that belongs to it, and undo restores all of it.
      const remove = async () => {
        await tap(say('¿Qué hacemos con este viaje?', 'What shall we do with this trip?'));
        await tap(say('Borrar el viaje', 'Delete the trip'));
      };
      const stop = page.getByRole('button', { name: /10:00.+10:45.+Mirador 2/ }).filter({ visible: true });
      // Mirador 2 belongs to the second day, 2 June, and lasts from 10:00 for 45 minutes. With the
      // clock on that day the agenda can be checked without choosing a date.
      await page.clock.setSystemTime('2026-06-02T08:00:00+02:00');
      await remove();
      await tap(say('Deshacer', 'Undo'));
      await page.goto('/Agenda');
      await expect(stop).toBeVisible();
      await page.goto(trip);
      await remove();
      await expect(page.getByText(say('Viaje borrado', 'Trip deleted'))).toBeVisible();
      await page.goto('/Agenda');
      await expect(
        page.getByRole('tab', { name: say('martes, 2 de junio', 'Tuesday, June 2') }),
      ).toBeVisible();
      await expect(stop).toHaveCount(0);
      await page.goto('/FinanceGoals');
      await expect(page.getByText(say('Presupuesto de un evento', 'Budget for an event'))).toBeVisible();
      await expect(page.getByText('Lisboa')).toHaveCount(0);
    },
  );
}

journey('a trip is shared even if its prices don’t come', async ({ open, answer }) => {
  const trips = [{ id: 'lisbon', dest: 'Lisboa', startISO: '2026-06-01' }] as unknown as Collections['trips'];
  // A promise that never settles keeps the prices pending for the whole journey.
  answer('/gemini', () => new Promise(() => {}));
  const page = await open({
    route: '/Trip?tripId=lisbon',
    state: { budget: BUDGET, trips },
    // Without this yes nobody asks for prices.
    keys: { '@gavro:aiConsent': '1' },
    context: { permissions: ['clipboard-read', 'clipboard-write'] },
  });
  await button(page, '¿Qué hacemos con este viaje?').click();
  await button(page, 'Compartir el enlace').click();
  await expect(page.getByText('Enlace copiado')).toBeVisible();
});

journey(
  'a typed train costs no flights, and the plan beside it waits for a yes',
  async ({ open, answer }) => {
    const trips = [
      { id: 'sevilla', dest: 'Sevilla', startISO: '2026-06-01', endISO: '2026-06-03' },
    ] as unknown as Collections['trips'];
    answer('/gemini', (question: Asked) => ({ text: JSON.stringify(plan(question)) }));
    const page = await open({ route: '/Trip?tripId=sevilla', state: { trips } });
    const tap = tapIn(page);
    await expect(page.getByText('$684')).toBeVisible();
    await tap(/^Día 1/);
    await page.getByRole('textbox', { name: '¿Qué vais a hacer?' }).fill('Tren a Sevilla');
    await tap('Hora');
    await tap('Listo');
    await tap('Añadir una parada');
    // The typed train takes the flights out of the estimate, 684 - 309 = 375 dollars.
    await expect(page.getByText('$309')).toBeVisible();
    // A stop typed by hand is in the agenda straight away, but for the planned day the app asks
    // first.
    await expect(seen(page, 'En la agenda')).toBeVisible();
    await tap('Planear el día que falta');
    await expect(page.getByText('¿Lo pongo en tu agenda?')).toBeVisible();
  },
);

journey('a couple opens only one fund for their trip', async ({ open, picture }) => {
  // The year is far ahead so that the trip stays in the future under real time.
  const trips = [
    { id: 'lisbon', dest: 'Lisboa', startISO: '2099-06-01', travelers: 2, budgetTarget: 1200 },
  ] as unknown as Collections['trips'];
  // The backend uses the real time, so this phone does too.
  const page = await open({
    route: '/Community',
    now: null,
    state: { budget: BUDGET, trips, user: { name: 'Ana' } },
  });
  await button(page, 'Encender un fuego').click();
  await page.getByRole('radio', { name: 'Solo dos' }).click();
  await page.getByRole('textbox', { name: 'Nombre del grupo' }).fill('Nosotros');
  await button(page, 'Encender').click();
  await expect(page).toHaveURL(/CommunityGroup/);

  await page.goto('/Trip?tripId=lisbon');
  await page.getByRole('button', { name: /Comparte los gastos/ }).click();
  await expect(page).toHaveURL(/CommunityItem/);
  await expect(seen(page, /1200/)).toBeVisible();
  await picture(page, 'trip-fund');
  await page.goto('/Trip?tripId=lisbon');
  // The button has another name now, because the fund exists and is opened instead of made again.
  await page.getByRole('button', { name: /Bote del viaje/ }).click();
  await expect(seen(page, /1200/)).toBeVisible();
});
