import { useEffect, useMemo, useState } from 'react';
import type { SectionCardMeta } from '#/data/profile/sectionCards';
import {
  adaptiveOrder,
  autoOrderEnabled,
  type BlockUsage,
  daypartBoosts,
  pinsFor,
  splitDormant,
  togglePin,
  withAutoOrder,
} from '#/rules/home/blockOrder';
import {
  keptLayout,
  orchestrateSectionLayout,
  reconcileSectionLayout,
  type SectionLayout,
  withSectionLayout,
} from '#/rules/profile/sectionLayout';
import { routeVisible } from '#/services/modules';
import { useApp } from '#/state/app';
import { beginCounting, blockUse } from '#/storage/blockUse';
import { useLeaving } from '#/ui/useLeaving';

/** How often the cards were used before this visit. Null until it is loaded. */
type Learned = { usage: BlockUsage; at: Date } | null;

const learn = (): Learned => (blockUse.isRead() ? { usage: blockUse.peek(), at: new Date() } : null);

/**
 * How often the cards are used. New taps only count from the next visit on, so that no card moves while the user reads
 * the page.
 */
function useLearned(section: string): Learned {
  const [learned, setLearned] = useState(learn);
  useEffect(() => {
    beginCounting(section);
    let isHere = true;
    void blockUse.get().then(() => isHere && setLearned((known) => known ?? learn()));
    return () => {
      isHere = false;
    };
  }, [section]);
  useLeaving(() => setLearned(learn()));
  return learned;
}

const isInUse = ({ areas }: SectionCardMeta) => !areas || areas.some(routeVisible);

/** The cards of a section in their current order, and the functions that change it. */
export function useSectionCards(
  section: string,
  cards: readonly SectionCardMeta[],
  /** Cards for which the user has data, such as debts. They are shown again if they were hidden. */
  called: readonly string[] = [],
) {
  const { personalization, setPersonalization, activatedModules } = useApp();
  const learned = useLearned(section);
  const kept = keptLayout(personalization, section);
  const isAuto = autoOrderEnabled(personalization, section);
  const pins = pinsFor(personalization, section);
  const [chosenIds, pinIds, calledIds] = [kept.chosen, pins, called].map((ids) => ids.join());

  // biome-ignore lint/correctness/useExhaustiveDependencies: lists of ids are compared by what they say; which modules are in use is known to `routeVisible`
  const layout = useMemo(() => {
    const whole = orchestrateSectionLayout(reconcileSectionLayout(cards, kept.order), called, kept.chosen);
    const known = new Map(cards.map((card) => [card.id, card]));
    const inUse = whole.filter(({ id }) => isInUse(known.get(id)!));
    const fixed = [...pins, ...cards.filter(({ alwaysOn }) => alwaysOn).map(({ id }) => id)];
    const usage = learned?.usage[section];
    const now = learned?.at ?? new Date();
    const boosts = daypartBoosts(section, now);
    const ordered = isAuto ? adaptiveOrder({ layout: inUse, usage, fixed, now, boosts }) : inUse;
    // Only while the app orders the cards does it put any away, and none that the user has shown by hand.
    const { active, dormant } = isAuto
      ? splitDormant({ layout: ordered, usage, fixed: [...fixed, ...called, ...kept.chosen], now })
      : { active: ordered, dormant: [] };
    const shown = (entries: SectionLayout) => entries.filter(({ visible }) => visible).map(({ id }) => id);
    return { whole, ordered, active: shown(active), dormant: shown(dormant) };
  }, [cards, section, learned, kept.order, chosenIds, pinIds, calledIds, isAuto, activatedModules]);

  /** Stores a new order. Cards of hidden modules keep their position. */
  function arrange(order: SectionLayout): void {
    const before = new Map(layout.ordered.map(({ id, visible }) => [id, visible]));
    const changed = order.filter(({ id, visible }) => before.get(id) !== visible).map(({ id }) => id);
    const next = [...order];
    const whole = layout.whole.map((entry) => (before.has(entry.id) ? next.shift()! : entry));
    setPersonalization((all) => withSectionLayout(all, section, whole, changed));
  }

  return {
    isReady: learned !== null,
    active: layout.active,
    dormant: layout.dormant,
    /** The cards in the order in which they are shown. */
    layout: layout.ordered,
    arrange,
    isAuto,
    toggleAuto: () =>
      setPersonalization((all) => withAutoOrder(all, section, !autoOrderEnabled(all, section))),
    pins,
    pin: (id: string) =>
      setPersonalization((all) => ({
        ...all,
        sectionPins: { ...all.sectionPins, [section]: togglePin(pinsFor(all, section), id) },
      })),
  };
}
