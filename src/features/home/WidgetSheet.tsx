import { ScrollView, StyleSheet } from 'react-native';
import { WIDGET_CATALOG, type WidgetKey } from '#/data/home/catalog';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import type { Board } from '#/rules/home/board';
import { shouldBlockRoute } from '#/services/modules';
import { spacing } from '#/theme/tokens';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { MultiOption } from '#/ui/choices/choices';
import { BottomSheet } from '#/ui/sheets/BottomSheet';
import { Words } from '#/ui/text/Words';

/** Adds and removes widgets. Each tap is saved at once. */
export function WidgetSheet({
  visible,
  onClose,
  board,
  onToggle,
}: {
  visible: boolean;
  onClose: () => void;
  board: Board;
  onToggle: (key: WidgetKey) => void;
}) {
  return (
    <BottomSheet visible={visible} onClose={onClose} title={t('home.space.widgets')} scroll={false}>
      <Words tone="secondary">{t('home.space.choose')}</Words>
      <ScrollView style={styles.list} contentContainerStyle={styles.rows}>
        {WIDGET_CATALOG.filter((widget) => !shouldBlockRoute(widget.route)).map((widget) => (
          <MultiOption
            key={widget.key}
            icon={widget.icon}
            label={pickText(widget)}
            accent={widget.color}
            selected={board.includes(widget.key)}
            onPress={() => onToggle(widget.key)}
          />
        ))}
      </ScrollView>
      <PrimaryButton size="lg" title={t('common.done')} onPress={onClose} />
    </BottomSheet>
  );
}

const styles = StyleSheet.create({
  list: { flexShrink: 1, maxHeight: 380, marginVertical: spacing.md },
  rows: { gap: spacing.sm },
});
