import { StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import { useApp } from '#/state/app';
import { SECTION_ACCENTS } from '#/theme/accents';
import { spacing } from '#/theme/tokens';
import { Words } from '#/ui/text/Words';
import { WidgetShell } from '#/ui/widgets/WidgetShell';
import { NextToBuy } from './NextToBuy';
import { ShoppingScreen } from './ShoppingScreen';

const COLOR = SECTION_ACCENTS.miplan.light;
const SHOWN = 4;

/** The next products to buy; a tap marks one as bought. */
export function ShoppingWidget() {
  const { shopping } = useApp();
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
          <NextToBuy items={pending.slice(0, SHOWN)} color={COLOR} />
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
});
