import { t } from '#/i18n/t';
import type { Doubt } from '#/rules/questionnaire/engine';
import { chooseOption } from '#/services/optionSheet';

/** Asks whether a figure is meant as it was typed. Where there is no doubt, nobody is asked. */
export const isMeant = async (doubt: Doubt | null | undefined): Promise<boolean> =>
  !doubt ||
  (await chooseOption({
    icon: 'help-circle-outline',
    title: doubt.question,
    message: doubt.reason,
    cancelLabel: t('profile.doubt.correct'),
    options: [{ label: t('profile.doubt.meant'), icon: 'checkmark', value: true }],
  })) === true;
