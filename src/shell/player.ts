import type { ComponentType, PropsWithChildren, ReactNode } from 'react';

type Player = {
  /** Knows what is playing, for every screen below it. */
  Provider: (props: PropsWithChildren) => ReactNode;
  /** What is playing, right above the tab bar. */
  Bar: ComponentType<{ onPress: () => void }> | null;
};

/** Where sound that goes on from screen to screen stands in the root and the bar; whoever plays it fills this in. */
export const player: Player = { Provider: ({ children }) => children, Bar: null };
