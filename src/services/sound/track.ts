import { noteFailure } from '#/core/failure';
import { clamp } from '#/core/read';
import { sum } from '#/core/stats';
import { t } from '#/i18n/t';
import { createSound, type Sound, type SoundStatus, type SoundTitle } from '#/platform/sound';
import { showToast } from '../toast';
import { isFloorHeld, leaveFloor, takeFloor } from './floor';

/** A part of what is heard: a text is read in pieces, a recording is one. */
export type Piece = {
  /** Where its sound lies. It may have to be made first. */
  address: () => Promise<string>;
  /** Its share of the whole until its length is known, in any unit: characters of text, for example. */
  weight: number;
};

export type TrackState = {
  phase: 'idle' | 'loading' | 'playing' | 'paused' | 'ended' | 'failed';
  /** In the whole, in milliseconds. */
  position: number;
  /** 0 until it is known; of a long text it is estimated from what was heard. */
  duration: number;
};

export type Track = {
  state: () => TrackState;
  subscribe: (listener: () => void) => () => void;
  /** Begins, goes on, or begins anew after the end. After a failure it tries again where it failed. */
  play: () => void;
  pause: () => void;
  seek: (ms: number) => void;
  /** Ends it for good. */
  release: () => void;
};

/**
 * The next piece is fetched when this much of the current one is left: early enough to leave no gap, and late enough
 * not to pay for speech that nobody hears.
 */
const AHEAD_MS = 20_000;

/** Plays pieces of sound one after the other. Everything that the app plays is such a track. */
export function createTrack(pieces: readonly Piece[], title: SoundTitle | null = null): Track {
  const listeners = new Set<() => void>();
  const lengths: (number | undefined)[] = pieces.map(() => undefined);
  const fetched: (Promise<string> | undefined)[] = [];

  let sound: Sound | null = null;
  let isOver = false;
  let isWanted = false;
  /** Raised by each load, so that what an earlier one still answers is ignored. */
  let loads = 0;
  let at = 0;
  let isLoaded = false;
  let heard = 0;
  let end: 'ended' | 'failed' | null = null;
  let isSounding = false;
  /** The first piece that could not be played since something was heard, and how far it had come. */
  let failed: { piece: number; ms: number } | null = null;
  let state: TrackState = { phase: 'idle', position: 0, duration: 0 };

  /** How long a piece lasts. Until it is known, it is estimated from the pieces heard so far. */
  function lengthOf(piece: number): number {
    const known = lengths[piece];
    if (known !== undefined) return known;
    const measured = pieces.map((one, index) => (lengths[index] ? one.weight : 0));
    const pace = sum(lengths.map((length) => length ?? 0)) / (sum(measured) || 1);
    return pieces[piece]!.weight * pace;
  }
  const before = (piece: number) => sum(pieces.slice(0, piece).map((_, index) => lengthOf(index)));

  function phase(): TrackState['phase'] {
    if (end) return end;
    if (isWanted) return isSounding ? 'playing' : 'loading';
    return loads > 0 ? 'paused' : 'idle';
  }

  function tell() {
    const next = {
      phase: phase(),
      position: end === 'ended' ? 0 : Math.round(before(at) + heard),
      duration: Math.round(before(pieces.length)),
    };
    if (next.phase === state.phase && next.position === state.position && next.duration === state.duration)
      return;
    state = next;
    for (const listener of listeners) listener();
  }

  function fetch(piece: number): Promise<string> {
    const asked = fetched[piece] ?? pieces[piece]!.address();
    fetched[piece] = asked;
    asked.catch(() => {
      fetched[piece] = undefined;
    });
    return asked;
  }

  /** From the given piece on, the first that can be played. */
  async function load(from: number, fromMs = 0) {
    const own = ++loads;
    const isCurrent = () => own === loads && !isOver;
    at = from;
    heard = fromMs;
    isLoaded = false;
    isSounding = false;
    end = null;
    sound?.pause();
    tell();
    try {
      const address = await fetch(from);
      if (!isCurrent()) return;
      isLoaded = true;
      sound ??= createSound(follow, title);
      await sound.load(address, fromMs);
      if (isCurrent() && isLoaded && isWanted) sound.play();
    } catch (error) {
      console.warn('A piece of sound can’t be played', error);
      if (isCurrent()) skip();
    }
  }

  /** Goes on with the next piece where one can't be played; after the last one the track has failed. */
  function skip() {
    failed ??= { piece: at, ms: heard };
    lengths[at] = 0;
    if (at + 1 < pieces.length) void load(at + 1);
    else finish('failed');
  }

  function finish(how: 'ended' | 'failed') {
    end = how;
    isWanted = false;
    isSounding = false;
    leaveFloor(track);
    tell();
  }

  function follow({ position, duration, isPlaying, hasEnded, error }: SoundStatus) {
    if (isOver || !isLoaded || end) return;
    if (error) {
      fetched[at] = undefined;
      isLoaded = false;
      skip();
      return;
    }
    if (duration) lengths[at] = duration;
    heard = position;
    if (hasEnded) {
      isLoaded = false;
      if (at + 1 < pieces.length) void load(at + 1);
      else finish('ended');
      return;
    }
    if (isPlaying) {
      failed = null;
      // Also when somebody pressed play on the lock screen.
      isWanted = true;
      takeFloor(track);
      if (duration && duration - position < AHEAD_MS && at + 1 < pieces.length)
        fetch(at + 1).catch(noteFailure);
    } else if (isSounding) {
      // Paused from outside: on the lock screen, by a call, by headphones that were pulled out.
      isWanted = false;
    }
    isSounding = isPlaying;
    tell();
  }

  const track: Track = {
    state: () => state,
    subscribe(listener) {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
    play() {
      if (isOver || !pieces.length) return;
      if (isFloorHeld()) {
        showToast({ message: t('sound.recording'), tone: 'info', icon: 'mic' });
        return;
      }
      isWanted = true;
      takeFloor(track);
      sound ??= createSound(follow, title);
      sound.announce();
      if (end === 'failed' && failed) void load(failed.piece, failed.ms);
      else if (end || loads === 0) void load(0);
      else if (isLoaded) sound?.play();
      tell();
    },
    pause() {
      if (isOver || !isWanted) return;
      isWanted = false;
      isSounding = false;
      sound?.pause();
      tell();
    },
    seek(ms) {
      if (isOver || !state.duration) return;
      const wanted = clamp(ms, 0, state.duration);
      const piece = Math.max(
        0,
        pieces.findLastIndex((_, index) => before(index) <= wanted && lengthOf(index) > 0),
      );
      const within = wanted - before(piece);
      if (piece !== at || !isLoaded) {
        void load(piece, within);
        return;
      }
      heard = within;
      sound?.seek(within);
      tell();
    },
    release() {
      isOver = true;
      isWanted = false;
      leaveFloor(track);
      sound?.release();
      sound = null;
      listeners.clear();
    },
  };
  return track;
}
