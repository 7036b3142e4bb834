import { dayKey } from '#/core/days';
import { isRecord, listOr, readList, readText, recordOr, textOr } from '#/core/read';
import { getLang, type Lang } from '#/i18n/language';
import { type Asked, isOutdated } from '#/rules/money/market/hours';
import { type Quote, readCurrency, readSymbol } from '#/rules/money/market/record';
import { proxyGet, proxyPost } from '#/services/proxy';

/** A text that the server wrote in one language or in both. */
export type Said = { es?: string | null; en?: string | null };

export type News = {
  title: string | null;
  source: string | null;
  url: string | null;
  publishedAt: string | null;
};

/** A share as the day's report tells of it. */
export type Stock = Quote & {
  symbol: string;
  volume: number | null;
  avgVolume: number | null;
  /** Traded far more than usual. */
  isTakeoff: boolean;
  sentiment: string | null;
  news: News[];
};

export type Analysis = {
  company: Said | null;
  why: Said | null;
  /** "positive", "negative", "mixed" or "neutral". */
  sentiment: string | null;
  keyPoints: Said[];
};

export type StockDetail = Stock &
  Analysis & {
    change: number | null;
    exchange: string | null;
    dayLow: number | null;
    dayHigh: number | null;
    week52Low: number | null;
    week52High: number | null;
    disclaimer: Said | null;
    /** Whether the server has an analysis already. Otherwise it has to be asked for one. */
    analysisReady: boolean;
    delayMin: number | null;
  };

export type Rate = { pair: string; rate: number | null; changePct: number | null };

export type MarketReport = {
  provider: string | null;
  delayMin: number | null;
  gainers: Stock[];
  watch: Stock[];
  gold: Pick<Quote, 'price' | 'changePct' | 'currency'> | null;
  forex: Rate[];
  disclaimer: Said | null;
  /** When it was asked for. */
  asked: Asked;
};

export type StockFound = { symbol: string; name: string; exchange: string | null };

// ---------- reading ----------

/** Only real numbers: a price that came as text may have any marks. */
const number = (value: unknown): number | null =>
  typeof value === 'number' && Number.isFinite(value) ? value : null;

function readSaid(value: unknown): Said | null {
  const text = readText(value);
  if (text) return { es: text, en: text };
  const { es, en } = recordOr(value);
  const said = { es: readText(es), en: readText(en) };
  return said.es || said.en ? said : null;
}

const readNews = ({ title, source, url, publishedAt }: Record<string, unknown>): News => ({
  title: readText(title),
  source: readText(source),
  url: readText(url),
  publishedAt: readText(publishedAt),
});

const readQuote = (value: Record<string, unknown>): Quote => ({
  price: number(value.price),
  changePct: number(value.changePct),
  name: textOr(value.name, textOr(value.symbol)),
  currency: readCurrency(value.currency),
});

const readSentiment = (value: unknown): string | null => readText(value) ?? readText(recordOr(value).label);

function readStock(value: Record<string, unknown>): Stock | null {
  const symbol = readSymbol(value.symbol);
  if (!symbol) return null;
  return {
    ...readQuote(value),
    symbol,
    volume: number(value.volume),
    avgVolume: number(value.avgVolume),
    isTakeoff: Boolean(value.isTakeoff),
    sentiment: readSentiment(value.sentiment),
    news: readList(value.news, readNews),
  };
}

const readAnalysis = ({ company, why, sentiment, keyPoints }: Record<string, unknown>): Analysis => ({
  company: readSaid(company),
  why: readSaid(why),
  sentiment: readSentiment(sentiment),
  keyPoints: listOr(keyPoints)
    .map(readSaid)
    .filter((point) => point !== null),
});

const readReport = (value: Record<string, unknown>, at: number): MarketReport => ({
  provider: readText(value.provider),
  delayMin: number(value.delayMin),
  gainers: readList(value.gainers, readStock),
  watch: readList(value.watch, readStock),
  gold: isRecord(value.gold) ? readQuote(value.gold) : null,
  forex: readList(value.forex, ({ pair, rate, changePct }) => ({
    pair: textOr(pair, '—'),
    rate: number(rate),
    changePct: number(changePct),
  })),
  disclaimer: readSaid(value.disclaimer),
  asked: { at, delayMin: number(value.delayMin) ?? 0, currency: 'USD' },
});

