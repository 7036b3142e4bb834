/*
 * Shows ingredients on a paper label with a decorative barcode at the right. Each part of the text
 * comes with a finding, and MARKS turns the finding into a text style. All parts stay in one
 * paragraph, so the text wraps as on a package. The bars are calculated once when the module loads
 * and are stretched to the height of the paper.
 */
import { StyleSheet, Text, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { t } from '#/i18n/t';
import type { FoodPart } from '#/rules/pets/petFood';
import { fontFamilyForWeight } from '#/theme/fonts';
import { radius, spacing } from '#/theme/tokens';
import { Words } from '#/ui/text/Words';

// The label looks like paper, in dark mode too.
const PAPER = '#FFFEF9';
const INK = '#12262B';
const SOFT = '#44565C';

const BAD = { color: '#A3121C', backgroundColor: '#FFD0CC', fontFamily: fontFamilyForWeight(800) };
const MIND = { color: '#7A4300', backgroundColor: '#FFE7B8', fontFamily: fontFamilyForWeight(700) };
const STRANGE = {
  color: SOFT,
  textDecorationLine: 'underline' as const,
  textDecorationStyle: 'dotted' as const,
};

/**
 * Toxic foods and allergens look the same, and so do unclear and caution. A finding without an
 * entry is printed as plain text.
 */
const MARKS: Partial<Record<FoodPart['finding'], object>> = {
  toxic: BAD,
  allergen: BAD,
  unclear: MIND,
  caution: MIND,
  unknown: STRANGE,
};

/**
 * The thickness of each bar from top to bottom. The pattern is only decoration, so it can be
 * changed freely as long as it isn't empty.
 */
const BARS = [3, 1, 2, 5, 1, 3, 2, 1, 4, 2, 1, 3, 1, 2, 4, 1, 2, 3, 1, 5, 2, 1, 3, 2];
const STRIPES = BARS.map((bar, at) => {
  // A stroke is centred on its line, so this is the middle of the bar: all earlier bars with a gap
  // of 2 after each, plus half of its own thickness. The first three are at 1.5, 5.5 and 9.
  const y = BARS.slice(0, at).reduce((sum, before) => sum + before + 2, 0) + bar / 2;
  return { y, bar };
});
/**
 * The last bar is centred at 100, so the height is 104, which leaves 3 below its lower edge.
 */
const BARCODE_HEIGHT = STRIPES.at(-1)!.y + 4;

/** Separates the spaces at the beginning and the end of a text, which aren't highlighted. */
const trimmed = (text: string): [string, string, string] => {
  const words = text.trim();
  // For " sugar " the result is " ", "sugar" and " ". If there are only spaces, `words` is empty,
  // the index is 0 and all spaces go to the third piece. Joined together, the pieces always give
  // the original text.
  const start = text.indexOf(words);
  return [text.slice(0, start), words, text.slice(start + words.length)];
};

/** The ingredients as printed on the package, with the important ones highlighted. */
export function LabelPaper({ parts }: { parts: readonly FoodPart[] }) {
  return (
    <View style={styles.paper}>
      <View style={styles.words}>
        <Words as="eyebrow" color={SOFT}>
          {t('petFood.label.ingredients')}
        </Words>
        <Words as="bodyLarge" color={INK} style={styles.text}>
          {parts.map(({ text, finding }, at) => {
            const [before, words, after] = trimmed(text);
            // Plain parts are returned as strings and keep their spaces. The index serves as the
            // key of the others, because the same ingredient text can occur twice.
            return MARKS[finding] ? (
              <Text key={at}>
                {before}
                <Text style={MARKS[finding]}>{words}</Text>
                {after}
              </Text>
            ) : (
              text
            );
          })}
        </Words>
      </View>
      <Svg
        width={28}
        height="100%"
        viewBox={`0 0 28 ${BARCODE_HEIGHT}`}
        preserveAspectRatio="none"
        style={styles.bars}
        aria-hidden
      >
        {STRIPES.map(({ y, bar }) => (
          <Path key={y} d={`M0 ${y}H28`} stroke={INK} strokeWidth={bar} />
        ))}
      </Svg>
    </View>
  );
}

/**
 * The bars are positioned absolutely and take no space in the row, so `paddingRight` has to keep
 * the words away from them.
 */
const styles = StyleSheet.create({
  paper: {
    flexDirection: 'row',
    gap: 14,
    marginHorizontal: -spacing.cardPad,
    padding: spacing.cardPad,
    paddingRight: 58,
    borderRadius: radius.xl,
    backgroundColor: PAPER,
    overflow: 'hidden',
  },
  words: { flex: 1, gap: 6 },
  text: { lineHeight: 26 },
  bars: { position: 'absolute', top: 0, bottom: 0, right: spacing.cardPad },
});
