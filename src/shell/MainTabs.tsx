import type { BottomTabBarProps } from '@react-navigation/bottom-tabs';
import { TAB_ROUTES } from '#/data/routes';
import { createTabs } from '#/platform/navigators';
import { drawWhatCameToFront } from '#/state/app';
import { SectionGlowProvider } from '#/ui/accent';
import { AboveTabBar } from '#/ui/screen/Screen';
import { countOpening } from './countOpening';
import { MainTabBar } from './MainTabBar';
import { ScreenFrame } from './ScreenFrame';
import { buildVisibleTabs } from './tabs';

const Tabs = createTabs();
const bar = (props: BottomTabBarProps) => (
  <SectionGlowProvider>
    <MainTabBar {...props} visibleTabs={buildVisibleTabs()} />
  </SectionGlowProvider>
);

/** The main screens of all sections. Four of them are in the tab bar, the others are opened by name. */
export function MainTabs() {
  return (
    <AboveTabBar.Provider value>
      <Tabs.Navigator
        backBehavior="history"
        // No `freezeOnBlur`: with React 19, a frozen tab can keep the phone drawing without an end.
        screenOptions={{ headerShown: false }}
        screenListeners={({ route }) => ({
          focus: () => {
            drawWhatCameToFront();
            countOpening(route.name);
          },
        })}
        tabBar={bar}
      >
        {TAB_ROUTES.map((name) => (
          <Tabs.Screen key={name} name={name} component={ScreenFrame} />
        ))}
      </Tabs.Navigator>
    </AboveTabBar.Provider>
  );
}
