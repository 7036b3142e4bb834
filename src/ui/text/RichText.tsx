import { memo, useMemo } from 'react';
import { Platform, StyleSheet, Text, type TextStyle, View } from 'react-native';
import { type MarkdownBlock, parseBlocks, parseInline } from '#/core/markup';
import { fontFamilyForWeight } from '#/theme/fonts';
import { spacing, type Typography } from '#/theme/tokens';
import { useTheme } from '#/ui/theme';
import { Words } from './Words';

const HEADINGS = [1.22, 1.12, 1.05];
const MONO = Platform.select({ android: 'monospace', default: 'ui-monospace, monospace' });

type Look = { as: keyof Typography; accent?: string; tone?: 'secondary'; done: boolean };

/** A line with its emphasised parts. */
function Line({ text, look, style }: { text: string; look: Look; style?: TextStyle }) {
  const { as, accent, tone, done } = look;
  const marks: Record<'b' | 'i' | 'c', TextStyle> = {
    b: { fontFamily: fontFamilyForWeight(800) },
    i: { fontStyle: 'italic' },
    c: { fontFamily: MONO },
  };
  return (
    <Words
      as={as}
      tone={tone}
      color={style ? accent : undefined}
      style={[styles.line, done && styles.done, style]}
    >
      {parseInline(text).map(({ k, v }, at) =>
        k === 't' ? (
          v
        ) : (
          <Text key={at} style={marks[k]}>
            {v}
          </Text>
        ),
      )}
    </Words>
  );
}

function Block({ block, look }: { block: MarkdownBlock; look: Look }) {
  const { typography } = useTheme();
  switch (block.type) {
    case 'space':
      return <View style={styles.space} />;
    case 'bullet':
    case 'num':
      return (
        <View style={styles.item}>
          <Words as={look.as} color={look.accent}>
            {block.type === 'num' ? `${block.num}.` : '•'}
          </Words>
          <Line text={block.text} look={look} />
        </View>
      );
    case 'h': {
      const size = Math.round((typography[look.as].fontSize ?? 14) * (HEADINGS[block.level - 1] ?? 1.05));
      const style = {
        fontSize: size,
        lineHeight: Math.round(size * 1.35),
        fontFamily: fontFamilyForWeight(800),
      };
      return <Line text={block.text} look={look} style={style} />;
    }
    default:
      return <Line text={block.text} look={look} />;
  }
}

/** Text by the AI with headings, lists and bold words. */
export const RichText = memo(function RichText({
  text,
  as = 'body',
  accent,
  tone,
  done = false,
}: {
  text: string;
  as?: keyof Typography;
  /** The colour of headings and list marks. */
  accent?: string;
  tone?: 'secondary';
  /** Draws the text crossed out. */
  done?: boolean;
}) {
  const blocks = useMemo(() => parseBlocks(text), [text]);
  return (
    <View style={styles.text}>
      {blocks.map((block, at) => (
        <Block key={at} block={block} look={{ as, accent, tone, done }} />
      ))}
    </View>
  );
});

const styles = StyleSheet.create({
  text: { gap: spacing.sm, flexShrink: 1 },
  line: { flexShrink: 1 },
  done: { textDecorationLine: 'line-through' },
  item: { flexDirection: 'row', gap: spacing.sm },
  space: { height: 4 },
});
