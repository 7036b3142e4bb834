/*
 * Draws a panel in two parts for a food that wasn't found. The upper part says what is missing and
 * has the main button for adding the food by hand; the lower one lists other ways to search, which
 * the caller supplies. It holds no state and makes no decision about which ways apply, so the
 * barcode, name and photo screens can each pass their own list.
 */
import { StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { Actions } from '#/ui/surfaces/Letter';
import { Inset, Panel } from '#/ui/surfaces/Panel';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';

/**
 * The title is also the React key of the button, so two ways in the same list must not share a
 * title.
 */
export type Way = { title: string; icon: string; onPress: () => void };

/** Shown if a food wasn't found: the user can add it, or search in another way. */
export function NotFound({
  title,
  what,
  onAddCustom,
  ways,
}: {
  title: string;
  /**
   * The code or text that was looked up. It is left out after a photo, and an empty string hides
   * the line just as undefined does.
   */
  what?: string;
  onAddCustom: () => void;
  /**
   * Buttons appear in the order of this list.
   */
  ways: readonly Way[];
}) {
  const { accent } = useAccentColours();
  return (
    <Panel>
      <Inset style={styles.card}>
        <View style={styles.head}>
          <Icon name="help-circle-outline" size={26} color={accent} />
          <View style={styles.words}>
            <Words as="h3" aria-live="polite">
              {title}
            </Words>
            {what ? (
              <Words as="bodySmall" tone="secondary">
                {what}
              </Words>
            ) : null}
          </View>
        </View>
        <Words tone="secondary">{t('food.scanner.addCustom.notInDatabases')}</Words>
        <PrimaryButton title={t('food.scanner.addCustom.cta')} leadingIcon="add" onPress={onAddCustom} />
      </Inset>
      <Inset>
        <Words as="bodySmall" tone="secondary">
          {t('food.scanner.notFound.tryAnother')}
        </Words>
        <Actions>
          {ways.map(({ title: way, icon, onPress }) => (
            <PrimaryButton
              key={way}
              title={way}
              leadingIcon={icon}
              variant="outline"
              size="sm"
              onPress={onPress}
            />
          ))}
        </Actions>
      </Inset>
    </Panel>
  );
}

const styles = StyleSheet.create({
  card: { gap: spacing.md },
  head: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  words: { flex: 1 },
});
