import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { G, Rect } from 'react-native-svg';
import { type DayKey, dayKey, dayOf } from '#/core/days';
import { figure } from '#/i18n/figure';
import { currencySymbol } from '#/i18n/money';
import { t } from '#/i18n/t';
import { shortDay } from '#/i18n/time';
import { roadUnit } from '#/i18n/units';
import { ownCurrency } from '#/rules/money/currency';
import { burntUntil, isImperialGallon } from '#/rules/vehicles/fuel';
import { isElectric } from '#/rules/vehicles/kind';
import type { Vehicle, VehicleFuelEntry } from '#/rules/vehicles/record';
import { distanceText, economyText, fuelOrCharge } from '#/rules/vehicles/words';
import { addFuel, removeFuel } from '#/state/actions/vehicles';
import { useApp } from '#/state/app';
import { withUndo } from '#/state/undo';
import { mix } from '#/theme/colour';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { AmountField } from '#/ui/fields/LargeAmount';
import { type RecordField, RecordSheet } from '#/ui/forms/RecordSheet';
import { useDayOpened } from '#/ui/sheets/useOpenings';
import { Words } from '#/ui/text/Words';
import { Pump } from '../drawings/Cars';
import { VehicleBeside } from '../drawings/Vehicles';

/** What the pump and the dashboard show. */
type Readings = Pick<VehicleFuelEntry, 'volume' | 'volUnit' | 'odo'>;
type Draft = { cost: number | null; readings: Readings; tank: 'full' | 'partial'; day: DayKey };

const ROAD = 356;

/** The previous entry that has a mileage. */
const lastBefore = ({ fuel }: Vehicle, entry: VehicleFuelEntry | null): VehicleFuelEntry | undefined =>
  fuel
    .filter(({ id, odo }) => odo !== null && id !== entry?.id && (entry?.odo == null || odo < entry.odo))
    .sort((a, b) => b.odo! - a.odo!)[0];

/** The distance driven since the previous entry. */
function Way({
  from,
  to,
  day,
  unit,
  vehicle,
}: {
  from?: VehicleFuelEntry;
  to: number | null;
  day: DayKey;
  unit: string;
  vehicle: Vehicle;
}) {
  const { accent, hill } = useAccentColours();
  const distance = from && to !== null && to > from.odo! ? to - from.odo! : null;
  return (
    <View>
      <View style={styles.way}>
        <Svg width="100%" height="100%" viewBox={`0 0 ${ROAD} 74`} aria-hidden>
          <Rect y={40} width={ROAD} height={30} rx={15} fill={mix(hill, '#0A1A26', 0.42)} />
          {Array.from({ length: 10 }, (_, at) => (
            <Rect
              key={at}
              x={46 + at * 22.5}
              y={53.5}
              width={12}
              height={3}
              rx={1.5}
              fill="#FFFFFF"
              opacity={0.75}
            />
          ))}
          <G transform="translate(24 41)">
            <Pump color={accent} />
          </G>
          <G transform="translate(306 58)">
            <VehicleBeside vehicle={vehicle} />
          </G>
        </Svg>
        <Words as="h4" center style={styles.distance}>
          {distance === null ? '' : distanceText(distance, unit)}
        </Words>
      </View>
      <View style={styles.ends}>
        <Words as="caption" tone="secondary">
          {from ? shortDay(dayOf(from.dateISO)) : ''}
        </Words>
        <Words as="caption" tone="secondary">
          {day === dayKey() ? t('vehicles.fuel.today') : shortDay(day)}
        </Words>
      </View>
    </View>
  );
}

