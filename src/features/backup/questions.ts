import { t } from '#/i18n/t';
import { chooseOption } from '#/services/optionSheet';
import { isInhabited } from '#/state/inhabited';

/** Whose copy is restored: the user's own, or somebody else's. */
export type Whose = 'own' | 'other';

type Step = 'deleting' | 'replacing' | 'restoring';

/** Asked before something is lost. */
const isSure = async (step: Step, icon: string, message = t(`backup.${step}.message`)): Promise<boolean> => {
  const confirm = { label: t(`backup.${step}.confirm`), icon, tone: 'destructive', value: true } as const;
  return (
    (await chooseOption({ icon, title: t(`backup.${step}.title`), message, options: [confirm] })) ?? false
  );
};

export const askToDelete = () => isSure('deleting', 'trash-outline');
export const askToReplace = () => isSure('replacing', 'cloud-upload-outline');
export const askToRestore = (whose: Whose) =>
  isSure(
    'restoring',
    'cloud-download-outline',
    t(whose === 'own' ? 'backup.restoring.message' : 'backup.restoring.messageOther'),
  );

/** On a phone on which somebody lives, a copy may be anybody's. Null when the user has thought better of it. */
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
