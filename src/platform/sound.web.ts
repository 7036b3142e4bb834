import type { Sound, SoundStatus, SoundTitle, SoundUse } from './sound';
import { playableAddress } from './soundFiles.web';

export type { Sound, SoundStatus, SoundTitle, SoundUse };

/** Names the sound for the browser's own controls and for media keys. */
function showTitle(title: SoundTitle | null): void {
  if ('mediaSession' in navigator) navigator.mediaSession.metadata = title && new MediaMetadata(title);
}

export function createSound(
  onStatus: (status: SoundStatus) => void,
  title: SoundTitle | null = null,
  { loop = false, beside = false }: SoundUse = {},
): Sound {
  const audio = new Audio();
  audio.loop = loop;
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
  // A pause is reported at the end, too.
  audio.onpause = () => !audio.ended && tell();
  audio.onended = () => tell({ isPlaying: false, hasEnded: true });
  audio.onerror = () => address && tell({ isPlaying: false, error: audio.error?.message || 'unplayable' });

  return {
    /** A page needs no preparation. */
    announce: () => {},
    async load(uri, fromMs = 0) {
      const next = await playableAddress(uri);
      drop();
      address = next;
      audio.src = next;
      audio.currentTime = fromMs / 1000;
    },
    play() {
      if (!beside) showTitle(title);
      audio.play().catch((error: Error) => {
        // Some browsers allow sound only right after a tap. ("AbortError" only means that it was paused meanwhile.)
        if (error.name === 'NotAllowedError') tell({ isPlaying: false, error: error.name });
      });
    },
    pause: () => audio.pause(),
    seek(ms) {
      audio.currentTime = ms / 1000;
    },
    setVolume(volume) {
      audio.volume = volume;
    },
    release() {
      audio.pause();
      if (title) showTitle(null);
      drop();
      audio.removeAttribute('src');
      audio.load();
    },
  };
}
