import { t } from '#/i18n/t';
import type { Limits } from './safety';

type Guess = Pick<Limits, 'isGuessed'>;
type Fasting = Guess & Partial<Pick<Limits, 'mustNotFast' | 'isIll'>>;

/** Whether nobody should begin a fast: by their health, or as they are vomiting or have a fever these days. */
export const fastingHarms = ({ mustNotFast, isIll }: Fasting): boolean => Boolean(mustNotFast || isIll);

/** What is said to somebody for whom fasting is unsafe. Notes may be mistaken: of them nothing is told for certain. */
export const fastingCaution = ({ isGuessed, isIll }: Fasting): { title: string; body: string } => {
  if (isIll) return { title: t('fasting.unsafe.ill'), body: t('fasting.unsafe.illBody') };
  return isGuessed
    ? { title: t('fasting.unsafe.guessed'), body: t('profile.guessed.harms') }
    : { title: t('fasting.unsafe.title'), body: t('fasting.unsafe.body') };
};

/** What is said beside a habit or a goal that would harm. */
export const habitCaution = ({ isGuessed }: Guess): string =>
  t(isGuessed ? 'profile.guessed.harms' : 'habits.harms');
