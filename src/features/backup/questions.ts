import { t } from '#/i18n/t';
import { codeOfCopy, lastBackup } from '#/services/backup/cloud';
import { isSure } from '#/services/backup/shareCode';
import { chooseOption } from '#/services/optionSheet';
import { isInhabited } from '#/state/inhabited';
import { whenOf } from './whenOf';

/** Whether the backup to restore belongs to the user or to somebody else. */
export type Whose = 'own' | 'other';

const wordsOf = (step: 'deleting' | 'replacing' | 'restoring', icon: string) => ({
  icon,
  title: t(`backup.${step}.title`),
  message: t(`backup.${step}.message`),
  confirm: { label: t(`backup.${step}.confirm`), icon },
});

export const askToDelete = () => isSure(wordsOf('deleting', 'trash-outline'));
export const askToReplace = () => isSure(wordsOf('replacing', 'cloud-upload-outline'));

/** Asks before the data on this phone is replaced. */
export async function askToRestore(whose: Whose, isOtherCode: boolean): Promise<boolean> {
  const words = wordsOf('restoring', 'cloud-download-outline');
  if (whose === 'other') return isSure({ ...words, message: t('backup.restoring.messageOther') });
  // The phone will use the code of the restored backup. The user's earlier backup still needs the old code, so it is
  // shown once more.
  const code = isOtherCode ? await codeOfCopy() : null;
  const made = isOtherCode ? 0 : await lastBackup.get();
  if (made) return isSure({ ...words, message: t('backup.restoring.messageOf', { when: whenOf(made) }) });
  return isSure(code ? { ...words, message: t('backup.restoring.messageCode'), code } : words);
}

/** If the phone already contains data, the backup may belong to somebody else. Null if the user cancels. */
export async function askWhose(): Promise<Whose | null> {
  if (!(await isInhabited())) return 'own';
  return chooseOption<Whose>({
    icon: 'person-circle-outline',
    title: t('backup.whose.title'),
    message: t('backup.whose.message'),
    options: [
      { label: t('backup.whose.own'), icon: 'checkmark', value: 'own' },
      { label: t('backup.whose.other'), icon: 'people-outline', value: 'other' },
    ],
  });
}
