import { t } from '#/i18n/t';
import { shareText } from '#/platform/shareText';
import { showToast } from '../toast';

/** Gives the user their code to keep, wherever they will find it again. */
export async function shareCode(code: string): Promise<void> {
  const message = t('backup.shareMessage', { brand: t('brand.name'), code });
  const how = await shareText(message).catch(() => 'dismissed');
  if (how === 'copied') showToast({ tone: 'success', message: t('backup.codeCopied') });
}
