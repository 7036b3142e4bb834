import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import { roadUnit } from '#/i18n/units';
import type { DistanceUnit, Vehicle } from '#/rules/vehicles/record';
import { distanceText } from '#/rules/vehicles/words';
import { failureText, orFailure } from '#/services/ai/ask';
import { needAI } from '#/services/ai/needAI';
import { readOdometer } from '#/services/ai/vision/car';
import { showToast } from '#/services/toast';
import { askForNamed } from '#/state/actions/named';
import { removeVehicle, saveVehicle } from '#/state/actions/vehicles';
import { useApp } from '#/state/app';
import { withUndo } from '#/state/undo';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { photograph, smallCopyOf } from '#/ui/camera/photograph';
import { type RecordField, RecordSheet } from '#/ui/forms/RecordSheet';
import { Photo } from '#/ui/people/Photo';
import { useOnce } from '#/ui/secondTap';
import { Words } from '#/ui/text/Words';

const FUEL_TYPES = ['gasoline', 'diesel', 'hybrid', 'electric', 'gas', 'other'] as const;

const UNITS: readonly DistanceUnit[] = ['km', 'mi'];

type Draft = {
  name: string;
  make: string;
  model: string;
  year: string;
  plate: string;
  fuelType: string;
  reading: number | null;
  unit: DistanceUnit;
  photoUri: string | null;
};

const draftOf = (vehicle: Vehicle | null | undefined, unit: DistanceUnit): Draft => ({
  name: vehicle?.name ?? '',
  make: vehicle?.make ?? '',
  model: vehicle?.model ?? '',
  year: vehicle?.year ? String(vehicle.year) : '',
  plate: vehicle?.plate ?? '',
  fuelType: vehicle?.fuelType ?? 'gasoline',
  reading: vehicle?.odometer?.value ?? null,
  unit: vehicle?.odometer?.unit ?? unit,
  photoUri: vehicle?.photoUri ?? null,
});

const nameOf = ({ name, make, model }: Pick<Draft, 'name' | 'make' | 'model'>): string =>
  name.trim() || [make.trim(), model.trim()].filter(Boolean).join(' ');

/** Its largest picture is 112 points wide, with three pixels to a point on most phones. */
const PHOTO_WIDTH = 360;

/** A small photo, stored as part of the record. */
function PhotoField({ uri, onChange }: { uri: string | null; onChange: (uri: string) => void }) {
  const { ink } = useAccentColours();
  const { once } = useOnce();
  const label = t(uri ? 'vehicles.field.changePhoto' : 'vehicles.field.photo');
  const take = async () => {
    const photo = await photograph({ title: label });
    const small = photo && (await smallCopyOf(photo, PHOTO_WIDTH));
    if (small) onChange(small);
  };
  return (
    <ScalePressable accessibilityLabel={label} haptic={8} onPress={() => once(take)} style={styles.photo}>
      <Photo uri={uri} icon="camera-outline" width={52} />
      <Words as="h4" color={ink}>
        {label}
      </Words>
    </ScalePressable>
  );
}

/** Reads the mileage from a photo of the dashboard. */
function ReadOdometer({ onRead }: { onRead: (reading: { reading: number; unit: DistanceUnit }) => void }) {
  const { once, busy } = useOnce();
  const read = async () => {
    if (!(await needAI(t('vehicles.readOdometer.byHand')))) return;
    const photo = await photograph({
      title: t('vehicles.readOdometer.title'),
      message: t('vehicles.readOdometer.why'),
    });
    if (!photo) return;
    const warn = (message: string) => showToast({ message, tone: 'warn', icon: 'speedometer-outline' });
    const { base64 } = photo;
    const found = await orFailure((onFailure) => readOdometer({ base64, onFailure })).catch((error) => {
      warn(failureText(error, t('vision.unreadable')));
      return undefined;
    });
    if (found === null) warn(t('vehicles.readOdometer.nothing'));
    if (!found) return;
    onRead({ reading: found.value, unit: found.unit });
    const reading = distanceText(found.value, found.unit);
    showToast({ message: t('vehicles.readOdometer.found', { reading }), icon: 'speedometer-outline' });
  };
  return (
    <PrimaryButton
      variant="secondary"
      size="sm"
      leadingIcon="scan-outline"
      title={t('vehicles.readOdometer.action')}
      loading={busy}
      onPress={() => once(read)}
    />
  );
}

