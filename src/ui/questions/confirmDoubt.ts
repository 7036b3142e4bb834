import { t } from '#/i18n/t';
import type { Doubt } from '#/rules/questionnaire/engine';
import { chooseOption } from '#/services/optionSheet';

/** Asks whether an unusual value is correct. Without a `doubt` the answer is yes. */
export const confirmDoubt = async (doubt: Doubt | null | undefined): Promise<boolean> =>
  !doubt ||
  (await chooseOption({
    icon: 'help-circle-outline',
    title: doubt.question,
    message: doubt.reason,
    cancelLabel: t('profile.doubt.correct'),
    options: [{ label: t('profile.doubt.meant'), icon: 'checkmark', value: true }],
  })) === true;
