import type { ComponentType } from 'react';
import { View } from 'react-native';
import type { ScreenProps } from '#/data/routes';
import { InFront } from '#/state/app';
import { RouteAccent } from '#/ui/accent';
import { type Code, createCode, useCode } from '#/ui/code';
import { ErrorBoundary } from '#/ui/screen/ErrorBoundary';
import { PagePlace } from '#/ui/screen/pageHeading';
import { useColors } from '#/ui/theme';
import { useHasAI } from '#/ui/useHasAI';
import type { Screen } from './areas/area';
import { loaderOf } from './routes';

const screens = new Map<string, Code<Screen>>();

function screenOf(name: string): Code<Screen> {
  const screen = screens.get(name) ?? createCode(loaderOf(name));
  screens.set(name, screen);
  return screen;
}

function Loaded({ route }: ScreenProps) {
  // Screens call `hasAI()` while they draw. If the server's answer comes after that, they are drawn again.
  useHasAI();
  const Shown = useCode(screenOf(route.name ?? ''));
  return Shown ? <Shown route={route} /> : <Ground />;
}

type Navigation = { isFocused: () => boolean };

/**
 * Draws every screen, in the colour of its section. The screen's code is loaded when it is first opened. If it fails,
 * there is a button to try again.
 */
export const ScreenFrame = (({ route, navigation }: ScreenProps & { navigation: Navigation }) => (
  <InFront.Provider value={navigation.isFocused}>
    <RouteAccent route={route}>
      <ErrorBoundary context={`screen:${route.name}`}>
        <PagePlace>
          <Loaded route={route} />
        </PagePlace>
      </ErrorBoundary>
    </RouteAccent>
  </InFront.Provider>
)) as ComponentType<object>;

/** The plain background, shown while a screen is being loaded. */
export function Ground() {
  const { background } = useColors();
  return <View style={{ flex: 1, backgroundColor: background }} />;
}
