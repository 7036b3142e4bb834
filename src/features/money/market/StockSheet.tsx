import { useEffect, useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { readDate } from '#/core/days';
import { clamp } from '#/core/read';
import { facts } from '#/core/text';
import { figure } from '#/i18n/figure';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { shortDay } from '#/i18n/time';
import { follow, unfollow, watchlist } from '#/services/market/kept';
import {
  type Analysis,
  generateStockAnalysis,
  getStockDetail,
  type MarketReport,
  type News,
  type Said,
  type Stock,
  type StockDetail,
} from '#/services/market/proxy';
import { openLink } from '#/services/open';
import { useStored } from '#/storage/stored';
import { radius, spacing } from '#/theme/tokens';
import { PillButton } from '#/ui/buttons/PillButton';
import { useMarks } from '#/ui/charts/marks';
import { BottomSheet } from '#/ui/sheets/BottomSheet';
import { type Fact, Facts } from '#/ui/surfaces/Fold';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { BigNumber } from '#/ui/text/BigNumber';
import { Heading } from '#/ui/text/Heading';
import { Remark } from '#/ui/text/Remark';
import { Words } from '#/ui/text/Words';
import { useKept } from '#/ui/useKept';
import { changeText, priceText, toneOf } from './words';

/** What is known of a stock before its details are loaded. */
export type OpenStock = { symbol: string; name: string } & Partial<Stock>;

/** The details of the open share, and what the AI writes about it. */
function useDetail(symbol: string | undefined) {
  const [detail, setDetail] = useState<StockDetail | null>(null);
  const [analysis, setAnalysis] = useState<Analysis | null>(null);
  const [isThinking, setThinking] = useState(false);
  useEffect(() => {
    if (!symbol) return;
    const request = new AbortController();
    const { signal } = request;
    setDetail(null);
    setAnalysis(null);
    setThinking(false);
    void (async () => {
      const found = await getStockDetail(symbol, signal);
      if (signal.aborted || !found) return;
      setDetail(found);
      setAnalysis(found);
      if (found.analysisReady) return;
      setThinking(true);
      const written = await generateStockAnalysis(symbol, signal);
      if (signal.aborted) return;
      if (written) setAnalysis(written);
      setThinking(false);
    })();
    return () => request.abort();
  }, [symbol]);
  return { detail, analysis, isThinking };
}

/** The position of the price between the lowest and the highest one. */
function Range({
  title,
  low,
  high,
  price,
  currency,
}: {
  title: string;
  low: number | null | undefined;
  high: number | null | undefined;
  price: number | null | undefined;
  currency: string;
}) {
  const { full, track } = useMarks();
  if (low == null || high == null) return null;
  const share = price == null ? null : high > low ? clamp((price - low) / (high - low), 0, 1) : 0.5;
  return (
    <View accessible style={[styles.words, styles.range]}>
      <Words as="bodySmall" tone="secondary">
        {title}
      </Words>
      <View style={[styles.track, { backgroundColor: track }]}>
        {share === null ? null : (
          <View style={[styles.mark, { left: `${share * 100}%`, backgroundColor: full }]} />
        )}
      </View>
      <View style={styles.ends}>
        <Words as="caption">{priceText(low, currency)}</Words>
        <Words as="caption">{priceText(high, currency)}</Words>
      </View>
    </View>
  );
}

const SENTIMENTS = ['positive', 'negative', 'mixed'] as const;

function Written({ analysis }: { analysis: Analysis }) {
  const { company, why, sentiment, keyPoints } = analysis;
  const known = SENTIMENTS.find((one) => one === sentiment?.toLowerCase()) ?? 'neutral';
  const part = (title: string, said: Said | null) =>
    said ? <Remark name={title}>{pickText(said)}</Remark> : null;
  return (
    <>
      {part(t('market.sheet.why'), why)}
      {part(t('market.sheet.company'), company)}
      {sentiment ? (
        <Facts items={[{ label: t('market.sheet.mood'), value: t(`market.sheet.sentiment.${known}`) }]} />
      ) : null}
      {keyPoints.length ? (
        <View style={[styles.words, styles.points]}>
          <Words as="h4">{t('market.sheet.points')}</Words>
          {keyPoints.map((point) => (
            <Words key={pickText(point)}>{`• ${pickText(point)}`}</Words>
          ))}
        </View>
      ) : null}
    </>
  );
}

function NewsRow({ title, source, url, publishedAt }: News) {
  return (
    <Thing
      title={title ?? source ?? ''}
      note={facts(title && source, shortDay(readDate(publishedAt)))}
      role={url ? 'link' : undefined}
      onPress={url ? () => openLink(url) : undefined}
    />
  );
}

/** The details of a stock: its price, its range, and why it changes. */
export function StockSheet({
  of,
  report,
  held,
  onBuy,
  onClose,
}: {
  of: OpenStock | null;
  report: MarketReport | null | undefined;
  /** How much of it the user owns, as text. */
  held?: string;
  onBuy: (stock: OpenStock) => void;
  onClose: () => void;
}) {
  const shown = useKept(of);
  const { detail, analysis, isThinking } = useDetail(of?.symbol);
  const isFollowed = useStored(watchlist).some(({ symbol }) => symbol === shown?.symbol);
  if (!shown) return null;
  const { symbol } = shown;
  // If a value couldn't be loaded this time, the one from the list is shown.
  const known = <Key extends keyof Stock>(key: Key) => detail?.[key] ?? shown[key];
  const name = detail && detail.name !== symbol ? detail.name : shown.name;
  const [price, changePct, currency] = [known('price'), known('changePct'), known('currency') ?? 'USD'];
  const news = known('news') ?? [];
  const delay = detail?.delayMin ?? report?.delayMin;
  const disclaimer = detail?.disclaimer ?? report?.disclaimer;
  const counted = (label: string, count: number | null | undefined): Fact[] =>
    count == null ? [] : [{ label, value: figure(count, 0) }];
  return (
    <BottomSheet visible={of !== null} onClose={onClose} accessibilityLabel={name} snapPoints={[900]}>
      <View style={styles.page}>
        <View style={styles.words}>
          <Words as="h2" role="heading">
            {symbol}
          </Words>
          {name === symbol ? null : <Words tone="secondary">{name}</Words>}
        </View>
        <View style={styles.words}>
          <View style={styles.price}>
            <BigNumber size="numericHuge">{priceText(price, currency)}</BigNumber>
            <Words as="h4" tone={toneOf(changePct)}>
              {changeText(changePct)}
            </Words>
          </View>
          <Words as="bodySmall" tone="secondary">
            {facts(detail?.exchange, delay != null && t('market.delayed', { min: Math.round(delay) }))}
          </Words>
          {held ? <Words>{held}</Words> : null}
        </View>
        <View style={[styles.words, styles.buttons]}>
          <PillButton
            filled={!isFollowed}
            icon={isFollowed ? 'star' : 'star-outline'}
            title={t(isFollowed ? 'market.list.unfollow' : 'market.list.follow')}
            onPress={() => void (isFollowed ? unfollow(symbol) : follow({ symbol, name }))}
          />
          <PillButton icon="add" title={t('market.buy.add')} onPress={() => onBuy({ symbol, name })} />
        </View>
        <Range
          title={t('market.sheet.day')}
          low={detail?.dayLow}
          high={detail?.dayHigh}
          price={price}
          currency={currency}
        />
        <Range
          title={t('market.sheet.year')}
          low={detail?.week52Low}
          high={detail?.week52High}
          price={price}
          currency={currency}
        />
        <Facts
          items={[
            ...counted(t('market.sheet.volume'), known('volume')),
            ...counted(t('market.sheet.avgVolume'), known('avgVolume')),
          ]}
        />
        {isThinking ? (
          <View style={[styles.words, styles.price]}>
            <ActivityIndicator />
            <Words tone="secondary">{t('market.sheet.thinking', { name })}</Words>
          </View>
        ) : null}
        {analysis ? <Written analysis={analysis} /> : null}
        {news.length ? (
          <>
            <Heading>{t('market.sheet.news')}</Heading>
            <Panel plain>
              {news.map((item, at) => (
                <NewsRow key={item.url ?? at} {...item} />
              ))}
            </Panel>
          </>
        ) : null}
        <Words as="bodySmall" tone="secondary" style={styles.words}>
          {disclaimer ? pickText(disclaimer) : t('market.disclaimer')}
        </Words>
      </View>
    </BottomSheet>
  );
}

const styles = StyleSheet.create({
  /** Its children have a padding of their own, like that of the sheet. */
  page: { gap: spacing.lg, paddingBottom: spacing.lg, marginHorizontal: -spacing.cardPad },
  words: { paddingHorizontal: spacing.cardPad },
  price: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: spacing.md },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
  range: { gap: spacing.xs },
  track: { height: 4, borderRadius: radius.pill, marginVertical: spacing.xs },
  mark: { position: 'absolute', top: -4, width: 12, height: 12, marginLeft: -6, borderRadius: radius.pill },
  ends: { flexDirection: 'row', justifyContent: 'space-between' },
  points: { gap: spacing.xs },
});
