import type { Sound, SoundStatus, SoundTitle } from './sound';
import { playableAddress } from './soundFiles.web';

export type { Sound, SoundStatus, SoundTitle };

/** Whose title the browser shows, with its buttons, where the phone or the keyboard has some. */
function takeStage(title: SoundTitle | null): void {
  if ('mediaSession' in navigator) navigator.mediaSession.metadata = title && new MediaMetadata(title);
}

export function createSound(onStatus: (status: SoundStatus) => void, title: SoundTitle | null = null): Sound {
  const audio = new Audio();
  let address: string | null = null;

  const tell = (more: Partial<SoundStatus> = {}) =>
    onStatus({
      position: audio.currentTime * 1000,
      duration: Number.isFinite(audio.duration) ? audio.duration * 1000 : 0,
      isPlaying: !audio.paused,
      hasEnded: false,
      error: null,
      ...more,
    });
  const drop = () => {
    if (address?.startsWith('blob:')) URL.revokeObjectURL(address);
    address = null;
  };

  audio.onplaying = audio.ontimeupdate = audio.ondurationchange = () => tell();
  // It also says that it pauses when it has come to its end.
  audio.onpause = () => !audio.ended && tell();
  audio.onended = () => tell({ isPlaying: false, hasEnded: true });
  audio.onerror = () => address && tell({ isPlaying: false, error: audio.error?.message || 'unplayable' });

  return {
    /** A page that is left goes on as it is. */
    announce: () => {},
    async load(uri, fromMs = 0) {
      const next = await playableAddress(uri);
      drop();
      address = next;
      audio.src = next;
      audio.currentTime = fromMs / 1000;
    },
    play() {
      takeStage(title);
      audio.play().catch((error: Error) => {
        // Some browsers let a page speak only right after a tap. (One that is paused meanwhile says "AbortError".)
        if (error.name === 'NotAllowedError') tell({ isPlaying: false, error: error.name });
      });
    },
    pause: () => audio.pause(),
    seek(ms) {
      audio.currentTime = ms / 1000;
    },
    release() {
      audio.pause();
      if (title) takeStage(null);
      drop();
      audio.removeAttribute('src');
      audio.load();
    },
  };
}
