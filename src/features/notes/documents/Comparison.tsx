import { StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import type { DocumentComparison } from '#/services/ai/vision/compare';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { InColumn } from '#/ui/screen/Screen';
import { Inset, Panel } from '#/ui/surfaces/Panel';
import { Heading } from '#/ui/text/Heading';
import { Remark } from '#/ui/text/Remark';
import { Words } from '#/ui/text/Words';
import { Points } from '../Points';

/** A comparison of two to five documents: what they have in common, how they differ, and which one is recommended. */
export function Comparison({ result, names }: { result: DocumentComparison; names: readonly string[] }) {
  const { ink } = useAccentColours();
  const { headline, common, differences, recommendation } = result;
  return (
    <View style={styles.result}>
      {headline ? <Remark>{headline}</Remark> : null}
      <InColumn>
        {names.map((name, at) => (
          <Words key={at} as="bodySmall" tone="secondary">
            <Words as="bodySmall" color={ink}>{`Doc ${at + 1}`}</Words>
            {`  ${name}`}
          </Words>
        ))}
      </InColumn>
      {common.length ? (
        <>
          <Heading>{t('documents.common')}</Heading>
          <Points items={common} />
        </>
      ) : null}
      {differences.length ? (
        <>
          <Heading>{t('documents.differences')}</Heading>
          <Panel plain>
            {differences.map(({ topic, byDoc }) => (
              <Inset key={topic} style={styles.difference}>
                <Words as="h4">{topic}</Words>
                {byDoc.map((text, at) => (
                  <View key={at} style={styles.line}>
                    <Words as="caption" color={ink} style={styles.tag}>{`Doc ${at + 1}`}</Words>
                    <Words style={styles.words}>{text}</Words>
                  </View>
                ))}
              </Inset>
            ))}
          </Panel>
        </>
      ) : null}
      {recommendation ? (
        <>
          <Heading>{t('documents.advice')}</Heading>
          <InColumn>
            <Words>{recommendation}</Words>
          </InColumn>
        </>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  result: { gap: spacing.md },
  difference: { gap: spacing.sm },
  line: { flexDirection: 'row', gap: spacing.md },
  tag: { width: 40, lineHeight: 22 },
  words: { flex: 1 },
});
