import { noteFailure } from '#/core/failure';
import { keyValue } from '#/platform/keyValue';
import { settings } from '#/platform/settings';

/** The version that servers are told. */
export const APP_VERSION_NAME = settings.version;
export const APP_VERSION_CODE = settings.versionCode;

const DEVICE_KEY = '@gavro:deviceId';

/** A random UUID (version 4). */
export function uuid(): string {
  const bytes = crypto.getRandomValues(new Uint8Array(16));
  bytes[6] = (bytes[6]! & 0x0f) | 0x40;
  bytes[8] = (bytes[8]! & 0x3f) | 0x80;
  const hex = Array.from(bytes, (byte) => byte.toString(16).padStart(2, '0')).join('');
  return hex.replace(/^(.{8})(.{4})(.{4})(.{4})(.{12})$/, '$1-$2-$3-$4-$5');
}

async function readOrMake(): Promise<string> {
  const made = uuid();
  try {
    const stored = await keyValue.get(DEVICE_KEY);
    if (stored) return stored;
    await keyValue.set(DEVICE_KEY, made);
  } catch (error) {
    noteFailure(error);
    // The id holds until the app is closed; the next start tries the store again.
  }
  return made;
}

let asked: Promise<string> | null = null;
let known: string | null = null;

/** The random name of this install, which tells nothing about its user. */
export function getDeviceId(): Promise<string> {
  asked ??= readOrMake().then((id) => {
    known = id;
    return id;
  });
  return asked;
}

/** The same where it has been read already, else null. */
export const peekDeviceId = (): string | null => known;
