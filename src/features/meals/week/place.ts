import type { WeekdayKey } from '#/core/days';
import { facts } from '#/core/text';
import { DAYS } from '#/i18n/time';
import { slotName } from '#/ui/food/slotName';

/** One meal of one day in the week's plan. */
export type Place = { day: WeekdayKey; slot: string };

export const dayLabel = (day: WeekdayKey): string => DAYS.find(({ key }) => key === day)!.label;

/** "Almuerzo · martes" */
export const placeName = ({ day, slot }: Place): string => facts(slotName(slot), dayLabel(day));
