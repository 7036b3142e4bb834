import { createContext, useContext } from 'react';
import type { Section } from './useSection';

/** The data that the parts of a section's page share. */
export type SectionPage = {
  section: Section;
  /** The message after the questions, shown until the user closes it. */
  note: { title: string; text: string; isArranged: boolean } | null;
  closeNote: () => void;
  /** Opens the sheet for ordering the cards. */
  customize: () => void;
  /** Whether all cards are drawn. What stands below them waits for it, so that it doesn't move while it is read. */
  isWhole: boolean;
  onWhole: () => void;
};

const Page = createContext<SectionPage | null>(null);

export const SectionPageProvider = Page.Provider;

export function useSectionPage(): SectionPage {
  const page = useContext(Page);
  if (!page) throw new Error('A part of a section stands inside a SectionScreen');
  return page;
}
