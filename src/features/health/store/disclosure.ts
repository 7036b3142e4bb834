import { t } from '#/i18n/t';
import { chooseOption } from '#/services/optionSheet';

/** What is read and what for, said before the system asks. Whoever closes the sheet, or never sees it, says no. */
export async function confirmHealthDisclosure(): Promise<boolean> {
  const goesOn = await chooseOption({
    title: t('health.disclosure.title'),
    message: t('health.disclosure.message'),
    icon: 'heart-outline',
    options: [{ label: t('health.disclosure.allow'), tone: 'primary', value: true }],
  });
  return goesOn === true;
}
