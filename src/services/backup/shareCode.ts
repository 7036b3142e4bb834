import { t } from '#/i18n/t';
import { shareText } from '#/platform/shareText';
import { chooseOption } from '../optionSheet';
import { showToast } from '../toast';

/** Gives the user their code to keep, wherever they will find it again. */
export async function shareCode(code: string): Promise<void> {
  const message = t('backup.shareMessage', { brand: t('brand.name'), code });
  const how = await shareText(message).catch(() => 'dismissed');
  if (how === 'copied') showToast({ tone: 'success', message: t('backup.codeCopied') });
}

type Confirmation = Omit<Parameters<typeof chooseOption>[0], 'options' | 'toKeep'> & {
  confirm: { label: string; icon: string };
  /** The recovery code, where this phone forgets it afterwards: it is shown and can be shared first. */
  code?: string | null;
};

/** Asks before something is lost. */
export async function isSure({ confirm, code, ...sheet }: Confirmation): Promise<boolean> {
  const share = { label: t('backup.share'), icon: 'share-outline', value: 'share' } as const;
  const go = { ...confirm, tone: 'destructive', value: 'sure' } as const;
  for (;;) {
    const choice = await chooseOption<'share' | 'sure'>({
      ...sheet,
      toKeep: code ?? undefined,
      options: code ? [share, go] : [go],
    });
    if (choice !== 'share' || !code) return choice === 'sure';
    await shareCode(code);
  }
}
