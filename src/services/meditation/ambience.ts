import { wavOf } from '#/core/wav';
import type { AmbientId } from '#/data/meditation/programs';
import { findSound, saveSound } from '#/platform/soundFiles';
import { makeAmbience, RATE } from './sounds';

const making = new Map<string, Promise<string>>();

async function keepAmbience(name: string, id: AmbientId | null): Promise<string> {
  const known = await findSound('kept', name);
  return known ?? saveSound('kept', name, wavOf(await makeAmbience(id), RATE));
}

/** Where a background lies. The first time it takes a moment: call this as soon as it is chosen. */
export function ambience(id: AmbientId | null): Promise<string> {
  const name = `ambience-${id ?? 'silence'}.wav`;
  const asked = making.get(name) ?? keepAmbience(name, id).finally(() => making.delete(name));
  making.set(name, asked);
  return asked;
}
