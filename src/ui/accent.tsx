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

function ProvideAccent({ section, accent, children }: AccentValue & { children?: ReactNode }) {
  const value = useMemo(() => ({ section, accent }), [section, accent]);
  return <AccentContext.Provider value={value}>{children}</AccentContext.Provider>;
}

/** Gives its children the colour of the route's section, or the colour the route was opened with. */
export function RouteAccent({ route, children }: { route?: FocusedRoute; children?: ReactNode }) {
  const { isDark } = useTheme();
  const section = sectionOf(route?.name);
  const fallback = SECTION_ACCENTS[section][isDark ? 'dark' : 'light'];
  return (
    <ProvideAccent
      section={textOr(route?.params?.section) ?? section}
      accent={resolveAccent({ route, isDark, fallback })}
    >
      {children}
    </ProvideAccent>
  );
}

/** The functions of the navigation container that the root provider uses. */
type ContainerRef = {
  isReady?: () => boolean;
  getRootState?: () => unknown;
  addListener?: (event: 'state', listener: () => void) => () => void;
};

/** Gives sheets and messages above the screens the colour of the section that is visible. */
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
        // Keeps the colour of the last route.
      }
    };
    if (!containerRef?.addListener) return;
    follow();
    return containerRef.addListener('state', follow);
  }, [containerRef]);

  return <RouteAccent route={route}>{children}</RouteAccent>;
}

/** The same inside a navigator, which the tabs need. */
export function SectionGlowProvider({ children }: { children?: ReactNode }) {
  const state = useNavigationState((navigation) => navigation);
  return <RouteAccent route={focusedRoute(state)}>{children}</RouteAccent>;
}

export { SectionGlowProvider as AccentProvider };

/** Gives its children a fixed colour. Without section and accent, cards have no outline. */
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
    <ProvideAccent section={textOr(section)} accent={textOr(accent) ?? ofSection}>
      {children}
    </ProvideAccent>
  );
}

export function useAccent() {
  const { isDark } = useTheme();
  const { section = 'inicio', accent = defaultAccent(isDark) } = useContext(AccentContext) ?? {};
  return useMemo(
    () => ({
      section,
      accent,
      // A getter, because few components need these.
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

/** The outline of a card that isn't done, or undefined if no section is set. */
export const useSectionGlow = () => sectionGlowStyle(useContext(AccentContext)?.accent);

/**
 * The colour of buttons and badges that don't set one: that of their section. Undefined on the home, which uses the
 * default colour.
 */
export function usePlaceTint(): string | undefined {
  const accent = useContext(AccentContext)?.accent;
  return accent === useTheme().colors.primary ? undefined : accent;
}

/** All colours derived from the given colour, or from that of the section. */
export function useAccentColours(colour?: string | null): AccentColours {
  const theme = useTheme();
  const accent = useContext(AccentContext)?.accent;
  return accentColoursOf(colour || accent || defaultAccent(theme.isDark), theme);
}
