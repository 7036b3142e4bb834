/*
 * Shows the fasting caution for the user's limits, or a question in its place where these are only
 * guessed.
 */
import { t } from '#/i18n/t';
import { fastingCaution } from '#/rules/profile/cautions';
import { useApp } from '#/state/app';
import { HealthRemark } from './HealthRemark';

/** Tells somebody for whom fasting is unsafe. */
export function FastingHarms() {
  const { title, body } = fastingCaution(useApp().limits);
  return <HealthRemark name={title} told={body} guessed={t('profile.guessed.doubt')} />;
}
