import { MAINTENANCE_TYPES } from '#/data/vehicles/services';
import { figure } from '#/i18n/figure';
import { pick } from '#/i18n/pick';
import { t } from '#/i18n/t';
import type { VehicleDueItem } from './due';
import {
  type DistanceUnit,
  DOCUMENT_KINDS,
  type DocumentKind,
  type Vehicle,
  type VehicleMaintenance,
} from './record';

const isDocumentKind = (kind: string): kind is DocumentKind => DOCUMENT_KINDS.includes(kind as DocumentKind);

/** What falls due, in the owner's words or in those of its kind. */
export function dueName({
  label,
  labelKey,
  source,
  typeKey,
}: Pick<VehicleDueItem, 'label' | 'labelKey' | 'source' | 'typeKey'>): string {
  if (label) return label;
  if (source === 'document' && isDocumentKind(typeKey)) return t(`vehicles.docKind.${typeKey}`);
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

/** "6,1 l/100 km", "38 mpg" */
export const economyText = (economy: number, unit: DistanceUnit): string =>
  `${figure(economy, 1)} ${t(unit === 'mi' ? 'vehicles.unit.mpg' : 'vehicles.unit.l100km')}`;
