import { StyleSheet, View } from 'react-native';
import { textList } from '#/core/read';
import { t } from '#/i18n/t';
import { piecesOf, pointsOf } from '#/rules/money/advice/points';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { Icon } from '#/ui/text/Icon';
import { Strong, Words } from '#/ui/text/Words';

function WithBoldParts({ text, as }: { text: string; as: 'h3' | 'body' }) {
  return (
    <Words as={as} style={styles.words}>
      {piecesOf(text).map((piece, at) =>
        piece.strong ? <Strong key={at}>{piece.text}</Strong> : piece.text,
      )}
    </Words>
  );
}

/** Advice written by the AI, divided into its conclusion, the findings and the recommendations. */
export function EconomistRead({
  text = '',
  lines,
  headline,
  observations,
  recommendations,
}: {
  text?: string;
  lines?: readonly string[];
  headline?: string;
  observations?: readonly string[];
  recommendations?: readonly string[];
}) {
  const { accent, ink } = useAccentColours();
  const given = { seen: textList(observations), todo: textList(recommendations) };
  const hasParts = Boolean(headline) || given.seen.length > 0 || given.todo.length > 0;
  const paragraphs = textList(lines);
  const [first, ...others] = paragraphs.length ? [undefined, ...paragraphs] : pointsOf(text);
  const title = hasParts ? headline?.trim() : first;
  const seen = hasParts ? given.seen : others.filter((point) => point !== undefined);
  if (!title && !seen.length && !given.todo.length) return null;
  return (
    <View style={styles.read}>
      {title ? <WithBoldParts as="h3" text={title} /> : null}
      {seen.map((point) => (
        <View key={point} style={styles.point}>
          <View style={[styles.dot, { backgroundColor: accent }]} />
          <WithBoldParts as="body" text={point} />
        </View>
      ))}
      {given.todo.length ? (
        <Words as="eyebrow" color={ink}>
          {t('budget.analysis.todo')}
        </Words>
      ) : null}
      {given.todo.map((point) => (
        <View key={point} style={styles.point}>
          <Icon name="arrow-forward" size={16} color={ink} />
          <WithBoldParts as="body" text={point} />
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  read: { gap: spacing.sm, paddingHorizontal: spacing.cardPad },
  point: { flexDirection: 'row', alignItems: 'baseline', gap: spacing.sm },
  dot: { width: 7, height: 7, borderRadius: 4 },
  words: { flex: 1 },
});
