import type { WeekdayKey } from '#/core/days';
import type { ChoreFrequency } from './frequencies';
import type { Zone } from './zones';

type Usual = { es: string; en: string; zone: Zone; frequency: ChoreFrequency; day?: WeekdayKey };

/** What most homes have to do, to be added with a tap. */
export const USUAL_CHORES: readonly Usual[] = [
  { es: 'Lavar los platos', en: 'Wash the dishes', zone: 'kitchen', frequency: 'daily' },
  { es: 'Limpiar las encimeras', en: 'Wipe the counters', zone: 'kitchen', frequency: 'daily' },
  { es: 'Limpiar la nevera', en: 'Clean the fridge', zone: 'kitchen', frequency: 'monthly' },
  { es: 'Limpiar el inodoro', en: 'Clean the toilet', zone: 'bathroom', frequency: 'weekly', day: 'sab' },
  { es: 'Cambiar las toallas', en: 'Change the towels', zone: 'bathroom', frequency: 'weekly', day: 'dom' },
  { es: 'Cambiar las sábanas', en: 'Change the sheets', zone: 'bedroom', frequency: 'weekly', day: 'dom' },
  { es: 'Aspirar la casa', en: 'Vacuum the home', zone: 'living', frequency: 'weekly', day: 'sab' },
  { es: 'Poner la lavadora', en: 'Do the laundry', zone: 'laundry', frequency: 'weekly', day: 'lun' },
];
