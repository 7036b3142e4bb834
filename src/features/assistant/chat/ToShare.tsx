import { StyleSheet, View } from 'react-native';
import { noteFailure } from '#/core/failure';
import { t } from '#/i18n/t';
import { shoppingGroup, toOthers } from '#/services/community/shoppingGroup';
import { useApp } from '#/state/app';
import { useStored } from '#/storage/stored';
import { spacing } from '#/theme/tokens';
import { PillButton } from '#/ui/buttons/PillButton';

/**
 * The assistant writes on the user's own shopping list. While they share another one, this passes the new lines on to it;
 * it disappears once they are gone from their own.
 */
export function ToShare({ lines }: { lines: readonly string[] }) {
  const { shopping } = useApp();
  const isShared = useStored(shoppingGroup) !== null;
  const { handOver } = toOthers;
  const isOpen = shopping.some(({ id, done }) => !done && lines.includes(id));
  if (!isShared || !isOpen || !handOver) return null;
  return (
    <View style={styles.row}>
      <PillButton
        icon="people-outline"
        title={t('transfer.share')}
        onPress={() => void handOver(lines).catch(noteFailure)}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', paddingHorizontal: spacing.cardPad },
});
