import { type ComponentType, useEffect, useState } from 'react';
import { View } from 'react-native';
import type { ScreenProps } from '#/data/routes';
import { ErrorBoundary } from '#/ui/ErrorBoundary';
import { useColors } from '#/ui/theme';
import { loaderOf, type Screen } from './routes';

const loaded = new Map<string, Screen>();

/** Brings a screen's code without opening it, so that a tap finds it there. */
export async function preload(name: string): Promise<Screen> {
  const screen = loaded.get(name) ?? (await loaderOf(name)());
  loaded.set(name, screen);
  return screen;
}

/**
 * React's own way of waiting for code holds back what arrives early, so that a page doesn't flicker. Here a screen
 * shows the moment it is there.
 */
function Loaded({ route }: ScreenProps) {
  const { name = '' } = route;
  const [{ Shown, problem }, setState] = useState<{ Shown?: Screen; problem?: unknown }>(() => ({
    Shown: loaded.get(name),
  }));
  useEffect(() => {
    if (Shown) return;
    let isHere = true;
    const settle = (state: { Shown?: Screen; problem?: unknown }) => isHere && setState(state);
    preload(name).then(
      (screen) => settle({ Shown: screen }),
      (error) => settle({ problem: error ?? new Error(`${name} could not be loaded`) }),
    );
    return () => {
      isHere = false;
    };
  }, [name, Shown]);

  if (problem) throw problem;
  return Shown ? <Shown route={route} /> : <Ground />;
}

/** Every route is drawn by this: its screen is loaded when first opened, and one that fails offers to try again. */
export const ScreenFrame = (({ route }: ScreenProps) => (
  <ErrorBoundary context={`screen:${route.name}`}>
    <Loaded route={route} />
  </ErrorBoundary>
)) as ComponentType<object>;

/** What is seen for the moment in which a screen is loaded. */
export function Ground() {
  const { background } = useColors();
  return <View style={{ flex: 1, backgroundColor: background }} />;
}
