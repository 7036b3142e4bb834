/*
 * Values the holdings once as they stand and, while a percentage is picked, a second time with
 * that change applied. The first result supplies what is fact: the amount paid, the notes and the
 * time of the prices. The second feeds the large number and the drawing. The picked percentage is
 * the only state here. The first total is the headline, and those in other currencies appear only
 * in a note; without a total, an invitation to add a purchase replaces everything else.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { dayKey } from '#/core/days';
import { listed } from '#/i18n/listed';
import { t } from '#/i18n/t';
import { fmtTime, shortDay } from '#/i18n/time';
import { isClosingPrice, isOutdated, priceTime } from '#/rules/money/market/hours';
import { computePortfolio, type Stake, type Total } from '#/rules/money/market/portfolio';
import type { Holding, KeptQuote, Quotes } from '#/rules/money/market/record';
import { spacing } from '#/theme/tokens';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { ChoicePill } from '#/ui/choices/PillChoice';
import { Hill } from '#/ui/surfaces/Hill';
import { BigMoney } from '#/ui/text/BigMoney';
import { Words } from '#/ui/text/Words';
import { Sea } from './Sea';
import { moneyIn, percentText, priceText } from './words';

/**
 * 0 can't be a choice here, because the card's state uses it for "nothing picked".
 */
const MOVES = [-10, -5, 5, 10];

/** The time of the prices, because they are always some minutes old. */
function timeWords(quotes: readonly KeptQuote[], now: Date): string {
  // Without a start value, reduce throws on an empty list, so there must be at least one quote.
  // The caller asks only when the main total has a value. The quote with the smallest `at` speaks
  // for the whole list.
  const oldest = quotes.reduce((a, b) => (b.at < a.at ? b : a));
  // An outdated closing price falls through, so that its time is given, and its day too if that
  // isn't today.
  if (isClosingPrice(oldest) && !isOutdated(oldest, now)) return t('market.hill.closed');
  const moment = new Date(priceTime(oldest));
  const time = fmtTime(moment);
  return dayKey(moment) === dayKey(now)
    ? t('market.hill.at', { time })
    : t('market.hill.earlier', { time, day: shortDay(moment) });
}

/**
 * 0 would read as a rise, but the caller gets here only with a picked change.
 */
const moveWords = (move: number) =>
  t(move < 0 ? 'market.hill.ifDown' : 'market.hill.ifUp', { pct: percentText(move, 0) });

/** Notes below the total: missing prices, and totals in other currencies. */
function notesOn({ value, missing }: Total, others: readonly Total[]): string[] {
  // An entry that doesn't apply is an empty string, which the filter drops. The first two exclude
  // each other: if nothing has a price, naming single stocks adds nothing.
  return [
    value === null ? t('market.hill.unpriced') : '',
    value !== null && missing.length ? t('market.hill.missing', { names: listed(missing) }) : '',
    others.length
      ? t('market.hill.also', {
          amounts: listed(
            others.map(({ value, cost, currency }) =>
              value === null
                ? t('market.hill.paid', { amount: priceText(cost, currency) })
                : priceText(value, currency),
            ),
          ),
        })
      : '',
  ].filter(Boolean);
}

/** The value of the user's stocks compared with what they have paid, and the effect of a change of the market. */
export function MarketHill({
  holdings,
  quotes,
  now,
  onOpen,
  onAdd,
}: {
  holdings: readonly Holding[];
  quotes: Quotes;
  /**
   * Affects only the words about the age of the prices, not the amounts.
   */
  now: Date;
  onOpen: (stake: Stake) => void;
  onAdd: () => void;
}) {
  // Stays set if the prices go missing, but has no effect until the main total has a value again.
  const [move, setMove] = useState(0);
  const today = computePortfolio(holdings, quotes);
  const [main, ...others] = today.totals;
  if (!main) {
    return (
      <Hill embedded>
        <Words as="displayMedium" role="heading" aria-level={3}>
          {t('market.hill.none')}
        </Words>
        <Words>{t('market.hill.noneWhy')}</Words>
        <Sea portfolio={today} />
        <View style={styles.water}>
          <PrimaryButton tone="white" leadingIcon="add" title={t('market.buy.add')} onPress={onAdd} />
        </View>
      </Hill>
    );
  }
  const isPriced = main.value !== null;
  // Must be the same object as `today` when nothing is tried, because the texts below compare the
  // two by identity. A copy would make them speak of a change that nobody picked.
  const tried = move && isPriced ? computePortfolio(holdings, quotes, move) : today;
  const value = tried.totals[0]?.value ?? main.cost;
  // If the value goes from 1,000 to 950, this is −50, and the card says "less" with 50. The words
  // carry the direction, so the sign is dropped there.
  const change = value - (main.value ?? value);
  // Only quotes behind a known value count, so a stock without one can't influence the time shown.
  const used = today.stakes.flatMap((stake) =>
    stake.value !== null && quotes[stake.symbol] ? [quotes[stake.symbol]!] : [],
  );
  const write = (amount: number) => priceText(Math.round(amount), main.currency);
  return (
    <Hill embedded>
      <View>
        <Words as="h4" role="heading" aria-level={3}>
          {!isPriced ? t('market.hill.cost') : tried === today ? timeWords(used, now) : moveWords(move)}
        </Words>
        <View style={styles.sum}>
          <BigMoney amount={Math.round(value)} currency={moneyIn(main.currency)} size="numericHuge" />
          {isPriced ? (
            <Words as="bodyLarge" tone="secondary">
              {tried === today
                ? t('market.hill.paid', { amount: write(main.paid) })
                : t(change < 0 ? 'market.hill.less' : 'market.hill.more', {
                    amount: write(Math.abs(change)),
                  })}
            </Words>
          ) : null}
        </View>
        {notesOn(main, others).map((note) => (
          <Words key={note} as="bodySmall" tone="secondary">
            {note}
          </Words>
        ))}
      </View>
      <Sea portfolio={tried} onOpen={onOpen} />
      {isPriced ? (
        <>
          <Words as="caption" tone="secondary" style={styles.water}>
            {t(
              move === 0 ? 'market.hill.water' : move < 0 ? 'market.hill.wouldLose' : 'market.hill.wouldGain',
            )}
          </Words>
          <View role="group" aria-label={t('market.hill.try')} style={styles.moves}>
            {MOVES.map((one) => (
              <ChoicePill
                key={one}
                label={`${one < 0 ? '−' : '+'}${percentText(one, 0)}`}
                role="button"
                chosen={one === move}
                onPress={() => setMove(one === move ? 0 : one)}
                style={styles.move}
              />
            ))}
          </View>
        </>
      ) : null}
    </Hill>
  );
}

const styles = StyleSheet.create({
  sum: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: spacing.sm },
  /** Overlaps the lower part of the sea. */
  water: { marginTop: -spacing.xxl },
  moves: { flexDirection: 'row', gap: 6 },
  move: { flex: 1, paddingHorizontal: 2 },
});
