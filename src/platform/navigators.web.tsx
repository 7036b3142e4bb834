import {
  createNavigatorFactory,
  type DefaultNavigatorOptions,
  type NavigationState,
  type ParamListBase,
  StackRouter,
  type StackRouterOptions,
  TabRouter,
  type TabRouterOptions,
  useNavigationBuilder,
} from '@react-navigation/core';
import { memo, type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';

/**
 * The browser's stack and tabs. Those of the library also bring headers, transitions and measurements: none of it is
 * used here, and every start would wait for it.
 */

type Look = { contentStyle?: object };
type Options<Router> = Router &
  DefaultNavigatorOptions<
    ParamListBase,
    string | undefined,
    NavigationState,
    Look,
    Record<string, never>,
    unknown
  >;

const Scene = memo(function Scene({
  descriptor,
  hidden,
}: {
  descriptor: { options: Look; render: () => ReactNode };
  hidden?: 'away' | 'behind';
}) {
  return (
    <View
      aria-hidden={Boolean(hidden)}
      style={[styles.scene, descriptor.options.contentStyle, hidden && styles[hidden]]}
    >
      {descriptor.render()}
    </View>
  );
});

function Stack(options: Options<StackRouterOptions>) {
  const { state, descriptors, render } = useNavigationBuilder(StackRouter, options as never);
  return render(
    <View style={styles.all}>
      {state.routes.map(({ key }, at) => (
        <Scene key={key} descriptor={descriptors[key]!} hidden={at === state.index ? undefined : 'away'} />
      ))}
    </View>,
  );
}

function Tabs({ tabBar, ...options }: Options<TabRouterOptions> & { tabBar: (props: object) => ReactNode }) {
  const { state, descriptors, navigation, render } = useNavigationBuilder(TabRouter, options as never);
  const front = state.routes[state.index]!.key;
  const [visited, setVisited] = useState([front]);
  if (!visited.includes(front)) setVisited([...visited, front]);
  return render(
    <View style={styles.all}>
      {state.routes
        .filter(({ key }) => visited.includes(key))
        .map(({ key }) => (
          <Scene key={key} descriptor={descriptors[key]!} hidden={key === front ? undefined : 'behind'} />
        ))}
      {tabBar({ state, descriptors, navigation })}
    </View>,
  );
}

export const createStack = createNavigatorFactory(Stack);
export const createTabs = createNavigatorFactory(Tabs);

const styles = StyleSheet.create({
  all: { flex: 1 },
  scene: { position: 'absolute', top: 0, right: 0, bottom: 0, left: 0 },
  away: { display: 'none' },
  /** A tab keeps its size behind the others, so that it shows at once. */
  behind: { visibility: 'hidden' } as object,
});
