import { type AudioPlayer, createAudioPlayer, setAudioModeAsync } from 'expo-audio';
import { noteFailure } from '#/core/failure';

/** What is known of a sound at this moment; times in milliseconds. */
export type SoundStatus = {
  position: number;
  /** 0 until it is known. */
  duration: number;
  isPlaying: boolean;
  /** Told once, when it has been heard to its end. */
  hasEnded: boolean;
  /** Why it can't be heard, or no further. */
  error: string | null;
};

/** What the lock screen says while a sound plays. */
export type SoundTitle = { title: string; artist: string };

/** One voice of the device. It is given one file after the other, and is silent until it is told to play. */
export type Sound = {
  /** Tells the device that there will be something to hear, so that it comes although the app is left meanwhile. */
  announce(): void;
  load(uri: string, fromMs?: number): Promise<void>;
  play(): void;
  pause(): void;
  seek(ms: number): void;
  release(): void;
};

const STATUS_MS = 500;
const BUTTONS = { showSeekForward: true, showSeekBackward: true };

/** Whose buttons the lock screen shows. */
let onLockScreen: AudioPlayer | null = null;

/**
 * The only place that says how the app's sound gets along with that of others. One with a title has the phone to
 * itself and shows its buttons on the lock screen, without which Android would end it after three minutes in the
 * background. Any other just lowers the music that is playing.
 */
async function takeStage(player: AudioPlayer, title: SoundTitle | null): Promise<void> {
  await setAudioModeAsync({
    playsInSilentMode: true,
    shouldPlayInBackground: true,
    interruptionMode: title ? 'doNotMix' : 'duckOthers',
  });
  if (!title || onLockScreen === player) return;
  player.setActiveForLockScreen(true, title, BUTTONS);
  onLockScreen = player;
}

export function createSound(onStatus: (status: SoundStatus) => void, title: SoundTitle | null = null): Sound {
  const player = createAudioPlayer(null, { updateInterval: STATUS_MS });
  let isWanted = false;
  player.addListener('playbackStatusUpdate', (status) => {
    // At its end a player still wants to play, and would begin by itself when it is moved back.
    if (status.didJustFinish) player.pause();
    // News can be older than the last pause: then only the player knows. It may also have been started from outside.
    else if (status.playing && !isWanted) isWanted = player.playing;
    onStatus({
      position: status.currentTime * 1000,
      duration: (status.duration || 0) * 1000,
      isPlaying: status.playing && isWanted,
      hasEnded: status.didJustFinish,
      error: status.error || null,
    });
  });

  const stage = () =>
    takeStage(player, title).catch((error) => console.warn('The phone plays sound in its own way', error));

  return {
    announce: () => void stage(),
    async load(uri, fromMs = 0) {
      player.replace({ uri });
      if (fromMs) await player.seekTo(fromMs / 1000);
    },
    play() {
      isWanted = true;
      void stage().then(() => isWanted && player.play());
    },
    pause() {
      isWanted = false;
      player.pause();
    },
    seek: (ms) => void player.seekTo(ms / 1000).catch(noteFailure),
    release() {
      isWanted = false;
      player.pause();
      if (onLockScreen === player) {
        player.clearLockScreenControls();
        onLockScreen = null;
      }
      player.remove();
      player.release();
    },
  };
}
