import { StyleSheet, View } from 'react-native';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { Strong, Words } from '#/ui/text/Words';

/** The beginning of a sentence up to the first full stop or comma, if it is short. It is emphasised. */
function leadOf(text: string): string {
  const lead = /^[^.,:;]{4,40}[.,:;](?=\s)/.exec(text)?.[0] ?? '';
  return lead.split(' ').length > 1 ? lead : '';
}

/** A list of sentences without a card. */
export function Points({ items }: { items: readonly string[] }) {
  const { accent } = useAccentColours();
  return (
    <View style={styles.points}>
      {items.map((text, at) => {
        const lead = leadOf(text);
        return (
          <View key={at} style={styles.point}>
            <View style={[styles.dot, { backgroundColor: accent }]} />
            <Words style={styles.words}>
              {lead ? <Strong>{lead}</Strong> : null}
              {text.slice(lead.length)}
            </Words>
          </View>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  points: { gap: 10 },
  point: { flexDirection: 'row', gap: spacing.md, paddingHorizontal: spacing.cardPad },
  dot: { width: 6, height: 6, borderRadius: 3, marginTop: 8 },
  words: { flex: 1 },
});