/** The form of a vehicle. */
export function VehicleSheet({
  visible,
  vehicle,
  onClose,
  onRemoved,
}: {
  visible: boolean;
  vehicle?: Vehicle | null;
  onClose: () => void;
  onRemoved?: () => void;
}) {
  const app = useApp();
  const unit = roadUnit(app.profile?.units);
  const initial = useMemo(() => draftOf(vehicle, unit), [vehicle, unit]);
  const text = (key: 'make' | 'model' | 'plate' | 'year', icon: string): RecordField<Draft> => ({
    key,
    kind: 'text',
    icon,
    label: t(`vehicles.field.${key}`),
    more: key === 'year',
  });
  const reading = (key: DistanceUnit): RecordField<Draft> => ({
    key: 'reading',
    kind: 'number',
    icon: 'speedometer-outline',
    thousands: true,
    label: t(key === 'mi' ? 'vehicles.field.odometerMiles' : 'vehicles.field.odometer'),
    unit: key,
    when: (draft) => draft.unit === key,
  });
  const fields: RecordField<Draft>[] = [
    {
      key: 'name',
      kind: 'title',
      label: t('vehicles.field.name'),
      placeholder: t('vehicles.field.namePlaceholder'),
      problem: (draft) => (nameOf(draft) ? null : t('vehicles.field.missingName')),
    },
    reading('km'),
    reading('mi'),
    text('make', 'car-sport-outline'),
    text('model', 'car-outline'),
    text('plate', 'barcode-outline'),
    text('year', 'calendar-outline'),
    {
      key: 'unit',
      kind: 'choice',
      label: t('vehicles.field.unit'),
      options: UNITS.map((key) => ({ key, label: key })),
    },
    {
      key: 'fuelType',
      kind: 'choice',
      label: t('vehicles.field.fuelType'),
      options: FUEL_TYPES.map((key) => ({ key, label: t(`vehicles.fuelType.${key}`) })),
    },
  ];
  const save = ({ year, ...draft }: Draft) => {
    saveVehicle(app, vehicle?.id ?? null, {
      ...draft,
      name: nameOf(draft),
      make: draft.make.trim(),
      model: draft.model.trim(),
      plate: draft.plate.trim().toUpperCase() || null,
      year: Number(year.replace(/\D/g, '').slice(0, 4)) || null,
    });
  };
  const remove = async () => {
    if (!vehicle) return;
    onClose();
    const { id, name } = vehicle;
    const dropNamed = await askForNamed(app, name, {
      names: [name, ...(app.vehicles.length === 1 ? ['coche', 'car'] : [])],
      source: `vehicle:${id}`,
    });
    if (!dropNamed) return;
    onRemoved?.();
    withUndo(app, t('vehicles.removed', { name }), () => {
      removeVehicle(app, id);
      dropNamed();
    });
  };
  return (
    <RecordSheet
      visible={visible}
      onClose={onClose}
      initial={initial}
      draftName="vehicle"
      edited={vehicle?.id}
      fields={fields}
      intro={(draft, change) => (
        <View style={styles.intro}>
          <PhotoField uri={draft.photoUri} onChange={(photoUri) => change({ photoUri })} />
          <ReadOdometer onRead={change} />
        </View>
      )}
      action={t(vehicle ? 'vehicles.save.edit' : 'vehicles.save.add')}
      onSave={save}
      onDelete={vehicle ? remove : undefined}
    />
  );
}

const styles = StyleSheet.create({
  intro: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: spacing.md,
  },
  photo: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
});
