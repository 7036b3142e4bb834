import { Image, ScrollView, StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import { offerUndo } from '#/state/undo';
import { radius, spacing } from '#/theme/tokens';
import { AIButton } from '#/ui/buttons/AIButton';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { photograph } from '#/ui/camera/photograph';
import { useOnce } from '#/ui/secondTap';
import { Inset, Panel } from '#/ui/surfaces/Panel';
import { Words } from '#/ui/text/Words';
import { addPage, readPages, removePage, usePages, useReading } from './reading';

export async function photographPage(): Promise<void> {
  const photo = await photograph({
    title: t('documents.pages.add'),
    message: t('documents.pages.hint'),
    icon: 'document-outline',
  });
  if (photo) addPage(photo);
}

/** The photographed pages in their order, before they are read. */
export function Pages() {
  const pages = usePages();
  const isBusy = useReading() !== null;
  // The next page moves under the finger, and its button has the same name.
  const { once } = useOnce();
  if (!pages.length) return null;
  return (
    <Panel>
      <Inset style={styles.card}>
        <Words as="h4">{t('documents.pages.title')}</Words>
        <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.strip}>
          {pages.map((page, at) => (
            <View key={page.uri + at}>
              <Image
                source={{ uri: `data:image/jpeg;base64,${page.base64}` }}
                accessibilityLabel={t('documents.pages.page', { number: at + 1 })}
                style={styles.page}
              />
              <Words as="caption" center>
                {at + 1}
              </Words>
              {isBusy ? null : (
                <RoundButton
                  icon="close"
                  size={16}
                  label={t('documents.pages.remove', { number: at + 1 })}
                  onPress={() =>
                    once(() => offerUndo(t('documents.pages.removed', { number: at + 1 }), removePage(page)))
                  }
                  style={styles.remove}
                />
              )}
            </View>
          ))}
          <RoundButton
            icon="add"
            label={t('documents.pages.add')}
            disabled={isBusy}
            onPress={() => void photographPage()}
            style={styles.add}
          />
        </ScrollView>
        <AIButton
          fullWidth
          loading={isBusy}
          title={t('documents.summariseCount', { count: pages.length })}
          accessibilityLabel={t('documents.summarisePages')}
          onPress={() => void readPages()}
        />
      </Inset>
    </Panel>
  );
}

const styles = StyleSheet.create({
  card: { gap: spacing.md },
  strip: { gap: spacing.md, alignItems: 'flex-start' },
  page: { width: 84, height: 112, borderRadius: radius.sm },
  remove: { position: 'absolute', top: 4, right: 4, width: 28, height: 28 },
  add: { marginTop: 36 },
});
