import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { sum } from '#/core/stats';
import { t } from '#/i18n/t';
import type { LabelPart } from '#/rules/food/avoided';
import { fontFamilyForWeight } from '#/theme/fonts';
import { radius, spacing } from '#/theme/tokens';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { HillContext } from '#/ui/surfaces/hillContext';
import { Words } from '#/ui/text/Words';

/** The label looks like paper, in dark mode too. */
const PAPER = { ground: '#FFFDF7', text: '#12262B', quiet: '#41574F', bad: '#A3141F', rose: '#FFD3CE' };
const GOOD_COLOUR = '#0F6B3A';
/** The barcode is drawn higher than any label and cut off by its edge. */
const BARS = { width: 28, height: 600 };
/** A long list of ingredients is cut to this many lines; a tap shows all. */
const LINES = 3;
/** A list of this many characters always fits. */
const SHORT = 110;

/** Bars whose widths depend on the product's barcode, for decoration. Without a code, any digits will do. */
function barsOf(code: string | null): string {
  const digits = (code ?? '').replace(/\D/g, '') || '8410700021458';
  let [y, path] = [0, ''];
  for (let at = 0; y < BARS.height; at++) {
    const digit = Number(digits[at % digits.length]);
    const bar = 1.2 + (digit % 4) * 1.5;
    path += `M0 ${y}h${BARS.width}v${bar}h${-BARS.width}z`;
    y += bar + 1.4 + ((digit + at) % 3) * 1.2;
  }
  return path;
}

/** If the first ingredient to avoid is far down the list, the text starts shortly before it. */
function fromFirstHit(parts: readonly LabelPart[]): readonly LabelPart[] {
  const hit = parts.findIndex(({ isAvoided }) => isAvoided);
  return hit > 4 ? [{ text: '… ', isAvoided: false }, ...parts.slice(hit - 2)] : parts;
}

/**
 * The list of ingredients as printed on the package, with those that the user avoids marked in red. `isGood` shows it
 * in green: it is short and there is nothing to object to.
 */
export function Label({
  parts,
  code,
  isGood = false,
}: {
  parts: readonly LabelPart[];
  code: string | null;
  isGood?: boolean;
}) {
  const [isOpen, setOpen] = useState(false);
  const isLong = sum(parts.map(({ text }) => text.length)) > SHORT;
  const shown = isLong && !isOpen ? fromFirstHit(parts) : parts;
  const paper = (
    <View style={styles.paper}>
      <View style={styles.words}>
        <Words as="eyebrow" color={PAPER.quiet}>
          {t('food.scanner.label.ingredients')}
        </Words>
        <Words
          as="bodyLarge"
          color={PAPER.text}
          lines={isLong && !isOpen ? LINES : undefined}
          style={styles.print}
        >
          {shown.map(({ text, isAvoided }, at) => (
            <Text key={at} style={isAvoided ? styles.bad : isGood && text.trim().length > 2 && styles.good}>
              {text}
            </Text>
          ))}
        </Words>
      </View>
      <View style={styles.bars}>
        <Svg width={BARS.width} height={BARS.height} aria-hidden>
          <Path d={barsOf(code)} fill={PAPER.text} />
        </Svg>
      </View>
    </View>
  );
  return (
    <HillContext.Provider value={false}>
      {isLong ? (
        <ScalePressable
          accessibilityLabel={t(isOpen ? 'food.scanner.label.less' : 'food.scanner.label.more')}
          aria-expanded={isOpen}
          onPress={() => setOpen(!isOpen)}
        >
          {paper}
        </ScalePressable>
      ) : (
        paper
      )}
    </HillContext.Provider>
  );
}

const styles = StyleSheet.create({
  paper: {
    marginHorizontal: -spacing.cardPad,
    paddingLeft: spacing.cardPad,
    paddingRight: spacing.cardPad + BARS.width + spacing.sm,
    borderRadius: radius.xl,
    backgroundColor: PAPER.ground,
    overflow: 'hidden',
  },
  words: { paddingVertical: 14, gap: spacing.xs },
  bars: { position: 'absolute', top: 0, right: spacing.cardPad },
  bad: { color: PAPER.bad, backgroundColor: PAPER.rose, fontFamily: fontFamilyForWeight(700) },
  print: { fontSize: 15 },
  good: { color: GOOD_COLOUR, fontFamily: fontFamilyForWeight(700) },
});
