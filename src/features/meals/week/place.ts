import type { WeekdayKey } from '#/core/days';
import { facts } from '#/core/text';
import { DAYS } from '#/i18n/time';
import { slotName } from './DishRow';

/** One meal of the week: where a dish is put. */
export type Place = { day: WeekdayKey; slot: string };

export const dayLabel = (day: WeekdayKey): string => DAYS.find(({ key }) => key === day)!.label;

/** "Almuerzo · martes" */
export const placeName = ({ day, slot }: Place): string => facts(slotName(slot), dayLabel(day));
