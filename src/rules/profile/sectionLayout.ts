import { listOr, own } from '#/core/read';
import { SECTION_REGISTRIES, type SectionCardMeta } from '#/data/profile/sectionCards';
import type { SchoolPayment } from '#/rules/household/record';
import type { RegistroBook } from '#/rules/records/record';
import type { HomeSectionEntry, KeptLayout, Personalization } from './record';

// How the cards of a section are arranged: which there are is fixed, their order and which are shown is the user's.

export type SectionLayout = HomeSectionEntry[];

/** A section by its name, or the cards of one that stands in no register. */
export type SectionCards = string | readonly SectionCardMeta[];

export const registryFor = (section: SectionCards): readonly SectionCardMeta[] =>
  typeof section === 'string' ? (own(SECTION_REGISTRIES, section) ?? []) : section;

export const metaMapFor = (section: SectionCards): ReadonlyMap<string, SectionCardMeta> =>
  new Map(registryFor(section).map((card) => [card.id, card]));

const orderOf = (card?: SectionCardMeta) => card?.defaultOrder ?? Number.POSITIVE_INFINITY;

/** The page of somebody who hasn't arranged it. */
export const defaultSectionLayout = (section: SectionCards): SectionLayout =>
  [...registryFor(section)]
    .sort((a, b) => (orderOf(a) === orderOf(b) ? 0 : orderOf(a) - orderOf(b)))
    .map(({ id, waits }) => ({ id, visible: !waits }));

/**
 * A stored arrangement as it fits the cards of today: those that are no more fall out, and a new one stands before the
 * first card that would come after it.
 */
export function reconcileSectionLayout(section: SectionCards, saved?: SectionLayout): SectionLayout {
  if (!saved) return defaultSectionLayout(section);
  const known = metaMapFor(section);
  const layout: SectionLayout = [];
  const taken = new Set<string>();
  for (const { id, visible } of saved) {
    const card = known.get(id);
    if (!card || taken.has(id)) continue;
    taken.add(id);
    layout.push({ id, visible: card.alwaysOn || visible });
  }
  for (const card of known.values()) {
    if (taken.has(card.id)) continue;
    const after = layout.findIndex(({ id }) => orderOf(known.get(id)) > orderOf(card));
    layout.splice(after < 0 ? layout.length : after, 0, { id: card.id, visible: !card.waits });
  }
  return layout;
}

/** Hidden cards come back where the user's life calls for them, unless they were hidden by hand. */
export function orchestrateSectionLayout(
  layout: SectionLayout,
  called: readonly string[],
  ownChoice: readonly string[] = [],
): SectionLayout {
  const returns = ({ id, visible }: HomeSectionEntry) =>
    !visible && called.includes(id) && !ownChoice.includes(id);
  return layout.some(returns)
    ? layout.map((entry) => (returns(entry) ? { ...entry, visible: true } : entry))
    : layout;
}

/** Hides all but these cards, and those that are always there. */
export const slimSectionLayout = (
  section: SectionCards,
  layout: SectionLayout,
  keep: readonly string[],
): SectionLayout => {
  const stays = new Set([
    ...keep,
    ...registryFor(section)
      .filter(({ alwaysOn }) => alwaysOn)
      .map(({ id }) => id),
  ]);
  return layout.map((entry) =>
    entry.visible && !stays.has(entry.id) ? { ...entry, visible: false } : entry,
  );
};

/** What the money section knows of its user, as far as it calls for cards. */
export type MoneySignals = {
  state?: {
    budget?: { hasSetup?: boolean };
    debts?: { count?: number };
    goals?: { count?: number };
    subs?: { count?: number };
    payments?: { count?: number };
    couple?: { count?: number; connected?: boolean; owe?: number };
    accounts?: { count?: number; totalAssets?: number; netWorth?: number };
  };
  /** Of the section's own questions. */
  answers?: { goal?: unknown; priority?: unknown; couple?: unknown; market?: unknown };
  registros?: readonly RegistroBook[];
  rideBilling?: object | null;
  school?: readonly SchoolPayment[];
};

const BY_GOAL: Record<string, readonly string[]> = {
  save: ['goals-funds'],
  payoff: ['debts-payoff'],
  organize: ['budget-categories', 'net-worth', 'metrics-strip'],
};
const BY_PRIORITY: Record<string, readonly string[]> = {
  budget: ['budget-categories'],
  payments: ['upcoming-payments'],
  goal: ['goals-funds'],
  cut: ['subscriptions-audit', 'proactive-recommendations'],
};
const WITH_BUDGET = [
  'budget-categories',
  'economist-analysis',
  'proactive-recommendations',
  'inflation-impact',
  'metrics-strip',
  'money-life',
  'future-self',
];

/** The money cards that its user's money and answers call for. */
export function economiaSignalIds({
  state = {},
  answers = {},
  registros,
  rideBilling,
  school,
}: MoneySignals): string[] {
  const { budget, debts, goals, subs, payments, couple, accounts } = state;
  const some = (counted?: { count?: number }) => !!counted?.count;
  const hasAccounts = some(accounts) || !!accounts?.totalAssets || !!accounts?.netWorth;
  const isCouple = some(couple) || !!couple?.connected || (couple?.owe ?? 0) > 0;
  const hasFlows = some(debts) || some(goals) || !!rideBilling || !!school?.length;
  const called: readonly (readonly [unknown, readonly string[]])[] = [
    [some(debts), ['debts-payoff']],
    [some(goals), ['goals-funds']],
    [some(subs), ['subscriptions-audit']],
    [isCouple, ['couple-summary']],
    [budget?.hasSetup === true, WITH_BUDGET],
    [hasAccounts, ['net-worth', 'metrics-strip']],
    [some(payments), ['upcoming-payments']],
    [true, own(BY_GOAL, answers.goal) ?? []],
    [true, own(BY_PRIORITY, answers.priority) ?? []],
    [answers.couple === 'yes', ['couple-summary']],
    [listOr(answers.market).some(Boolean), ['market']],
    [registros?.length, ['registros']],
    [rideBilling, ['rides']],
    [hasFlows, ['auto-flows']],
  ];
  return [...new Set(called.flatMap(([holds, ids]) => (holds ? ids : [])))];
}

// ---------- what is kept of it ----------

/** The arrangement of a section, and the cards that its user has shown or hidden by hand. */
export const keptLayout = ({ sectionLayouts }: Personalization, section: string): KeptLayout =>
  sectionLayouts?.[section] ?? { chosen: [] };

/** The personalisation with a section arranged anew. What was shown or hidden by hand stays the user's choice. */
export function withSectionLayout(
  personalization: Personalization,
  section: string,
  layout: SectionLayout,
  changed: readonly string[] = [],
): Personalization {
  const { chosen } = keptLayout(personalization, section);
  const kept = { order: layout, chosen: [...new Set([...chosen, ...changed])] };
  return { ...personalization, sectionLayouts: { ...personalization.sectionLayouts, [section]: kept } };
}
