import { useNavigationState } from '@react-navigation/core';
import { createContext, type ReactNode, useContext, useEffect, useMemo, useState } from 'react';
import { noteFailure } from '#/core/failure';
import { sectionOf } from '#/data/modules';
import {
  type AccentColours,
  accentColoursOf,
  accentTokens,
  defaultAccent,
  type FocusedRoute,
  focusedRoute,
  isSection,
  resolveAccent,
  SECTION_ACCENTS,
  sectionGlowStyle,
} from '#/theme/accents';
import { useTheme } from './theme';

type AccentValue = { section?: string; accent?: string };

const AccentContext = createContext<AccentValue | null>(null);

const textOr = (value: unknown): string | undefined =>
  typeof value === 'string' && value !== '' ? value : undefined;

function Publish({ section, accent, children }: AccentValue & { children?: ReactNode }) {
  const value = useMemo(() => ({ section, accent }), [section, accent]);
  return <AccentContext.Provider value={value}>{children}</AccentContext.Provider>;
}

/** What stands below wears the colour of this route's section, or the one that the route was opened with. */
export function RouteAccent({ route, children }: { route?: FocusedRoute; children?: ReactNode }) {
  const { isDark } = useTheme();
  const section = sectionOf(route?.name);
  const fallback = SECTION_ACCENTS[section][isDark ? 'dark' : 'light'];
  return (
    <Publish
      section={textOr(route?.params?.section) ?? section}
      accent={resolveAccent({ route, isDark, fallback })}
    >
      {children}
    </Publish>
  );
}

/** What the root provider needs of the navigation container; before it is ready it has no state to read. */
type ContainerRef = {
  isReady?: () => boolean;
  getRootState?: () => unknown;
  addListener?: (event: 'state', listener: () => void) => () => void;
};

/** For what lies over the screens (sheets, notes): the colour of the section that is in sight. */
export function AccentRootProvider({
  children,
  containerRef,
}: {
  children?: ReactNode;
  containerRef?: ContainerRef | null;
}) {
  const [route, setRoute] = useState<FocusedRoute>();

  useEffect(() => {
    const follow = () => {
      try {
        if (containerRef?.isReady?.() !== false) setRoute(focusedRoute(containerRef?.getRootState?.()));
      } catch (error) {
        noteFailure(error);
        // The colour of the last route stays.
      }
    };
    if (!containerRef?.addListener) return;
    follow();
    return containerRef.addListener('state', follow);
  }, [containerRef]);

  return <RouteAccent route={route}>{children}</RouteAccent>;
}

/** The same for the navigator around a screen, as the tabs need it. */
export function SectionGlowProvider({ children }: { children?: ReactNode }) {
  const state = useNavigationState((navigation) => navigation);
  return <RouteAccent route={focusedRoute(state)}>{children}</RouteAccent>;
}

export { SectionGlowProvider as AccentProvider };

/** A fixed colour for what stands below. With neither section nor accent, cards there have no rim. */
export function AccentOverride({
  section,
  accent,
  children,
}: {
  section?: string | null;
  accent?: string | null;
  children?: ReactNode;
}) {
  const { isDark } = useTheme();
  const ofSection = isSection(section) ? SECTION_ACCENTS[section][isDark ? 'dark' : 'light'] : undefined;
  return (
    <Publish section={textOr(section)} accent={textOr(accent) ?? ofSection}>
      {children}
    </Publish>
  );
}

export function useAccent() {
  const { isDark } = useTheme();
  const { section = 'inicio', accent = defaultAccent(isDark) } = useContext(AccentContext) ?? {};
  return useMemo(
    () => ({
      section,
      accent,
      // Few ask for these, and many for the accent.
      get tokens() {
        return accentTokens(accent, isDark);
      },
      get glow() {
        return sectionGlowStyle(accent);
      },
    }),
    [section, accent, isDark],
  );
}

/** The rim of a card that waits; nothing where no section has a say. */
export const useSectionGlow = () => sectionGlowStyle(useContext(AccentContext)?.accent);

/**
 * What a component is tinted with when nobody names a colour: buttons and badges wear that of the place they stand
 * in. At home it is the brand's own, and there is no tint.
 */
export function usePlaceTint(): string | undefined {
  const accent = useContext(AccentContext)?.accent;
  return accent === useTheme().colors.primary ? undefined : accent;
}

/** All colours that follow from a colour, or from that of the section: `accent` for shapes, `ink` for words … */
export function useAccentColours(colour?: string | null): AccentColours {
  const theme = useTheme();
  const accent = useContext(AccentContext)?.accent;
  return accentColoursOf(colour || accent || defaultAccent(theme.isDark), theme);
}
