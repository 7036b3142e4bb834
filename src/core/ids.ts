/** Random base-36 digits, always as many as asked for. */
export const randomDigits = (count: number): string =>
  Array.from({ length: count }, () => Math.floor(Math.random() * 36).toString(36)).join('');

/** Ids of eight digits of time: from 2000 to the year 2059. */
const [EARLIEST_ID, LATEST_ID] = [Date.UTC(2000), 36 ** 8];

/** A short id that sorts by the time it was made. */
export const uid = (): string => Date.now().toString(36) + randomDigits(6);

/** When such an id was made; null for an id of another kind. */
export function uidTime(id: unknown): number | null {
  const ms = typeof id === 'string' && /^[0-9a-z]{14}$/.test(id) ? Number.parseInt(id.slice(0, -6), 36) : 0;
  return ms > EARLIEST_ID && ms < LATEST_ID ? ms : null;
}

/** A stable short name for a text: the same text always gives the same digits. Not a secret, not a signature. */
export function djb2(text: string): string {
  let hash = 5381;
  for (let at = 0; at < text.length; at++) hash = ((hash << 5) + hash + text.charCodeAt(at)) | 0;
  return (hash >>> 0).toString(36);
}

/** "<prefix>_<epoch ms>_<six digits>": the ids of records that the app itself files. */
export const recordId = (prefix: string, nowMs: number = Date.now()): string =>
  `${prefix}_${nowMs}_${randomDigits(6)}`;
