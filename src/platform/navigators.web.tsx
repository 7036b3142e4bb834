import {
  createNavigatorFactory,
  type NavigationState,
  StackRouter,
  TabRouter,
  useNavigationBuilder,
} from '@react-navigation/core';
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';

/**
 * The browser's stack and tabs. Those of the library also bring headers, transitions and measurements: none of it is
 * used here, and every start would wait for it.
 */

type Scenes = {
  state: NavigationState;
  descriptors: Record<string, { options: { contentStyle?: object }; render: () => ReactNode }>;
};

/** The screens one above the other, of which one is seen. */
function scenes({ state, descriptors }: Scenes, drawn = state.routes) {
  const front = state.routes[state.index];
  return drawn.map((route) => {
    const { options, render } = descriptors[route.key]!;
    const isHidden = route !== front;
    return (
      <View
        key={route.key}
        aria-hidden={isHidden}
        style={[styles.scene, options.contentStyle, isHidden && styles.hidden]}
      >
        {render()}
      </View>
    );
  });
}

function Stack(options: object) {
  const { render, ...all } = useNavigationBuilder(StackRouter, options as never);
  return render(<View style={styles.all}>{scenes(all)}</View>);
}

/** A tab is drawn when it is first visited. */
function Tabs({ tabBar, ...options }: { tabBar: (props: object) => ReactNode }) {
  const { render, ...all } = useNavigationBuilder(TabRouter, options as never);
  const { routes, index } = all.state;
  const front = routes[index]!.key;
  const [visited, setVisited] = useState([front]);
  if (!visited.includes(front)) setVisited([...visited, front]);
  return render(
    <View style={styles.all}>
      {scenes(
        all,
        routes.filter(({ key }) => visited.includes(key)),
      )}
      {tabBar(all)}
    </View>,
  );
}

export const createStack = createNavigatorFactory(Stack);
export const createTabs = createNavigatorFactory(Tabs);

const styles = StyleSheet.create({
  all: { flex: 1 },
  scene: { position: 'absolute', top: 0, right: 0, bottom: 0, left: 0 },
  /** It keeps its size, so that nothing in it is measured and drawn again when it comes back. */
  hidden: { visibility: 'hidden' } as object,
});
