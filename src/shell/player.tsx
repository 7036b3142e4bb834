import { type PropsWithChildren, useEffect } from 'react';
import { stopPlaying, useNowPlaying } from '#/services/sound/nowPlaying';
import { createCode, useCode } from '#/ui/code';

// Sound that goes on from screen to screen. Its player is loaded with the first sound.

const bar = createCode(() => import('#/ui/sound/MiniPlayerBar').then((m) => m.MiniPlayerBar));

function LoadedBar({ onPress }: { onPress: () => void }) {
  const MiniPlayerBar = useCode(bar);
  return MiniPlayerBar ? <MiniPlayerBar onPress={onPress} /> : null;
}

export const player = {
  /** A new language draws all screens anew, and what is being read aloud in the old one ends. */
  Provider({ children }: PropsWithChildren) {
    useEffect(() => stopPlaying, []);
    return children;
  },

  /** What is playing, right above the tab bar. */
  Bar({ onPress }: { onPress: () => void }) {
    return useNowPlaying() && <LoadedBar onPress={onPress} />;
  },
};
