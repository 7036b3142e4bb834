/** The model looks at a square of so many points, its colours from 0 to 1. */
export const MODEL_SIDE = 256;

/** Whether a person is in the picture at all (0 to 1), and for each point whether it is theirs: above 0 it is. */
export type PersonAnswer = { presence: number; mask: Float32Array };

/** The model has five outputs. The two that are used here are recognised by their length. */
export function personIn(answers: readonly Float32Array[]): PersonAnswer {
  const mask = answers.find(({ length }) => length === MODEL_SIDE * MODEL_SIDE);
  const presence = answers.find(({ length }) => length === 1);
  if (!mask || !presence) throw new Error('The model gave no picture of a person');
  return { presence: presence[0]!, mask };
}
