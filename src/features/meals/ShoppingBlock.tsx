import { StyleSheet, View } from 'react-native';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { homeSectionById } from '#/rules/home/sections';
import { routeVisible } from '#/services/modules';
import { open } from '#/services/navigation';
import { useApp } from '#/state/app';
import { SECTION_ACCENTS } from '#/theme/accents';
import { spacing } from '#/theme/tokens';
import { Panel } from '#/ui/surfaces/Panel';
import { Heading } from '#/ui/text/Heading';
import { NextToBuy } from './NextToBuy';

const SHOWN = 3;

/** The next products to buy, on the home. */
export function ShoppingBlock() {
  const pending = useApp().shopping.filter(({ done }) => !done);
  if (!pending.length || !routeVisible('Shopping')) return null;
  return (
    <>
      <Heading
        right={pending.length > SHOWN ? t('shopping.seeAll', { count: pending.length }) : t('shopping.see')}
        onPress={() => open('Shopping')}
      >
        {pickText(homeSectionById('shopping')!)}
      </Heading>
      <Panel>
        <View style={styles.list}>
          <NextToBuy items={pending.slice(0, SHOWN)} color={SECTION_ACCENTS.miplan.light} />
        </View>
      </Panel>
    </>
  );
}

const styles = StyleSheet.create({
  list: { gap: spacing.xs, paddingHorizontal: spacing.cardPad, paddingVertical: spacing.md },
});
