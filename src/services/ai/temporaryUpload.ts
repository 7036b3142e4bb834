import { noteFailure } from '#/core/failure';
import { textList } from '#/core/read';
import { createStored } from '#/storage/stored';
import type { PrivateUpload } from '../backendFiles';

/** Uploads not yet known to be deleted: the app may be closed, or the connection lost, while a call is running. */
const uploaded = createStored<string[]>({
  key: '@gavro:temporaryUploads',
  initial: [],
  read: (paths) => textList(paths),
});

const UPLOAD_MS = 60_000;

async function remove(path: string): Promise<void> {
  const { deleteDocUpload } = await import('../backendFiles');
  if (await deleteDocUpload(path)) await uploaded.set((paths) => paths.filter((kept) => kept !== path));
}

/** Deletes uploads that an earlier run of the app could not delete any more. */
export async function deleteLeftUploads(): Promise<void> {
  for (const path of await uploaded.get()) await remove(path);
}

/** What an AI is given to read: the file itself, or a link to it that soon expires. */
export type Material = { base64?: string; fileUrl?: string };

type LargeFile = {
  base64: string;
  /** Up to this size, in bytes, a file travels with the question. */
  inlineLimit: number;
  upload: () => Promise<PrivateUpload | null>;
  signal?: AbortSignal;
};

/** How many bytes a text in base64 stands for. */
const sizeOf = (base64: string) => Math.floor(base64.length * 0.75);

/**
 * Runs a call with a file. A large one is uploaded first, and the call gets its link; null where that failed. The
 * upload is deleted afterwards, whatever happens to the call.
 */
export async function withTemporaryUpload<T>(
  { base64, inlineLimit, upload, signal }: LargeFile,
  call: (material: Material | null) => Promise<T>,
): Promise<T> {
  if (sizeOf(base64) <= inlineLimit) return call({ base64 });
  const uploading = upload().then(async (file) => {
    if (file) await uploaded.set((paths) => [...paths, file.path]);
    return file;
  });
  const file = await Promise.race([uploading, givenUp(signal)]);
  try {
    return await call(file && { fileUrl: file.signedUrl });
  } finally {
    // Not awaited. Also deletes an upload that was given up and arrived all the same.
    void uploading.then((late) => late && remove(late.path)).catch(noteFailure);
  }
}

const givenUp = (signal?: AbortSignal) =>
  new Promise<null>((resolve) => {
    const stop = () => resolve(null);
    setTimeout(stop, UPLOAD_MS);
    signal?.addEventListener('abort', stop);
    if (signal?.aborted) stop();
  });
