import { t } from '#/i18n/t';
import { chooseOption } from '#/services/optionSheet';

/**
 * Explains what the app will read and why, before the system asks for permission. Anything but a tap on "allow" counts
 * as no.
 */
export async function confirmHealthDisclosure(): Promise<boolean> {
  const goesOn = await chooseOption({
    title: t('health.disclosure.title'),
    message: t('health.disclosure.message'),
    icon: 'heart-outline',
    options: [{ label: t('health.disclosure.allow'), tone: 'primary', value: true }],
  });
  return goesOn === true;
}
