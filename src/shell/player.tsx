import { type PropsWithChildren, useEffect } from 'react';
import { stopPlaying, useNowPlaying } from '#/services/sound/nowPlaying';
import { createCode, useCode } from '#/ui/code';

// The small player for sound that continues on other screens. Its code is loaded with the first sound.

const bar = createCode(() => import('#/ui/sound/MiniPlayerBar').then((m) => m.MiniPlayerBar));

function LoadedBar({ onPress }: { onPress: () => void }) {
  const MiniPlayerBar = useCode(bar);
  return MiniPlayerBar ? <MiniPlayerBar onPress={onPress} /> : null;
}

export const player = {
  /** Stops the sound when the language changes, because a text in the old language may be playing. */
  Provider({ children }: PropsWithChildren) {
    useEffect(() => stopPlaying, []);
    return children;
  },

  /** The player above the tab bar. */
  Bar({ onPress }: { onPress: () => void }) {
    return useNowPlaying() && <LoadedBar onPress={onPress} />;
  },
};
