import type { Sound, SoundStatus } from '#/platform/sound';

/** A device whose sounds are played by the test: each file lasts ten seconds. */
export const LENGTH = 10_000;

type Played = {
  uri: string;
  isPlaying: boolean;
  position: number;
  tell: (status?: Partial<SoundStatus>) => void;
};

export const device = {
  sounds: [] as Played[],
  /** What can be heard at this moment. */
  audible: (): string[] => device.sounds.filter(({ isPlaying }) => isPlaying).map(({ uri }) => uri),
  /** The file that is playing comes to its end. */
  end() {
    const playing = device.sounds.find(({ isPlaying }) => isPlaying);
    if (!playing) throw new Error('Nothing is playing');
    playing.isPlaying = false;
    playing.tell({ hasEnded: true });
  },
};

export function createSound(onStatus: (status: SoundStatus) => void): Sound {
  const own: Played = {
    uri: '',
    isPlaying: false,
    position: 0,
    tell: (status) =>
      onStatus({
        position: own.position,
        duration: LENGTH,
        isPlaying: own.isPlaying,
        hasEnded: false,
        error: null,
        ...status,
      }),
  };
  device.sounds.push(own);
  const turn = (isPlaying: boolean) => {
    own.isPlaying = isPlaying;
    own.tell();
  };
  return {
    announce: () => {},
    async load(uri, fromMs = 0) {
      Object.assign(own, { uri, position: fromMs });
    },
    play: () => turn(true),
    pause: () => turn(false),
    seek(ms) {
      own.position = ms;
    },
    setVolume: () => {},
    release() {
      own.isPlaying = false;
    },
  };
}
