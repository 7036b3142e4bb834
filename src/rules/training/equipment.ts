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
