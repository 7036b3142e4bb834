import { useEffect } from 'react';
import { noteFailure } from '#/core/failure';
import { COUPLE_CATEGORIES } from '#/data/money/couple';
import { fmtMoney } from '#/i18n/money';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { ownCurrency } from '#/rules/money/currency';
import type { CoupleCategory, Partner } from '#/rules/money/record';
import { DISCONNECTED } from '#/rules/money/withOthers/coupleSpace';
import { coupleChanges, coupleSpace } from '#/services/community/couple';
import { COUPLE_PARTS, syncCouple } from '#/state/actions/couple';
import { useApp } from '#/state/app';
import type { AppState } from '#/state/running';
import { useStored } from '#/storage/stored';
import { type GroupLook, useGroup } from '#/ui/useGroup';

/** While the screen is open, changes that couldn't be sent are sent again at this interval. */
const AGAIN = 10_000;

export type CoupleLook = {
  app: AppState;
  /** Empty if no space is connected. */
  groupId: string;
  group: GroupLook;
  /** Whether the partner has ever joined. */
  hasPartner: boolean;
  /** They have been there, and their phone no longer follows the space. */
  hasPartnerLeft: boolean;
  /** The partner's name, or null if it is unknown. */
  name: string | null;
  /** The number of changes that weren't sent yet. */
  waiting: number;
  currency: string;
  write: (amount: number) => string;
};

/** The partner's name, or "your partner", for use within or at the beginning of a sentence. */
export const partnerName = ({ name }: Pick<CoupleLook, 'name'>): string => name ?? t('couple.someone');

/** The two people as options for "Who pays?". */
export const partnerOptions = (look: CoupleLook): { key: Partner; label: string }[] => [
  { key: 'me', label: t('couple.you') },
  { key: 'partner', label: look.name ?? t('couple.partner') },
];

/** The name of a category. The default ones are translated for each reader, whatever language the plan was made in. */
export function faceOf(
  key: string,
  categories: readonly CoupleCategory[] = [],
): { icon: string; label: string } {
  const known = COUPLE_CATEGORIES.find((category) => category.key === key);
  const own = categories.find((category) => category.key === key);
  return { icon: known?.icon ?? 'pricetag-outline', label: known ? pickText(known) : own?.label || key };
}

/** The couple's shared data, kept up to date while the screen is open. */
export function useCouple(): CoupleLook {
  const app = useApp();
  const groupId = useStored(coupleSpace)?.groupId ?? '';
  const waiting = useStored(coupleChanges).length;
  const group = useGroup(groupId || null, COUPLE_PARTS);
  const partner = group.members.find(({ user_id }) => user_id !== group.userId);
  const hasPartner = partner !== undefined || group.expenses.length > 0;
  // biome-ignore lint/correctness/useExhaustiveDependencies: whatever is new in the space, or waits to go there
  useEffect(() => void syncCouple(app).catch(noteFailure), [app, group, waiting]);

  const { reload } = group;
  const hasToWait = waiting > 0 && hasPartner;
  useEffect(() => {
    if (!hasToWait) return;
    const timer = setInterval(() => void reload(), AGAIN);
    return () => clearInterval(timer);
  }, [hasToWait, reload]);

  const currency = app.coupleBudget.currency ?? ownCurrency(app.budget);
  return {
    app,
    groupId,
    group,
    hasPartner,
    hasPartnerLeft: hasPartner && group.knows('members') && (!partner || partner.status === DISCONNECTED),
    name: partner?.display_name ?? null,
    waiting,
    currency,
    write: (amount) => fmtMoney(amount, currency),
  };
}
