import { listOr, own, readText } from '#/core/read';
import { EQUIPMENT, EQUIPMENT_WORDS, type EquipmentKey } from '#/data/training/equipment';

const isKey = (word: string): word is EquipmentKey => EQUIPMENT.some(({ key }) => key === word);

function keyOf(word: unknown): EquipmentKey | null {
  const written = readText(word) ?? '';
  if (isKey(written)) return written;
  return own(EQUIPMENT_WORDS, written) ?? null;
}

/** The equipment that a list or set of words means, each once, in its order. */
export const readEquipment = (words: unknown): EquipmentKey[] => [
  ...new Set((words instanceof Set ? [...words] : listOr(words)).map(keyOf).filter((key) => key !== null)),
];

/** With what an exercise of the library is done, for each word that names some of a gym's equipment alone. */
const TOOLS: Readonly<Record<string, string>> = {
  barbell: 'barbell',
  cables: 'cables',
  machines: 'machine',
  dumbbells: 'dumbbells',
  kettlebell: 'dumbbells',
};

/** Whether an exercise can be done with what was named. Where nothing was, or a whole gym, all is at hand. */
export function isAtHand(tool: string, equipment: readonly string[]): boolean {
  const keys = readEquipment(equipment);
  if (tool === 'band') return keys.includes('bands');
  if (!keys.length || equipment.some((word) => keyOf(word) === 'fullGym' && !own(TOOLS, word))) return true;
  return equipment.some((word) => own(TOOLS, word) === tool);
}
