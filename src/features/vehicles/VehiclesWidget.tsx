import { StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import { summarize } from '#/rules/vehicles/due';
import { vehicleDues } from '#/rules/vehicles/seenTo';
import { useApp } from '#/state/app';
import { SECTION_ACCENTS } from '#/theme/accents';
import { spacing } from '#/theme/tokens';
import { createCode } from '#/ui/code';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useToday } from '#/ui/useToday';
import { ExpandedScreen } from '#/ui/widgets/ExpandedScreen';
import { WidgetShell } from '#/ui/widgets/WidgetShell';

const screen = createCode(() => import('./VehiclesScreen').then((m) => m.VehiclesScreen));

/** The number of vehicles, and whether something is due. */
export function VehiclesWidget() {
  const { vehicles, agenda } = useApp();
  const { danger, warning, success } = useColors();
  const today = useToday();
  const { overdue, soon } = summarize(vehicleDues({ vehicles, agenda }, today).flatMap(({ dues }) => dues));
  const state = overdue
    ? t('vehicles.widget.overdue', { count: overdue })
    : soon
      ? t('vehicles.widget.soon', { count: soon })
      : t('vehicles.widget.fine');
  const count = t('vehicles.widget.count', { count: vehicles.length });
  return (
    <WidgetShell
      iconName="car-sport"
      color={SECTION_ACCENTS.hogar.light}
      title={t('vehicles.title')}
      subtitle={t('vehicles.widget.subtitle')}
      renderExpanded={<ExpandedScreen code={screen} />}
    >
      <View style={styles.line}>
        {vehicles.length > 0 && (
          <View
            style={[styles.dot, { backgroundColor: overdue ? danger : soon ? warning : success }]}
            aria-hidden
          />
        )}
        <Words lines={2} style={styles.words}>
          {vehicles.length ? `${count} · ${state}` : t('vehicles.widget.none')}
        </Words>
      </View>
    </WidgetShell>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  dot: { width: 10, height: 10, borderRadius: 5 },
  words: { flex: 1 },
});
