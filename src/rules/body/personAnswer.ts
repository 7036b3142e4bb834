/** The model looks at a square of so many points, its colours from 0 to 1. */
export const MODEL_SIDE = 256;

/** Whether a person is in the picture at all (0 to 1), and for each point whether it is theirs: above 0 it is. */
export type PersonAnswer = { presence: number; mask: Float32Array };

/** The model answers five questions at once; two of them are ours, and told by how long their answers are. */
export function personIn(answers: readonly Float32Array[]): PersonAnswer {
  const mask = answers.find(({ length }) => length === MODEL_SIDE * MODEL_SIDE);
  const presence = answers.find(({ length }) => length === 1);
  if (!mask || !presence) throw new Error('The model gave no picture of a person');
  return { presence: presence[0]!, mask };
}
