/** Random base-36 digits, always as many as asked for. */
export const randomDigits = (count: number): string =>
  Array.from({ length: count }, () => Math.floor(Math.random() * 36).toString(36)).join('');

/** A short id that sorts by the time it was made. */
export const uid = (): string => Date.now().toString(36) + randomDigits(6);

/** A stable short name for a text: the same text always gives the same digits. Not a secret, not a signature. */
export function djb2(text: string): string {
  let hash = 5381;
  for (let at = 0; at < text.length; at++) hash = ((hash << 5) + hash + text.charCodeAt(at)) | 0;
  return (hash >>> 0).toString(36);
}

/** "<prefix>_<epoch ms>_<six digits>": the ids of records that the app itself files. */
export const recordId = (prefix: string, nowMs: number = Date.now()): string =>
  `${prefix}_${nowMs}_${randomDigits(6)}`;
