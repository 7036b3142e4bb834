import { StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import { isFlowEnabled } from '#/rules/money/budget/flows';
import { useApp } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { SwitchRow } from '#/ui/settings/SettingRow';
import { BottomSheet } from '#/ui/sheets/BottomSheet';
import { Words } from '#/ui/text/Words';

const SOURCES = ['payment', 'debt', 'goal', 'school', 'rides'] as const;

/** Which parts of the app book their own money into the budget. */
export function AutoEntriesSheet({ visible, onClose }: { visible: boolean; onClose: () => void }) {
  const { econFlows, setEconFlows } = useApp();
  return (
    <BottomSheet visible={visible} onClose={onClose} title={t('budget.auto.title')}>
      <Words tone="secondary">{t('budget.auto.note')}</Words>
      <View style={styles.rows}>
        {SOURCES.map((source) => (
          <SwitchRow
            key={source}
            title={t(`budget.auto.${source}`)}
            value={isFlowEnabled(econFlows, source)}
            onChange={(isOn) => setEconFlows((flows) => ({ ...flows, [source]: isOn }))}
          />
        ))}
      </View>
    </BottomSheet>
  );
}

const styles = StyleSheet.create({
  /** The sheet already has the padding that the rows bring with them. */
  rows: { marginHorizontal: -spacing.cardPad, marginTop: spacing.sm },
});
