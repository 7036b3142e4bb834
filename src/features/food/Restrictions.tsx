import { StyleSheet, View } from 'react-native';
import { isEN } from '#/i18n/language';
import { t } from '#/i18n/t';
import { userFoodRestrictions } from '#/rules/food/diet';
import { foodMatchText, restrictionHits, restrictionLabel } from '#/rules/food/restrictions';
import { spacing } from '#/theme/tokens';
import { Inset, Panel } from '#/ui/surfaces/Panel';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';

/** What this person must not eat stands first, on paper of its own. */
export function Restrictions({ food, profile }: { food: unknown; profile: unknown }) {
  const { dangerInk } = useColors();
  const hits = restrictionHits(userFoodRestrictions(profile), foodMatchText(food));
  if (!hits.length) return null;
  const labels = hits.map((hit) => restrictionLabel(hit, isEN() ? 'en' : 'es')).join(', ');
  return (
    <Panel>
      <Inset style={styles.warning}>
        <View style={styles.line} accessible role="alert">
          <Icon name="alert-circle" size={22} color={dangerInk} />
          <Words as="h4" tone="danger" style={styles.words}>
            {t('foodScanner.result.contains', { labels })}
          </Words>
        </View>
      </Inset>
    </Panel>
  );
}

const styles = StyleSheet.create({
  warning: { paddingVertical: spacing.md },
  line: { flexDirection: 'row', alignItems: 'center', gap: 14 },
  words: { flex: 1 },
});
