import { useContext, useMemo, useState } from 'react';
import type { SectionCardMeta } from '#/data/profile/sectionCards';
import type { SectionPanel } from '#/rules/profile/section';
import { registryFor } from '#/rules/profile/sectionLayout';
import { AreaCards } from './areaCards';
import type { CardLoaders } from './SectionCards';
import { useSectionCards } from './useSectionCards';

type Content = {
  /** The page's own cards, each loaded when it is drawn. Other areas add theirs. */
  cards?: CardLoaders;
  /** The areas of the section, most relevant first. One with the key of a card is arranged as that card is. */
  areas?: readonly SectionPanel[];
  /** Cards for which the user has records now: they are shown again if they were hidden. */
  called?: readonly string[];
  /** How the cards are called and ordered, for a section that isn't in `data/profile/sectionCards.ts`. */
  registry?: readonly SectionCardMeta[];
};

const NO_CARDS: CardLoaders = {};

/** The same list as long as it holds the same cards, so that the order isn't worked out with every drawing. */
function useSameCards(offered: readonly SectionCardMeta[]): readonly SectionCardMeta[] {
  const idsOf = (cards: readonly SectionCardMeta[]) => cards.map(({ id }) => id).join();
  const [known, setKnown] = useState(offered);
  if (idsOf(known) !== idsOf(offered)) setKnown(offered);
  return known;
}

export type Section = ReturnType<typeof useSection>;

/** What stands on the page of a section, in the order that suits its user. `id` also gives it colour and skyline. */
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
    /** What the user can arrange. */
    known,
    areas: [...arranged, ...others],
    ...page,
  };
}
