import { noteFailure } from '#/core/failure';
import { clamp } from '#/core/read';
import { getLang, getLocale } from '#/i18n/language';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { hushDevice, sayByDevice } from '#/platform/deviceVoice';
import { createSound, type SoundStatus } from '#/platform/sound';
import { BREATH_OF_PROGRAM, bellTimeline, breathingHapticTimeline } from '#/rules/meditation/haptics';
import { type MeditationSession, spokenLines } from '#/rules/meditation/session';
import { isFloorHeld, leaveFloor, takeFloor } from '../sound/floor';
import { synthesizeToFile } from '../speech';
import { showToast } from '../toast';
import { ambience } from './ambience';
import { type HapticPlayback, playHapticTimeline } from './haptics';

const TICK_MS = 1000;
/** How loud the background is below the voice. */
const VOLUME = 0.5;
/** In seconds. The end must not wake anybody. */
const FADE = { in: 3, out: 12 };
/** So many lines are fetched at a time. */
const AT_ONCE = 3;
/** A line waits so many seconds for its sound; then the device says it. One that is later still is left out. */
const PATIENCE = 4;
const TOO_LATE = 12;

export type MeditationState = {
  /** Whole seconds since the start, without the pauses. */
  elapsed: number;
  isRunning: boolean;
  /** The line that was said last; -1 before the first. */
  line: number;
};

export type Meditation = {
  state: () => MeditationState;
  subscribe: (listener: () => void) => () => void;
  play: () => void;
  pause: () => void;
  /** Ends it for good. */
  release: () => void;
};

/**
 * A meditation: its background, the voice above it, and what can be felt. It goes on while the screen is dark. Android
 * stops the timers of an app that isn't in front, so everything is moved on by the background, which tells how it plays;
 * "silence" is a background, too. What is said is fetched at the start, and without a connection the device says it.
 */
export function createMeditation(
  session: MeditationSession,
  { vibrates, onBegin, onEnd }: { vibrates: boolean; onBegin: () => void; onEnd: () => void },
): Meditation {
  const { programId, totalSec, ambient, bellIntervalSec } = session;
  const lines = spokenLines(session, getLang());
  const voices = new Map<string, string | null>();
  const listeners = new Set<() => void>();

  let before = 0;
  let since = 0;
  let isRunning = false;
  let isOver = false;
  let isLoaded = false;
  let isSounding = false;
  let isSpeaking = false;
  let next = 0;
  let timer: ReturnType<typeof setInterval> | undefined;
  let felt: HapticPlayback[] = [];
  let state: MeditationState = { elapsed: 0, isRunning: false, line: -1 };

  const passedMs = () => before + (isRunning ? Date.now() - since : 0);

  const background = createSound(
    follow,
    { title: pickText(session.name), artist: t('brand.name') },
    { loop: true },
  );
  const voice = createSound(
    ({ hasEnded, error }) => {
      if (hasEnded || error) isSpeaking = false;
    },
    null,
    { beside: true },
  );

  async function prepare() {
    await background.load(await ambience(ambient));
    if (isOver) return;
    isLoaded = true;
    if (isRunning) background.play();
  }
  prepare().catch((error) => console.warn('A meditation goes on without its background', error));

  const waiting = [...lines];
  async function fetchVoices() {
    for (let line = waiting.shift(); line && !isOver; line = waiting.shift())
      voices.set(line.text, await synthesizeToFile(line.text));
  }
  for (let at = 0; at < AT_ONCE; at++) void fetchVoices();

  function tell(elapsed: number) {
    const line = lines.findLastIndex(({ at }) => at <= elapsed);
    const now = { elapsed: Math.floor(elapsed), isRunning, line };
    if (now.elapsed === state.elapsed && isRunning === state.isRunning && line === state.line) return;
    state = now;
    for (const listener of listeners) listener();
  }

  const sayInstead = (text: string) => void sayByDevice(text, getLocale()).catch(noteFailure);

  function speak(elapsed: number) {
    const due = lines.findLastIndex(({ at }) => at <= elapsed);
    if (due < next) return;
    const { text, at } = lines[due]!;
    const address = voices.get(text);
    if (address === undefined && elapsed - at < PATIENCE) return;
    next = due + 1;
    if (elapsed - at > TOO_LATE) return;
    if (!address) return sayInstead(text);
    isSpeaking = true;
    voice.load(address).then(
      () => isRunning && voice.play(),
      () => isRunning && sayInstead(text),
    );
  }

  /** Moves everything on to this moment. */
  function look() {
    if (!isRunning) return;
    const elapsed = passedMs() / 1000;
    if (elapsed >= totalSec) {
      release();
      tell(totalSec);
      onEnd();
      return;
    }
    background.setVolume(VOLUME * clamp(Math.min(elapsed / FADE.in, (totalSec - elapsed) / FADE.out), 0, 1));
    speak(elapsed);
    tell(elapsed);
  }

  function follow({ isPlaying, error }: SoundStatus) {
    if (isOver) return;
    if (error) isSounding = false;
    else if (isPlaying) {
      isSounding = true;
      // Somebody may have pressed play on the lock screen.
      if (isRunning) look();
      else play();
    } else if (isSounding) {
      // Paused from outside: on the lock screen, by a call, by headphones that were pulled out.
      isSounding = false;
      pause();
    }
  }

  function play() {
    if (isOver || isRunning) return;
    if (isFloorHeld()) {
      showToast({ message: t('sound.recording'), tone: 'info', icon: 'mic' });
      return;
    }
    takeFloor(speaker);
    if (!before) onBegin();
    isRunning = true;
    isSounding = false;
    since = Date.now();
    background.announce();
    if (isLoaded) background.play();
    if (isSpeaking) voice.play();
    felt = [playHapticTimeline(bellTimeline(totalSec, bellIntervalSec), { fromMs: before })];
    if (vibrates)
      felt.push(
        playHapticTimeline(breathingHapticTimeline(BREATH_OF_PROGRAM[programId]), {
          loop: true,
          fromMs: before,
        }),
      );
    timer = setInterval(look, TICK_MS);
    look();
  }

  function rest() {
    before = passedMs();
    isRunning = false;
    clearInterval(timer);
    for (const playback of felt) playback.stop();
    hushDevice();
  }

  function pause() {
    if (!isRunning) return;
    rest();
    background.pause();
    voice.pause();
    tell(before / 1000);
  }

  function release() {
    if (isOver) return;
    isOver = true;
    rest();
    leaveFloor(speaker);
    background.release();
    voice.release();
  }

  const speaker = { pause };
  return {
    state: () => state,
    subscribe(listener) {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
    play,
    pause,
    release,
  };
}
