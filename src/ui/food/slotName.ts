import { tx } from '#/i18n/t';

/** What a meal of the day is called. */
export const slotName = (slot: string) => tx(`meals.mealType.${slot}`, { defaultValue: slot });
