import { t } from '#/i18n/t';
import { isOutOfReach } from './call';

const KNOWN = {
  'not-configured': 'noBackend',
  'empty-code': 'emptyCode',
  'invalid-code': 'invalidCode',
  'wrong-kind': 'wrongKind',
  'pair-full': 'pairFull',
  'no-rate': 'noRate',
  missing: 'missing',
  'not-member': 'notMember',
} as const;

/** What the user is told when something with a group has failed. */
export function problemText(error: string | null | undefined): string {
  const known = Object.hasOwn(KNOWN, error ?? '') ? KNOWN[error as keyof typeof KNOWN] : null;
  if (known) return t(`community.problem.${known}`);
  if (/^Too many/.test(error ?? '')) return t('community.problem.tooMany');
  return t(isOutOfReach(error ?? undefined) ? 'community.problem.offline' : 'community.problem.other');
}
