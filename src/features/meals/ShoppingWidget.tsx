import { StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import { shoppingAmount } from '#/rules/meals/pantryWords';
import { toggleBought } from '#/state/actions/shopping';
import { useApp } from '#/state/app';
import { running } from '#/state/running';
import { SECTION_ACCENTS } from '#/theme/accents';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { Tick } from '#/ui/choices/Tick';
import { Words } from '#/ui/text/Words';
import { WidgetShell } from '#/ui/widgets/WidgetShell';
import { ShoppingScreen } from './ShoppingScreen';

const COLOR = SECTION_ACCENTS.miplan.light;
const SHOWN = 4;

/** The next products to buy; a tap marks one as bought. */
export function ShoppingWidget() {
  const { shopping } = useApp();
  const { ink } = useAccentColours(COLOR);
  const pending = shopping.filter(({ done }) => !done);
  const inCart = shopping.length - pending.length;
  const more = pending.length - SHOWN;
  const tally =
    more > 0
      ? t('shopping.widget.more', { rest: more, inCart })
      : t('shopping.widget.tally', { pending: pending.length, inCart });
  return (
    <WidgetShell
      iconName="cart"
      color={COLOR}
      title={t('shopping.title')}
      renderExpanded={<ShoppingScreen embedded route={{ params: { accent: COLOR } }} />}
    >
      {shopping.length ? (
        <View style={styles.list}>
          {pending.slice(0, SHOWN).map((item) => (
            <View key={item.id} style={styles.row}>
              <Tick
                done={false}
                size={28}
                label={item.name}
                onPress={() => toggleBought(running.state, item.id)}
              />
              <Words as="h4" lines={1} style={styles.name}>
                {item.name}
              </Words>
              <Words as="bodySmall" color={ink}>
                {shoppingAmount(item)}
              </Words>
            </View>
          ))}
          <Words as="bodySmall" tone="secondary">
            {tally}
          </Words>
        </View>
      ) : (
        <Words as="bodySmall" tone="secondary" lines={2}>
          {t('shopping.widget.empty')}
        </Words>
      )}
    </WidgetShell>
  );
}

const styles = StyleSheet.create({
  list: { gap: spacing.sm },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm, minHeight: 32 },
  name: { flex: 1 },
});
