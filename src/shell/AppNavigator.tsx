import { useEffect, useState } from 'react';
import { flagKeyForRoute } from '#/data/modules';
import type { StackRoute } from '#/data/routes';
import { createStack } from '#/platform/navigators';
import { flagsRead, shouldBlockRoute } from '#/services/modules';
import { navigationRef } from '#/services/navigation';
import { drawWhatCameToFront, useLoaded } from '#/state/app';
import { SHOW_MODULES, showOwnModules } from '#/state/jobs';
import { running } from '#/state/running';
import { useColors } from '#/ui/theme';
import { countOpening } from './countOpening';
import { hasBegun, rememberBeginning, resolveOnboarding } from './firstRoute';
import { MainTabs } from './MainTabs';
import { STACK_ROUTES } from './routes';
import { Ground, ScreenFrame } from './ScreenFrame';

const Stack = createStack();

type Navigation = {
  isFocused(): boolean;
  canGoBack(): boolean;
  goBack(): void;
  navigate(name: string): void;
};

/** Runs a task as soon as the app knows which modules the user has turned on. */
function onceModulesKnown(run: () => void): void {
  const { store, state } = running;
  const look = () => {
    if (!store.isLoaded(...SHOW_MODULES)) return;
    stop();
    showOwnModules(state);
    run();
  };
  const stop = store.keeper.subscribe(look);
  look();
}

/** Leaves the screen of a hidden module, however it was opened. */
export function guardFocus(navigation: Navigation, route: { name: string }): void {
  if (!flagKeyForRoute(route.name)) return;
  onceModulesKnown(async () => {
    await flagsRead();
    if (!shouldBlockRoute(route.name) || !navigation.isFocused()) return;
    if (navigation.canGoBack()) navigation.goBack();
    else navigation.navigate('Tabs');
  });
}

export default function AppNavigator() {
  const { background } = useColors();
  const isKnown = useLoaded('activatedModules');
  const [first, setFirst] = useState<StackRoute | null>(() => (hasBegun() ? 'Tabs' : null));

  useEffect(() => {
    let isHere = true;
    void resolveOnboarding().then((isNew) => {
      void rememberBeginning(isNew);
      // Only decided once per start, even if this answer arrives late.
      if (isHere) setFirst((decided) => decided ?? (isNew ? 'MasterOnboarding' : 'Tabs'));
    });
    return () => {
      isHere = false;
    };
  }, []);

  useEffect(() => {
    const here = isKnown && navigationRef.getCurrentRoute();
    if (here) guardFocus(navigationRef, here);
  }, [isKnown]);

  if (!first) return <Ground />;
  return (
    <Stack.Navigator
      initialRouteName={first}
      screenOptions={{ headerShown: false, contentStyle: { backgroundColor: background } }}
      screenListeners={({ navigation, route }) => ({
        focus: () => {
          drawWhatCameToFront();
          if (isKnown) guardFocus(navigation, route);
          countOpening(route.name);
        },
      })}
    >
      <Stack.Screen name="Tabs" component={MainTabs} />
      {STACK_ROUTES.map((name) => (
        <Stack.Screen key={name} name={name} component={ScreenFrame} />
      ))}
    </Stack.Navigator>
  );
}
