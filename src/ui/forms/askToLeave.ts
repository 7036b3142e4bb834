import { t } from '#/i18n/t';
import { chooseOption } from '#/services/optionSheet';

/** Asks before a form with unsaved changes closes. True if the user lets them go. */
export const askToLeave = async (): Promise<boolean> =>
  (await chooseOption({
    title: t('kit.unsaved.title'),
    message: t('kit.unsaved.message'),
    icon: 'create-outline',
    options: [{ label: t('kit.unsaved.leave'), tone: 'destructive', value: true }],
    cancelLabel: t('kit.unsaved.stay'),
  })) === true;
