import { readAbove0, readNumber, round } from '#/core/read';
import { deviceRegion } from './countryLines';
import { figure } from './figure';
import { t } from './t';

/** All measurements are stored in metric units. These functions convert them for display and input. */
export type UnitSystem = 'metric' | 'imperial';
type Units = string | null | undefined;

/** Countries in which people use pounds for their weight. */
const POUND_REGIONS = 'US PR GU VI AS MP LR MM'.split(' ');

/** The usual units of the device's country, for users who haven't chosen any. */
export const deviceUnits = (): UnitSystem =>
  POUND_REGIONS.includes(deviceRegion() ?? '') ? 'imperial' : 'metric';

export const KG_PER_LB = 0.453592;
export const CM_PER_IN = 2.54;
export const ML_PER_OZ = 29.5735;
export const MI_PER_KM = 0.621371;

export const r1 = (value: unknown): number => round(readNumber(value) ?? 0, 1);
export const r0 = (value: unknown): number => round(readNumber(value) ?? 0);

/** Users who haven't chosen get the usual units of their country. */
export const isImperial = (units: Units): boolean => (units || deviceUnits()) === 'imperial';

/** Converts a value; a missing one stays null. */
const converted = (value: unknown, change: (number: number) => number): number | null => {
  const number = readNumber(value);
  return number === null ? null : change(number);
};

export const kgToLb = (kg: unknown) => converted(kg, (value) => r1(value / KG_PER_LB));
export const lbToKg = (lb: unknown) => converted(lb, (value) => r1(value * KG_PER_LB));
export const cmToIn = (cm: unknown) => converted(cm, (value) => r1(value / CM_PER_IN));
export const inToCm = (inches: unknown) => converted(inches, (value) => r1(value * CM_PER_IN));
export const mlToOz = (ml: unknown) => converted(ml, (value) => r1(value / ML_PER_OZ));
export const ozToMl = (oz: unknown) => converted(oz, (value) => r1(value * ML_PER_OZ));

export const weightDisplay = (kg: unknown, units?: Units) =>
  isImperial(units) ? kgToLb(kg) : converted(kg, r1);
export const weightUnitLabel = (units?: Units) => (isImperial(units) ? 'lb' : 'kg');

/**
 * Kilograms for a typed weight; null if it isn't valid. Pounds are stored with two decimals, because with one 154
 * would later be shown as 154.1.
 */
export function weightToKg(typed: unknown, units?: Units): number | null {
  return converted(readAbove0(typed), (weight) =>
    isImperial(units) ? round(weight * KG_PER_LB, 2) : r1(weight),
  );
}

/** A smaller height was probably typed in metres: "1.75". */
const LEAST_CM = 3;

export const heightToCm = (typed: unknown): number | null =>
  converted(readAbove0(typed), (height) => (height < LEAST_CM ? r1(height * 100) : height));

export function cmToFtIn(cm: unknown): { ft: number | null; inch: number | null } {
  const value = readNumber(cm);
  if (value === null) return { ft: null, inch: null };
  const total = value / CM_PER_IN;
  const ft = Math.floor(total / 12);
  const inch = r0(total - 12 * ft);
  return inch === 12 ? { ft: ft + 1, inch: 0 } : { ft, inch };
}

export function ftInToCm(feet: unknown, inches: unknown): number | null {
  const [ft, inch] = [readNumber(feet) ?? 0, readNumber(inches) ?? 0];
  return ft <= 0 && inch <= 0 ? null : r1((ft * 12 + inch) * CM_PER_IN);
}

export const cmToTotalIn = (cm: unknown) => converted(cm, (value) => r0(value / CM_PER_IN));
export const totalInToCm = (inches: unknown) =>
  converted(readAbove0(inches), (value) => r1(value * CM_PER_IN));

/** Rounded to a tenth before it is rounded to a whole ounce, as on the labels of bottles. */
export const volumeDisplay = (ml: unknown, units?: Units) =>
  isImperial(units) ? converted(mlToOz(ml), r0) : converted(ml, r0);

export const volumeToMl = (typed: unknown, units?: Units) =>
  converted(readAbove0(typed), (value) => r1(isImperial(units) ? value * ML_PER_OZ : value));

const withUnit = (value: number | null, unit: string) => (value === null ? '' : `${figure(value)} ${unit}`);

export const weightUnit = (units?: Units) => t(isImperial(units) ? 'profile.unit.lb' : 'profile.unit.kg');
export const fmtWeight = (kg: unknown, units?: Units) =>
  withUnit(weightDisplay(kg, units), weightUnit(units));

export const distanceUnit = (units?: Units) => (isImperial(units) ? 'mi' : 'km');
/** What a car counts. Britons drive miles, whatever they weigh themselves in. */
export const roadUnit = (units?: Units) => (deviceRegion() === 'GB' ? 'mi' : distanceUnit(units));
export function fmtDistance(km: unknown, units?: Units): string {
  const distance = readNumber(km);
  if (distance === null || distance < 0) return '';
  return withUnit(r1(isImperial(units) ? distance * MI_PER_KM : distance), distanceUnit(units));
}

export const heightUnit = (units?: Units) => t(isImperial(units) ? 'profile.unit.in' : 'profile.unit.cm');
export function fmtHeight(cm: unknown, units?: Units): string {
  const { ft, inch } = cmToFtIn(cm);
  if (ft === null || inch === null) return '';
  return isImperial(units)
    ? `${ft} ${t('profile.unit.ft')} ${inch} ${t('profile.unit.in')}`
    : withUnit(r0(cm), t('profile.unit.cm'));
}

export const girthUnit = heightUnit;
export const girthDisplay = (cm: unknown, units?: Units) =>
  converted(readAbove0(cm), (value) => r1(isImperial(units) ? value / CM_PER_IN : value));
export const fmtGirth = (cm: unknown, units?: Units) => withUnit(girthDisplay(cm, units), girthUnit(units));
export const girthInputToCm = (typed: unknown, units?: Units) =>
  converted(readAbove0(typed), (value) => r1(isImperial(units) ? value * CM_PER_IN : value));

export const volumeUnit = (units?: Units) => t(isImperial(units) ? 'profile.unit.oz' : 'profile.unit.ml');
export const fmtVolume = (ml: unknown, units?: Units) =>
  withUnit(volumeDisplay(ml, units), volumeUnit(units));
