import { createContext, useContext } from 'react';
import type { Section } from './useSection';

/** What the parts of a section's page know of it. */
export type SectionPage = {
  section: Section;
  /** Said after the questions, until it is closed. */
  note: { title: string; text: string; isArranged: boolean } | null;
  closeNote: () => void;
  /** Opens the sheet where the user arranges the page. */
  customize: () => void;
};

const Page = createContext<SectionPage | null>(null);

export const SectionPageProvider = Page.Provider;

export function useSectionPage(): SectionPage {
  const page = useContext(Page);
  if (!page) throw new Error('A part of a section stands inside a SectionScreen');
  return page;
}
