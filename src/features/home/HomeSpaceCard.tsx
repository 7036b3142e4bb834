import { type ComponentType, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { type WidgetKey, widgetById } from '#/data/home/catalog';
import { t } from '#/i18n/t';
import { shouldBlockRoute } from '#/services/modules';
import { useApp } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { Dashed } from '#/ui/surfaces/Panel';
import { Heading } from '#/ui/text/Heading';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import type { WidgetProps } from '#/ui/widgets/WidgetShell';
import { Shortcuts } from './Shortcuts';
import { useBoard } from './useBoard';
import { WidgetOrder } from './WidgetOrder';
import { WidgetSheet } from './WidgetSheet';

export type Widgets = Partial<Record<WidgetKey, ComponentType<WidgetProps>>>;

/** The widgets that the user has chosen, in their order. */
export function HomeSpaceCard({ widgets, onOpen }: WidgetProps & { widgets: Widgets }) {
  const { board, toggle, reorder } = useBoard();
  // Read only to draw again when a module is activated, since that changes which widgets are available.
  useApp().activatedModules;
  const [isArranging, setArranging] = useState(false);
  const [sheet, setSheet] = useState<'never' | 'open' | 'closed'>('never');

  const chosen = board.map((key) => widgetById(key)!);
  const shown = chosen.filter(({ route }) => !shouldBlockRoute(route));
  const choose = () => setSheet('open');

  return (
    <>
      <Heading
        right={
          <View style={styles.tools}>
            {(isArranging || chosen.length > 1) && (
              <Tool
                label={t(isArranging ? 'common.done' : 'home.space.reorder')}
                expanded={isArranging}
                onPress={() => setArranging(!isArranging)}
              />
            )}
            <Tool label={t('home.space.customize')} onPress={choose} />
          </View>
        }
      >
        {t('home.space.title')}
      </Heading>
      <Shortcuts />
      {isArranging ? (
        <WidgetOrder widgets={chosen} onReorder={reorder} onRemove={toggle} />
      ) : (
        shown.map(({ key }) => {
          const Widget = widgets[key]!;
          return <Widget key={key} onOpen={onOpen} />;
        })
      )}
      <AddWidget onPress={choose} />
      {sheet !== 'never' && (
        <WidgetSheet
          visible={sheet === 'open'}
          onClose={() => setSheet('closed')}
          board={board}
          onToggle={toggle}
        />
      )}
    </>
  );
}

function Tool({ label, expanded, onPress }: { label: string; expanded?: boolean; onPress: () => void }) {
  const { ink } = useAccentColours();
  return (
    <ScalePressable
      aria-label={label}
      aria-expanded={expanded}
      hitSlop={spacing.md}
      haptic={8}
      onPress={onPress}
    >
      <Words as="caption" color={ink}>
        {label}
      </Words>
    </ScalePressable>
  );
}

function AddWidget({ onPress }: { onPress: () => void }) {
  const { ink } = useAccentColours();
  return (
    <Dashed label={t('home.space.add')} onPress={onPress} style={styles.add}>
      <Icon name="add" size={22} color={ink} />
      <Words as="h4" color={ink}>
        {t('home.space.add')}
      </Words>
    </Dashed>
  );
}

const styles = StyleSheet.create({
  tools: { flexDirection: 'row', gap: spacing.lg },
  add: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.sm,
    minHeight: 56,
  },
});
