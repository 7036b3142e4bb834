import { isRecord } from '#/core/read';
import { visionCall } from '../ask';
import type { VisionOptions } from '../transport';

/** Told why the picture could not be looked at; the answer is null then. Without it a failure is thrown. */
type Trouble = { onFailure?: (error: unknown) => void };

/** A photo as `shrinkForVision` makes it. */
export type Photo = { base64?: string | null; mime?: string; signal?: AbortSignal } & Trouble;

type Reading<T> = { read: (answer: Record<string, unknown>) => T | null } & Trouble;

/** A question whose answer is one record. Null where the answer can't be used. */
export const askRecord = <T>({
  read,
  onFailure,
  ...question
}: VisionOptions & Reading<T>): Promise<T | null> =>
  visionCall({
    ...question,
    read: (answer) => (isRecord(answer) ? read(answer) : null),
    otherwise:
      onFailure &&
      ((error) => {
        if (error) onFailure(error);
        return null;
      }),
  });

/** The same about a photo; without one nothing is asked. */
export const lookAt = async <T>(
  { base64, ...photo }: Photo,
  question: Omit<VisionOptions, keyof Photo> & Reading<T>,
): Promise<T | null> =>
  typeof base64 === 'string' && base64 ? askRecord({ ...question, ...photo, base64 }) : null;
