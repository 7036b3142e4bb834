import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { MODULE_CATALOG } from '#/data/home/catalog';
import { moduleOf } from '#/data/modules';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { type Shortcut, shortcutName, withGroup, withoutShortcut, withPlace } from '#/rules/home/shortcuts';
import { useAppNow } from '#/state/app';
import { dimensions, spacing } from '#/theme/tokens';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { SideBySide } from '#/ui/buttons/SideBySide';
import { DraggableList } from '#/ui/choices/DraggableList';
import { ChoicePill } from '#/ui/choices/PillChoice';
import { useDragWindow } from '#/ui/choices/useDragWindow';
import { BottomSheet } from '#/ui/sheets/BottomSheet';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useCanOffer } from './places';

/** Arranges, adds and removes shortcuts and groups of shortcuts. Each change is saved at once. */
export function ShortcutSheet({
  visible,
  onClose,
  shortcuts,
}: {
  visible: boolean;
  onClose: () => void;
  shortcuts: readonly Shortcut[];
}) {
  const { setPersonalization, activateModule } = useAppNow();
  const canOffer = useCanOffer();
  const { scroller, dragWindow } = useDragWindow();
  // The group that new shortcuts are added to: the one touched last. Otherwise they are added on their own.
  const [target, setTarget] = useState<string>();
  const group = shortcuts.find(({ id, type }) => id === target && type === 'group');
  const known = group?.type === 'group' ? group.children : shortcuts;
  const offered = MODULE_CATALOG.filter(
    ({ route }) => canOffer(route) && !known.some((one) => one.type === 'module' && one.route === route),
  );
  const keep = (homeShortcuts: readonly Shortcut[]) =>
    setPersonalization((all) => ({ ...all, homeShortcuts }));
  const create = () => {
    const next = withGroup(shortcuts);
    keep(next);
    setTarget(next.at(-1)!.id);
  };

  return (
    <BottomSheet
      visible={visible}
      onClose={onClose}
      title={t('today.quick.title')}
      snapPoints={[1000]}
      scroll={false}
    >
      <ScrollView {...scroller} style={styles.list} showsVerticalScrollIndicator={false}>
        <DraggableList
          editing
          data={shortcuts}
          itemHeight={ROW}
          gap={0}
          handle={dimensions.touchMin}
          within={dragWindow}
          labelOf={shortcutName}
          onReorder={keep}
          renderItem={(shortcut) => (
            <Row
              shortcut={shortcut}
              isTarget={shortcut.id === group?.id}
              onChoose={() => setTarget(shortcut.id === target ? undefined : shortcut.id)}
              onRemove={() => keep(withoutShortcut(shortcuts, shortcut.id))}
            />
          )}
        />
        <Words as="eyebrow" style={styles.more}>
          {group ? t('home.shortcuts.addTo', { name: shortcutName(group) }) : t('home.shortcuts.add')}
        </Words>
        <View style={styles.offers}>
          {offered.map(({ route, icon, ...name }) => (
            <ChoicePill
              key={route}
              role="button"
              icon={icon}
              label={pickText(name)}
              onPress={() => {
                activateModule(route);
                keep(withPlace(shortcuts, route, group?.id));
              }}
            />
          ))}
        </View>
      </ScrollView>
      <SideBySide style={styles.buttons}>
        <PrimaryButton
          variant="secondary"
          size="lg"
          title={t('home.shortcuts.create')}
          onPress={create}
          style={styles.button}
        />
        <PrimaryButton size="lg" title={t('common.done')} onPress={onClose} style={styles.button} />
      </SideBySide>
    </BottomSheet>
  );
}

function Row({
  shortcut,
  isTarget,
  onChoose,
  onRemove,
}: {
  shortcut: Shortcut;
  isTarget: boolean;
  onChoose: () => void;
  onRemove: () => void;
}) {
  const { surface, divider, textSecondary, textTertiary, primary } = useColors();
  const name = shortcutName(shortcut);
  const isGroup = shortcut.type === 'group';
  const icon = isGroup ? 'apps' : (moduleOf(shortcut.route)?.icon ?? 'ellipse');
  return (
    <View style={[styles.row, { backgroundColor: surface, borderColor: divider }]}>
      <Icon name="reorder-three" size={22} color={textTertiary} />
      <Icon name={icon} size={20} color={textSecondary} />
      <Words as="h4" lines={1} style={styles.name}>
        {name}
      </Words>
      {isGroup && (
        <Sign
          icon={isTarget ? 'checkmark-circle' : 'add-circle-outline'}
          color={primary}
          label={t('home.shortcuts.addTo', { name })}
          onPress={onChoose}
        />
      )}
      <Sign
        icon="remove-circle-outline"
        color={textSecondary}
        label={t('home.space.remove', { name })}
        onPress={onRemove}
      />
    </View>
  );
}

const Sign = ({
  icon,
  color,
  label,
  onPress,
}: {
  icon: string;
  color: string;
  label: string;
  onPress: () => void;
}) => (
  <ScalePressable accessibilityLabel={label} haptic={10} dim={0.6} onPress={onPress} style={styles.sign}>
    <Icon name={icon} size={22} color={color} />
  </ScalePressable>
);

const ROW = 56;

const styles = StyleSheet.create({
  list: { flexShrink: 1, marginBottom: spacing.md },
  row: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: spacing.md, borderBottomWidth: 1 },
  name: { flex: 1 },
  sign: {
    width: dimensions.touchMin,
    height: dimensions.touchMin,
    marginHorizontal: -6,
    alignItems: 'center',
    justifyContent: 'center',
  },
  more: { marginTop: spacing.lg, marginBottom: spacing.sm },
  offers: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
  buttons: { gap: spacing.md },
  button: { flex: 1 },
});
