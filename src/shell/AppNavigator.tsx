import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { useEffect, useState } from 'react';
import type { StackRoute } from '#/data/routes';
import { shouldBlockRoute } from '#/services/modules';
import { useColors } from '#/ui/theme';
import { countOpening } from './countOpening';
import { resolveOnboarding } from './firstRoute';
import { STACK_SCREENS } from './routes';
import { Ground, ScreenFrame } from './ScreenFrame';

const Stack = createNativeStackNavigator();
const ROUTES = Object.keys(STACK_SCREENS) as StackRoute[];

type Navigation = { canGoBack(): boolean; goBack(): void; navigate(name: string): void };

/** The screen of a module that is hidden does not stay on screen, whatever led to it. */
export function guardFocus(navigation: Navigation, route: { name: string }): void {
  if (!shouldBlockRoute(route.name)) return;
  if (navigation.canGoBack()) navigation.goBack();
  else navigation.navigate('Tabs');
}

export default function AppNavigator() {
  const { background } = useColors();
  const [first, setFirst] = useState<StackRoute>();

  useEffect(() => {
    let isHere = true;
    void resolveOnboarding().then((isNew) => isHere && setFirst(isNew ? 'MasterOnboarding' : 'Tabs'));
    return () => {
      isHere = false;
    };
  }, []);

  if (!first) return <Ground />;
  return (
    <Stack.Navigator
      initialRouteName={first}
      screenOptions={{ headerShown: false, contentStyle: { backgroundColor: background } }}
      screenListeners={({ navigation, route }) => ({
        focus: () => {
          guardFocus(navigation, route);
          countOpening(route.name);
        },
      })}
    >
      {ROUTES.map((name) => (
        <Stack.Screen key={name} name={name} component={ScreenFrame} />
      ))}
    </Stack.Navigator>
  );
}
