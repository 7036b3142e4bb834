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

/** A player. It loads one file after the other, and plays only when it is told to. */
export type Sound = {
  /** Prepares the device for sound that is still to be made, so that it plays although the app is left meanwhile. */
  announce(): void;
  load(uri: string, fromMs?: number): Promise<void>;
  play(): void;
  pause(): void;
  seek(ms: number): void;
  /** From 0 to 1. */
  setVolume(volume: number): void;
  release(): void;
};

export type SoundUse = {
  /** Begins anew at its end, without a gap. */
  loop?: boolean;
  /** Sounds together with another one, and leaves it to that one how the phone treats the app's sound. */
  beside?: boolean;
};

const STATUS_MS = 500;
const BUTTONS = { showSeekForward: true, showSeekBackward: true };

/** Whose buttons the lock screen shows. */
let onLockScreen: AudioPlayer | null = null;

/**
 * How the app's sound gets along with that of other apps. One with a title stops the others and shows its buttons on
 * the lock screen, without which Android would end it after three minutes in the background. Any other only lowers the
 * music that is playing.
 */
async function claimAudio(player: AudioPlayer, title: SoundTitle | null): Promise<void> {
  await setAudioModeAsync({
    playsInSilentMode: true,
    shouldPlayInBackground: true,
    interruptionMode: title ? 'doNotMix' : 'duckOthers',
  });
  if (!title || onLockScreen === player) return;
  player.setActiveForLockScreen(true, title, BUTTONS);
  onLockScreen = player;
}

export function createSound(
  onStatus: (status: SoundStatus) => void,
  title: SoundTitle | null = null,
  { loop = false, beside = false }: SoundUse = {},
): Sound {
  const player = createAudioPlayer(null, { updateInterval: STATUS_MS });
  player.loop = loop;
  let isWanted = false;
  player.addListener('playbackStatusUpdate', (status) => {
    // At its end a player isn't paused, and would begin again by itself when it is moved back.
    if (status.didJustFinish) player.pause();
    // This status can be older than the last pause, so the player is asked. It may also have been started elsewhere.
    else if (status.playing && !isWanted) isWanted = player.playing;
    onStatus({
      position: status.currentTime * 1000,
      duration: (status.duration || 0) * 1000,
      isPlaying: status.playing && isWanted,
      hasEnded: status.didJustFinish,
      error: status.error || null,
    });
  });

  const claim = async () => {
    if (beside) return;
    await claimAudio(player, title).catch((error) =>
      console.warn('The phone could not be told how to mix the sound with other apps', error),
    );
  };

  return {
    announce: () => void claim(),
    async load(uri, fromMs = 0) {
      player.replace({ uri });
      if (fromMs) await player.seekTo(fromMs / 1000);
    },
    play() {
      isWanted = true;
      void claim().then(() => isWanted && player.play());
    },
    pause() {
      isWanted = false;
      player.pause();
    },
    seek: (ms) => void player.seekTo(ms / 1000).catch(noteFailure),
    setVolume(volume) {
      player.volume = volume;
    },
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
