/** What the user trains with. Other words for it are turned into these keys. */
export const EQUIPMENT = [
  { key: 'bodyweight', label: { es: 'Peso corporal', en: 'Bodyweight' }, icon: 'body' },
  { key: 'treadmill', label: { es: 'Caminadora', en: 'Treadmill' }, icon: 'walk' },
  { key: 'bike', label: { es: 'Bicicleta', en: 'Bike' }, icon: 'bicycle' },
  { key: 'dumbbells', label: { es: 'Mancuernas', en: 'Dumbbells' }, icon: 'barbell' },
  { key: 'bands', label: { es: 'Bandas', en: 'Bands' }, icon: 'git-network' },
  { key: 'fullGym', label: { es: 'Gimnasio completo', en: 'Full gym' }, icon: 'fitness' },
] as const;

export type EquipmentKey = (typeof EQUIPMENT)[number]['key'];

/** The words of questionnaires, of older records and of the plan engine. */
export const EQUIPMENT_WORDS: Record<string, EquipmentKey> = {
  home: 'bodyweight',
  none: 'bodyweight',
  band: 'bands',
  kettlebell: 'dumbbells',
  gym: 'fullGym',
  barbell: 'fullGym',
  cables: 'fullGym',
  machines: 'fullGym',
};
