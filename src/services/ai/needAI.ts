import { t } from '#/i18n/t';
import { showToast } from '../toast';
import { findAI } from './hasAI';

/** `errors.noAi`, and what the user can do instead: "You can add the expense by hand." */
export const noAiText = (otherWay = ''): string => `${t('errors.noAi')} ${otherWay}`.trim();

/**
 * Call this before a camera, a file list or a field opens behind which only the AI reads. Without an AI the user reads so
 * now, not after taking the photo.
 */
export async function needAI(otherWay?: string): Promise<boolean> {
  if (await findAI()) return true;
  showToast({ message: noAiText(otherWay), tone: 'warn' });
  return false;
}