/** The form for filling up with fuel, or for charging. */
export function FillSheet({
  vehicle,
  opened,
  onClose,
}: {
  vehicle: Vehicle;
  /** "new", or the entry to edit. */
  opened: VehicleFuelEntry | 'new' | null;
  onClose: () => void;
}) {
  const app = useApp();
  const today = useDayOpened(opened);
  const entry = opened === 'new' ? null : opened;
  const unit = vehicle.odometer?.unit ?? roadUnit(app.profile?.units);
  const last = lastBefore(vehicle, entry);
  const charges = isElectric(vehicle);
  const words = fuelOrCharge(vehicle);
  const usualUnit = charges
    ? 'L'
    : (vehicle.fuel.at(-1)?.volUnit ?? (unit === 'mi' && !isImperialGallon() ? 'gal' : 'L'));
  const initial = useMemo<Draft>(
    () => ({
      cost: entry?.cost ?? null,
      readings: {
        volume: entry?.volume ?? null,
        volUnit: charges ? usualUnit : (entry?.volUnit ?? usualUnit),
        odo: entry?.odo ?? null,
      },
      tank: entry?.full === false ? 'partial' : 'full',
      day: dayOf(entry?.dateISO) ?? today,
    }),
    [entry, usualUnit, charges, today],
  );
  const fillOf = ({ cost, readings, tank, day }: Draft): VehicleFuelEntry => ({
    ...readings,
    id: entry?.id ?? '',
    cost,
    full: tank === 'full',
    dateISO: day,
  });
  const follows = (draft: Draft) => {
    const { odo } = draft.readings;
    const known = (entry ? last?.odo : (vehicle.odometer?.value ?? last?.odo)) ?? null;
    if (odo === null)
      return known === null ? null : t('vehicles.fuel.last', { distance: distanceText(known, unit) });
    if (known !== null && odo < known && draft.day === dayKey())
      return t('vehicles.fuel.lower', { distance: distanceText(known, unit) });
    const burnt = burntUntil(vehicle, fillOf(draft));
    if (!burnt) return null;
    const economy = economyText(burnt.economy, vehicle);
    const { than } = burnt;
    if (!than) return t('vehicles.fuel.burnt', { economy });
    return t(
      `vehicles.fuel.${({ usual: 'burntAsUsual', more: 'burntMore', less: 'burntLess' } as const)[than]}`,
      {
        economy,
      },
    );
  };
  const fields: RecordField<Draft>[] = [
    {
      key: 'cost',
      kind: 'amount',
      label: t('vehicles.field.amount'),
      unit: currencySymbol(ownCurrency(app.budget)),
    },
    {
      key: 'readings',
      kind: 'own',
      label: t('vehicles.field.volume'),
      problem: ({ cost, readings: { volume, odo } }) =>
        cost === null && volume === null && odo === null ? t(`${words}.empty`) : null,
      render: (value, change, form) => {
        const readings = value as Readings;
        const isGallons = readings.volUnit === 'gal';
        const volume = charges ? 'kWh' : t(isGallons ? 'vehicles.field.gallons' : 'vehicles.field.volume');
        return (
          <View style={styles.readings}>
            <View style={styles.pair}>
              <View style={styles.measure}>
                <AmountField
                  size="numericLarge"
                  thousands={false}
                  label={volume}
                  value={readings.volume}
                  onChange={(next) => change({ ...readings, volume: next })}
                />
                {charges ? (
                  <Words as="h4" tone="secondary" aria-hidden>
                    {volume}
                  </Words>
                ) : (
                  <ScalePressable
                    accessibilityLabel={`${t('vehicles.field.unit')}: ${volume}`}
                    hitSlop={12}
                    haptic={8}
                    onPress={() => change({ ...readings, volUnit: isGallons ? 'L' : 'gal' })}
                  >
                    <Words as="h4" tone="secondary">
                      {t(isGallons ? 'vehicles.unit.gal' : 'vehicles.unit.l')}
                    </Words>
                  </ScalePressable>
                )}
              </View>
              <AmountField
                size="numericLarge"
                thousands
                label={t(unit === 'mi' ? 'vehicles.field.odometerMiles' : 'vehicles.field.odometer')}
                unit={unit}
                placeholder={vehicle.odometer ? figure(vehicle.odometer.value, 0) : '0'}
                value={readings.odo}
                onChange={(next) => change({ ...readings, odo: next })}
              />
            </View>
            <Way vehicle={vehicle} from={last} to={readings.odo} day={(form as Draft).day} unit={unit} />
          </View>
        );
      },
    },
    {
      key: 'tank',
      kind: 'choice',
      short: true,
      label: t(`${words}.tank`),
      options: [
        { key: 'full', icon: charges ? 'flash' : 'water', label: t(`${words}.filled`) },
        { key: 'partial', label: t('vehicles.field.partial') },
      ],
    },
    {
      key: 'day',
      kind: 'day',
      icon: 'calendar-outline',
      label: t('vehicles.field.date'),
      problem: ({ day }) => (day > dayKey() ? t('vehicles.field.future') : null),
    },
  ];
  const remove = () => {
    if (!entry) return;
    onClose();
    withUndo(app, t('vehicles.entry.removed'), () => removeFuel(app, vehicle.id, entry.id));
  };
  return (
    <RecordSheet
      visible={opened !== null}
      onClose={onClose}
      fields={fields}
      initial={initial}
      draftName={`fill-${vehicle.id}`}
      edited={entry?.id}
      action={t(entry ? 'vehicles.save.edit' : `${words}.save`)}
      follows={follows}
      onSave={(draft) => {
        const { id, ...fill } = fillOf(draft);
        addFuel(app, vehicle.id, id ? { ...fill, id } : fill);
      }}
      onDelete={entry ? remove : undefined}
    />
  );
}

const styles = StyleSheet.create({
  readings: { gap: spacing.md, paddingVertical: spacing.sm },
  pair: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', columnGap: spacing.md },
  measure: { flexDirection: 'row', alignItems: 'baseline', gap: 5 },
  way: { width: '100%', aspectRatio: ROAD / 74 },
  distance: { position: 'absolute', left: '18%', right: '30%', top: 6 },
  ends: { flexDirection: 'row', justifyContent: 'space-between' },
});
