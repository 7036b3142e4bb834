import { StyleSheet, View } from 'react-native';
import type { WidgetCatalogEntry, WidgetKey } from '#/data/home/catalog';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { radius, spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { DraggableList } from '#/ui/choices/DraggableList';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';

/** The chosen widgets as a list whose rows can be dragged. */
export function WidgetOrder({
  widgets,
  onReorder,
  onRemove,
}: {
  widgets: readonly WidgetCatalogEntry[];
  onReorder: (order: WidgetKey[]) => void;
  onRemove: (key: WidgetKey) => void;
}) {
  return (
    <DraggableList
      editing
      data={widgets}
      keyExtractor={({ key }) => key}
      itemHeight={56}
      gap={spacing.sm}
      labelOf={pickText}
      onReorder={(order) => onReorder(order.map(({ key }) => key))}
      renderItem={(widget, _, isActive) => (
        <Row widget={widget} isActive={isActive} onRemove={() => onRemove(widget.key)} />
      )}
    />
  );
}

function Row({
  widget,
  isActive,
  onRemove,
}: {
  widget: WidgetCatalogEntry;
  isActive: boolean;
  onRemove: () => void;
}) {
  const colors = useColors();
  const { ink, accent, rim } = useAccentColours(widget.color);
  const name = pickText(widget);
  return (
    <View style={[styles.row, { backgroundColor: colors.surface, borderColor: isActive ? accent : rim }]}>
      <Icon name="reorder-three" size={22} color={colors.textTertiary} />
      <Icon name={widget.icon} size={20} color={ink} />
      <Words as="h4" lines={1} style={styles.name}>
        {name}
      </Words>
      <RoundButton
        icon="close"
        size={18}
        color={colors.dangerInk}
        label={t('home.space.remove', { name })}
        onPress={onRemove}
        style={styles.remove}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    paddingHorizontal: spacing.cardPad,
    borderWidth: 1,
    borderRadius: radius.lg,
  },
  name: { flex: 1 },
  remove: { width: 32, height: 32 },
});
