import {
  createNavigatorFactory,
  type NavigationState,
  StackRouter,
  TabRouter,
  useNavigationBuilder,
} from '@react-navigation/core';
import { type ReactNode, startTransition, useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { whenSettled } from './idle';
import { focusPage, isField } from './pageFocus';

/**
 * The browser's stack and tabs. Those of the library also bring headers, transitions and measurements: none of it is
 * used here, and every start would wait for it.
 */

type Scenes = {
  state: NavigationState;
  descriptors: Record<string, { options: { contentStyle?: object }; render: () => ReactNode }>;
};

type SceneProps = {
  isFront: boolean;
  /** Whether the app starts with it: then the focus stays where the browser has put it. */
  isFirst: boolean;
  style?: object;
  children: ReactNode;
};

function Scene({ isFront, isFirst, style, children }: SceneProps) {
  const scene = useRef<View>(null);
  const used = useRef<HTMLElement | null>(null);
  const isStart = useRef(isFirst);
  useEffect(() => {
    if (isFront && !isStart.current) return focusPage(scene.current as unknown as HTMLElement, used.current);
    isStart.current = false;
  }, [isFront]);
  return (
    <View
      ref={scene}
      aria-hidden={!isFront}
      onFocus={({ target }) => {
        const element = target as unknown as HTMLElement;
        // Sheets also report here, though they aren't part of the page.
        const isHere = (scene.current as unknown as HTMLElement | null)?.contains(element);
        if (isHere && !isField(element)) used.current = element;
      }}
      style={[styles.scene, style, !isFront && styles.hidden]}
    >
      {children}
    </View>
  );
}

/** The screens one above the other, of which one is seen. Each is drawn when it first comes to the front. */
function useScenes({ state: { routes, index }, descriptors }: Scenes, isAllDrawn = false) {
  const front = routes[index]!.key;
  const [visited, setVisited] = useState([front]);
  if (!visited.includes(front)) setVisited([...visited, front]);
  return routes
    .filter(({ key }) => isAllDrawn || visited.includes(key))
    .map(({ key }) => {
      const { options, render } = descriptors[key]!;
      return (
        <Scene
          key={key}
          isFront={key === front}
          isFirst={key === front && visited.length === 1}
          style={options.contentStyle}
        >
          {render()}
        </Scene>
      );
    });
}

function Stack(options: object) {
  const { render, ...all } = useNavigationBuilder(StackRouter, options as never);
  // Who opens the app at a screen's address doesn't wait for the one below it, and finds it ready on going back.
  const [isSettled, setSettled] = useState(false);
  useEffect(() => whenSettled(() => startTransition(() => setSettled(true))), []);
  return render(<View style={styles.all}>{useScenes(all, isSettled)}</View>);
}

function Tabs({ tabBar, ...options }: { tabBar: (props: object) => ReactNode }) {
  const { render, ...all } = useNavigationBuilder(TabRouter, options as never);
  return render(
    <View style={styles.all}>
      {useScenes(all)}
      {tabBar(all)}
    </View>,
  );
}

export const createStack = createNavigatorFactory(Stack);
export const createTabs = createNavigatorFactory(Tabs);

const styles = StyleSheet.create({
  all: { flex: 1 },
  scene: { position: 'absolute', top: 0, right: 0, bottom: 0, left: 0 },
  /**
   * It keeps its size, so that nothing in it is measured and drawn again when it comes back, and until then a change in
   * it costs no layout.
   */
  hidden: { visibility: 'hidden', contentVisibility: 'hidden' } as object,
});
