import { useContext, useMemo, useState } from 'react';
import type { SectionCardMeta } from '#/data/profile/sectionCards';
import type { SectionPanel } from '#/rules/profile/section';
import { registryFor } from '#/rules/profile/sectionLayout';
import { AreaCards } from './areaCards';
import type { CardLoaders } from './SectionCards';
import { useSectionCards } from './useSectionCards';

type Content = {
  /** The section's own cards, each loaded when first drawn. Other areas can add more. */
  cards?: CardLoaders;
  /**
   * The areas of the section, the most relevant first. If an area has the same key as a card, it has the same position.
   */
  areas?: readonly SectionPanel[];
  /** Cards for which the user has data. They are shown again if they were hidden. */
  called?: readonly string[];
  /** The names and the default order of the cards, for a section that isn't in `data/profile/sectionCards.ts`. */
  registry?: readonly SectionCardMeta[];
};

const NO_CARDS: CardLoaders = {};

/** Returns the same array while it contains the same cards, so that the order isn't computed on every render. */
function useSameCards(offered: readonly SectionCardMeta[]): readonly SectionCardMeta[] {
  const idsOf = (cards: readonly SectionCardMeta[]) => cards.map(({ id }) => id).join();
  const [known, setKnown] = useState(offered);
  if (idsOf(known) !== idsOf(offered)) setKnown(offered);
  return known;
}

export type Section = ReturnType<typeof useSection>;

/** The content of a section's page, in the order that fits the user. `id` also decides its colour and hills. */
export function useSection(
  id: string,
  { cards: own = NO_CARDS, areas = [], called, registry = registryFor(id) }: Content = {},
) {
  const brought = useContext(AreaCards)[id];
  const cards = useMemo(() => ({ ...brought, ...own }), [brought, own]);
  const known = useSameCards(
    registry.filter((card) => cards[card.id] || areas.some(({ key }) => key === card.id)),
  );
  const page = useSectionCards(id, known, called);
  const arranged = [...page.active, ...page.dormant].flatMap(
    (place) => areas.find(({ key }) => key === place) ?? [],
  );
  const others = areas.filter(({ key }) => !known.some((card) => card.id === key));
  return {
    id,
    loaders: cards,
    /** The cards that the user can order and hide. */
    known,
    areas: [...arranged, ...others],
    ...page,
  };
}
