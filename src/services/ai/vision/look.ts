import { isRecord } from '#/core/read';
import { visionCall } from '../ask';
import type { VisionOptions } from '../transport';

/** A photo as `shrinkForVision` makes it. */
export type Photo = { base64?: string | null; mime?: string; signal?: AbortSignal };

type Reading<T> = { read: (answer: Record<string, unknown>) => T | null };

/** A question whose answer is one record. Null where it fails, or where the answer can't be used. */
export const askRecord = <T>({ read, ...question }: VisionOptions & Reading<T>): Promise<T | null> =>
  visionCall({ ...question, read: (answer) => (isRecord(answer) ? read(answer) : null) });

/** The same about a photo; without one nothing is asked. */
export const lookAt = async <T>(
  { base64, mime, signal }: Photo,
  question: Omit<VisionOptions, keyof Photo> & Reading<T>,
): Promise<T | null> =>
  typeof base64 === 'string' && base64 ? askRecord({ ...question, base64, mime, signal }) : null;
