import { noteFailure } from '#/core/failure';
import { readNumber } from '#/core/read';
import { keyValue } from '#/platform/keyValue';

export type UpdateInfo = {
  updateAvailable: boolean;
  latestVersion?: string;
  latestVersionCode?: number | string;
  message?: string;
  url?: string;
};

const DISMISSED_KEY = '@gavro:updateDismissedCode';

/** There is no source for new versions yet, so this always answers "none". */
export const checkForUpdate = async (): Promise<UpdateInfo> => ({ updateAvailable: false });

/** Remembers which version the user didn't want to hear of. */
export async function dismissUpdate(code?: number | string): Promise<void> {
  const version = Math.trunc(readNumber(code) ?? 0);
  await keyValue.set(DISMISSED_KEY, String(version)).catch(noteFailure);
}