// ---------- asking ----------

/** Gets the server's own words where it refuses for good, say because it has no key for shares. */
export type OnRefused = (why: string) => void;

/** A field of what the server answers to such a question; undefined where it couldn't be asked. */
async function ask(
  query: Record<string, string>,
  field: string,
  signal?: AbortSignal,
  onRefused?: OnRefused,
): Promise<unknown> {
  const answer = await proxyGet('/market', query, { signal });
  if (answer.ok) return recordOr(answer.data)[field] ?? null;
  if (answer.reason === 'http' && (answer.status ?? 500) < 500) onRefused?.(answer.error);
  return undefined;
}

let known: { key: string; report: MarketReport } | null = null;

export const clearMarketCache = (): void => {
  known = null;
};

/** The day's report, asked for again when its prices may have changed. Without an answer, that of earlier today. */
export async function getMarketReport(now: Date = new Date()): Promise<MarketReport | null> {
  const key = `${dayKey(now)} ${getLang()}`;
  const earlier = known?.key === key ? known.report : null;
  if (earlier && !isOutdated(earlier.asked, now)) return earlier;
  const report = await ask({}, 'report');
  if (!isRecord(report)) return earlier;
  known = { key, report: readReport(report, now.getTime()) };
  return known.report;
}

export async function getStockDetail(symbol: string, signal?: AbortSignal): Promise<StockDetail | null> {
  const detail = await ask({ symbol: readSymbol(symbol) }, 'detail', signal);
  if (!isRecord(detail)) return null;
  const stock = readStock({ ...detail, symbol: readText(detail.symbol) ?? symbol });
  return (
    stock && {
      ...stock,
      ...readAnalysis(detail),
      change: number(detail.change),
      exchange: readText(detail.exchange),
      dayLow: number(detail.dayLow),
      dayHigh: number(detail.dayHigh),
      week52Low: number(detail.week52Low),
      week52High: number(detail.week52High),
      disclaimer: readSaid(detail.disclaimer),
      analysisReady: Boolean(detail.analysisReady),
      delayMin: number(detail.delayMin),
    }
  );
}

/** Lets the AI write about a share. */
export async function generateStockAnalysis(symbol: string, signal?: AbortSignal): Promise<Analysis | null> {
  const analysis = await ask({ symbol: readSymbol(symbol), gen: '1' }, 'analysis', signal);
  return isRecord(analysis) ? readAnalysis(analysis) : null;
}

/** The shares with such a name or symbol; null if nobody could be asked. */
export async function searchStocks(
  query: string,
  signal?: AbortSignal,
  onRefused?: OnRefused,
): Promise<StockFound[] | null> {
  const text = query.trim();
  if (!text) return [];
  const results = await ask({ search: text }, 'results', signal, onRefused);
  if (results === undefined) return null;
  return readList(results, ({ symbol, name, exchange }) => {
    const code = readSymbol(symbol);
    return code ? { symbol: code, name: textOr(name, code), exchange: readText(exchange) } : null;
  });
}

/** What shares cost, by their symbols; null if nobody could be asked. */
export async function getQuotes(
  symbols: readonly string[],
  signal?: AbortSignal,
  onRefused?: OnRefused,
): Promise<Record<string, Quote> | null> {
  const wanted = [...new Set(symbols.map(readSymbol).filter(Boolean))];
  if (!wanted.length) return {};
  const quotes = await ask({ quotes: wanted.join(',') }, 'quotes', signal, onRefused);
  if (quotes === undefined) return null;
  return Object.fromEntries(
    readList(quotes, (quote) => {
      const symbol = readSymbol(quote.symbol);
      return symbol ? ([symbol, readQuote(quote)] as const) : null;
    }),
  );
}

/** Tells the server which markets the user follows. */
export async function postMarketOptin(assets: readonly string[], lang: Lang = getLang()): Promise<boolean> {
  const answer = await proxyPost('/market?optin=1', ({ deviceId }) => ({ deviceId, assets, lang }));
  return answer.ok || answer.reason === 'unreadable';
}
