import { MAINTENANCE_TYPES } from '#/data/vehicles/services';
import { deviceRegion } from '#/i18n/countryLines';
import { figure } from '#/i18n/figure';
import { pick } from '#/i18n/pick';
import { t } from '#/i18n/t';
import type { VehicleDueItem } from './due';
import { measureOf } from './fuel';
import { isElectric } from './kind';
import { DOCUMENT_KINDS, type DocumentKind, type Vehicle, type VehicleMaintenance } from './record';

const isDocumentKind = (kind: string): kind is DocumentKind => DOCUMENT_KINDS.includes(kind as DocumentKind);

/** Only in Spain does everybody call it "ITV". */
export const paperKind = (kind: DocumentKind): string =>
  t(
    kind === 'itv' && (deviceRegion() ?? 'ES') !== 'ES'
      ? 'vehicles.docKind.itvAbroad'
      : `vehicles.docKind.${kind}`,
  );

/** The name of one of the four lists of a vehicle. */
export const listName = (list: 'shop' | 'fuel' | 'papers' | 'costs', vehicle: Pick<Vehicle, 'fuelType'>) =>
  list === 'fuel' ? t(`${fuelOrCharge(vehicle)}.title`) : t(`vehicles.${list}.title`);

/** What falls due, in the owner's words or in those of its kind. */
export function dueName({
  label,
  labelKey,
  source,
  typeKey,
}: Pick<VehicleDueItem, 'label' | 'labelKey' | 'source' | 'typeKey'>): string {
  if (label) return label;
  if (source === 'document' && isDocumentKind(typeKey)) return paperKind(typeKey);
  return labelKey ? t(labelKey) : t('vehicles.maintType.other');
}

export const serviceName = ({ type, label }: Pick<VehicleMaintenance, 'type' | 'label'>): string =>
  label ?? t(MAINTENANCE_TYPES.find(({ key }) => key === type)!.labelKey);

/** "86.400 km" */
export const distanceText = (distance: number, unit: string): string => `${figure(distance, 0)} ${unit}`;

const inDays = (days: number) =>
  days === 1 ? pick('1 día', '1 day') : pick(`${figure(days)} días`, `${figure(days)} days`);

/** "Faltan 12 días · 300 km", "Pasado 100 km", "Vencido hace 3 días". */
export function dueWhen({
  daysLeft,
  kmLeft,
  odoUnit,
}: Pick<VehicleDueItem, 'daysLeft' | 'kmLeft' | 'odoUnit'>): string {
  if (daysLeft !== null && daysLeft < 0) {
    return pick(`Vencido hace ${inDays(-daysLeft)}`, `Overdue by ${inDays(-daysLeft)}`);
  }
  if (kmLeft !== null && kmLeft <= 0) {
    const past = distanceText(-kmLeft, odoUnit);
    return kmLeft === 0 ? pick('Toca ahora', 'Due now') : pick(`Pasado ${past}`, `${past} overdue`);
  }
  const distance = kmLeft === null ? null : distanceText(kmLeft, odoUnit);
  if (daysLeft === 0) return [pick('Hoy', 'Today'), distance].filter(Boolean).join(' · ');
  const parts = [daysLeft === null ? null : inDays(daysLeft), distance].filter(Boolean).join(' · ');
  const isOne = daysLeft === 1 && distance === null;
  return parts && pick(`${isOne ? 'Falta' : 'Faltan'} ${parts}`, `In ${parts}`);
}

/** "Seat Ibiza · 2014" */
export function specsOf({ make, model, year }: Pick<Vehicle, 'make' | 'model' | 'year'>): string {
  return [[make, model].filter(Boolean).join(' '), year].filter(Boolean).join(' · ');
}

/** "l/100 km", "mpg", "kWh/100 km" */
export function economyUnit(vehicle: Pick<Vehicle, 'fuelType' | 'odometer'>): string {
  const measure = measureOf(vehicle);
  if (measure === 'kWh') return `kWh/100 ${vehicle.odometer?.unit ?? 'km'}`;
  return t(measure === 'mi' ? 'vehicles.unit.mpg' : 'vehicles.unit.l100km');
}

/** "6,1 l/100 km" */
export const economyText = (economy: number, vehicle: Pick<Vehicle, 'fuelType' | 'odometer'>): string =>
  `${figure(economy, 1)} ${economyUnit(vehicle)}`;

/** What was filled in, in its unit: "36,8 litros", "41 kWh". */
export function volumeText(volume: number, volUnit: 'L' | 'gal', vehicle: Pick<Vehicle, 'fuelType'>): string {
  const unit = isElectric(vehicle) ? 'kWh' : t(volUnit === 'gal' ? 'vehicles.unit.gal' : 'vehicles.unit.l');
  return `${figure(volume)} ${unit}`;
}

/** The texts about filling up; an electric car is charged. */
export const fuelOrCharge = (vehicle: Pick<Vehicle, 'fuelType'>) =>
  isElectric(vehicle) ? 'vehicles.charge' : 'vehicles.fuel';
