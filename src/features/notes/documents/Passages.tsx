import { StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import { highlightTerms, type PassageHit } from '#/rules/notes/passages';
import { navigate } from '#/services/navigation';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { Panel } from '#/ui/surfaces/Panel';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';

function Passage({ hit }: { hit: PassageHit }) {
  const { isDark } = useColors();
  const { ink } = useAccentColours();
  const name = hit.title || hit.fileName || t('documents.untitled');
  return (
    <ScalePressable
      accessibilityLabel={`${hit.text} ${name}`}
      scaleTo={0.98}
      onPress={() => navigate('Document', { id: hit.docId })}
      style={styles.passage}
    >
      <Words>
        {highlightTerms(hit.text, hit.matched).map((segment, at) =>
          segment.hit ? (
            <Words
              key={at}
              as="h4"
              style={[styles.found, { backgroundColor: isDark ? '#5A4517' : '#FFE6B3' }]}
            >
              {segment.text}
            </Words>
          ) : (
            segment.text
          ),
        )}
      </Words>
      <View style={styles.from}>
        <Icon name={hit.kind === 'url' ? 'link' : 'document-text'} size={14} color={ink} />
        <Words as="caption" color={ink} lines={1} style={styles.name}>
          {name}
          {hit.section ? (
            <Words as="caption" tone="secondary">
              {` · ${hit.section}`}
            </Words>
          ) : null}
        </Words>
      </View>
    </ScalePressable>
  );
}

/** The search results, each with its document. */
export const Passages = ({ hits }: { hits: readonly PassageHit[] }) =>
  hits.length ? (
    <Panel plain>
      {hits.map((hit, at) => (
        <Passage key={at} hit={hit} />
      ))}
    </Panel>
  ) : null;

const styles = StyleSheet.create({
  passage: { paddingHorizontal: spacing.cardPad, paddingVertical: 13, gap: 5 },
  found: { fontSize: 14 },
  from: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  name: { flex: 1 },
});
