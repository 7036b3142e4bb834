import { t } from '#/i18n/t';
import type { Limits } from './safety';

type Guess = Pick<Limits, 'isGuessed'>;

/** What is said to somebody for whom fasting is unsafe. Notes may be mistaken: of them nothing is told for certain. */
export const fastingCaution = ({ isGuessed }: Guess): { title: string; body: string } =>
  isGuessed
    ? { title: t('fasting.unsafe.guessed'), body: t('profile.guessed.harms') }
    : { title: t('fasting.unsafe.title'), body: t('fasting.unsafe.body') };

/** What is said beside a habit or a goal that would harm. */
export const habitCaution = ({ isGuessed }: Guess): string =>
  t(isGuessed ? 'profile.guessed.harms' : 'habits.harms');
