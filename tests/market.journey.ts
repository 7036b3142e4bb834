import type { Page } from '@playwright/test';
import { type Asked, button, expect, journey, kept, LOOKS } from './harness';

const PRICES = {
  SOL: { name: 'Solar', price: 48.2, changePct: 1.25, currency: 'EUR' },
  FRV: { name: 'Ferrovía', price: 31.45, changePct: -0.4, currency: 'EUR' },
  TRG: { name: 'Trigal', price: 22.1, changePct: -6.2, currency: 'EUR' },
  VNT: { name: 'Viento Norte', price: 23.8, changePct: 1.25, currency: 'EUR' },
};

const REPORT = {
  provider: 'Bolsa Abierta',
  delayMin: 15,
  gainers: [{ symbol: 'PGR', name: 'Puerto Grande', price: 112.4, changePct: 8.1, currency: 'EUR' }],
  gold: { symbol: 'XAU/USD', price: 2346, changePct: 0.31, currency: 'USD' },
  forex: [{ pair: 'EUR/USD', rate: 1.0842, changePct: -0.12 }],
};

const DETAIL = {
  symbol: 'SOL',
  ...PRICES.SOL,
  exchange: 'BME',
  dayLow: 47.1,
  dayHigh: 48.9,
  week52Low: 31,
  week52High: 52.4,
  volume: 1_204_000,
  avgVolume: 980_000,
  delayMin: 15,
  analysisReady: false,
  news: [
    {
      title: 'Solar abre su mayor planta',
      source: 'El Diario',
      url: 'https://example.test/solar',
      publishedAt: '2026-05-12',
    },
  ],
};

const ANALYSIS = {
  company: { es: 'Fabrica paneles solares.', en: 'It makes solar panels.' },
  why: { es: 'Ha abierto una planta.', en: 'It opened a plant.' },
  sentiment: { label: 'positive' },
  keyPoints: [{ es: 'Más ventas que hace un año', en: 'More sales than a year ago' }],
};

/** The responses of the market server that these journeys need. */
function market({ url }: Asked) {
  const query = new URL(url).searchParams;
  const [search, quotes] = [query.get('search'), query.get('quotes')];
  const known = Object.entries(PRICES).map(([symbol, quote]) => ({ symbol, ...quote }));
  if (search)
    return { results: known.filter(({ name }) => name.toLowerCase().includes(search.toLowerCase())) };
  if (quotes) return { quotes: known.filter(({ symbol }) => quotes.split(',').includes(symbol)) };
  if (query.has('gen')) return { analysis: ANALYSIS };
  return query.has('symbol') ? { detail: DETAIL } : { report: REPORT };
}

const purchase = (symbol: keyof typeof PRICES, shares: number, buyPrice: number) => ({
  id: `${symbol}-1`,
  symbol,
  name: PRICES[symbol].name,
  shares,
  buyPrice,
  currency: 'EUR',
});

/** The phone of a user who follows the markets, with the money page open. */
const phoneWith = ({ bought = [], picks }: { bought?: object[]; picks: string[] }) => ({
  route: '/BudgetTab',
  now: '2026-05-12T17:40:00+02:00',
  state: {
    budget: { income: 1000, currency: 'EUR', setup: true, categories: [], expenses: [], monthlyLimit: 0 },
    profile: {
      onboarded: true,
      sectionIntakePrompted2: { money: true },
      sectionIntake: { money: { market: picks } },
    },
  },
  keys: { 'gavro.market.holdings.v1': JSON.stringify(bought) },
});

const showMarket = (page: Page) =>
  page
    .getByRole('heading', { name: /^(Mercado|Market)$/ })
    .last()
    .evaluate((heading) => heading.scrollIntoView({ block: 'start' }));

for (const look of LOOKS) {
  const say = (es: string, en: string) => (look.language === 'en' ? en : es);

  journey(
    `a stock without a current price shows what was paid, and no loss (${look.language})`,
    async ({ open, answer, picture }) => {
      const page = await open({
        ...look,
        ...phoneWith({
          bought: [purchase('SOL', 12, 41), purchase('FRV', 30, 30.1), purchase('TRG', 20, 24.6)],
          picks: ['stocks', 'gold', 'forex', 'alerts'],
        }),
      });
      await expect(page.getByText(say('Por tus acciones pagaste', 'For your shares you paid'))).toBeVisible();
      await showMarket(page);
      await picture(page, `market-offline-${look.language}`);
      await expect(page.getByText(/−\d/)).toHaveCount(0);
      expect(await kept(page, 'gavro.market.portfolio.history.v1')).toBeNull();

      answer('/market', market);
      await page.clock.runFor(61_000);
      const worth = say('A las 17:2', 'At 5:2');
      await expect(page.getByText(worth)).toBeVisible();
      await picture(page, `market-${look.language}`);
      await button(page, say('−10 %', '−10%')).click();
      await expect(page.getByText(say('196 € menos', '€196 less'))).toBeVisible();
      await picture(page, `market-move-${look.language}`);
    },
  );

  journey(
    `a followed and a purchased stock are there after a reload (${look.language})`,
    async ({ open, answer, asked, picture }) => {
      answer('/market', market);
      const page = await open({ ...look, ...phoneWith({ picks: [] }) });
      await page.getByText(say('Personalizar Economía', 'Personalize Money')).click();
      const skip = page.getByText(say('Saltar', 'Skip'), { exact: true });
      for (const question of [2, 3, 4, 5]) {
        await skip.click();
        await expect(page.getByRole('progressbar', { name: new RegExp(`^${question} `) })).toBeVisible();
      }
      await page.getByRole('checkbox', { name: say('Acciones', 'Stocks') }).click();
      await button(page, say('Listo', 'Done')).click();
      await expect
        .poll(() => asked.find(({ method, url }) => method === 'POST' && url.includes('optin'))?.body)
        .toMatchObject({ assets: ['stocks'], lang: look.language });

      await button(page, say('Agregar acción', 'Add stock')).click();
      const search = page.getByRole('textbox', {
        name: say('Buscar acción o ticker…', 'Search stock or ticker…'),
      });
      await search.fill('solar');
      await expect(page.getByRole('button', { name: /SOL Solar/ })).toBeVisible();
      await picture(page, `market-search-${look.language}`);
      await page.getByRole('button', { name: /SOL Solar/ }).click();
      await page.getByRole('button', { name: /^Solar · / }).click();
      await expect(page.getByText(say('Ha abierto una planta.', 'It opened a plant.'))).toBeVisible();
      await picture(page, `market-stock-${look.language}`);

      const sheet = page.getByRole('dialog', { name: 'Solar', exact: true });
      await button(sheet, say('Añadir una compra', 'Add a purchase')).click();
      await page.getByRole('textbox', { name: say('Acciones de Solar', 'Shares of Solar') }).fill('2');
      await expect(
        page.getByText(say('En total pagaste 96,40 €.', 'You paid €96.40 in total.')),
      ).toBeVisible();
      await picture(page, `market-buy-${look.language}`);
      await button(
        page.getByRole('dialog', { name: say('Añadir una compra', 'Add a purchase') }),
        say('Añadir una compra', 'Add a purchase'),
      ).click();
      await expect(page.getByText(say('pagaste 96 €', 'you paid €96'))).toBeVisible();

      answer('/market', undefined);
      await page.reload();
      await expect(page.getByText(say('pagaste 96 €', 'you paid €96'))).toBeVisible();
      await expect(page.getByRole('button', { name: /^Solar · / })).toBeVisible();
    },
  );
}
