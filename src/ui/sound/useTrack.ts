import { useCallback, useEffect, useMemo, useRef, useSyncExternalStore } from 'react';
import { t } from '#/i18n/t';
import { nowPlaying, useNowPlaying } from '#/services/sound/nowPlaying';
import { type Audible, piecesOf } from '#/services/sound/pieces';
import { createTrack, type Track, type TrackState } from '#/services/sound/track';

const SILENT: TrackState = { phase: 'idle', position: 0, duration: 0 };
const nobody = () => () => {};

/** What a control shows of a track, and what its buttons do. */
export type Playing = TrackState & { toggle: () => void; seek: (ms: number) => void };

export function useTrackState(track: Track | null | undefined): TrackState {
  const look = () => track?.state() ?? SILENT;
  return useSyncExternalStore(track?.subscribe ?? nobody, look, look);
}

const isOn = ({ phase }: TrackState) => phase === 'playing' || phase === 'loading';

export function toggleTrack(track: Track): void {
  if (isOn(track.state())) track.pause();
  else track.play();
}

/** What the lock screen says of a sound that has no title. */
const titleOf = (title?: string) => ({ title: title || t('sound.reflection'), artist: t('brand.name') });

/** A track that belongs to what is on screen, and ends with it. */
export function useOwnTrack({
  title,
  text,
  source,
  autoPlay = false,
}: Audible & { title?: string; autoPlay?: boolean }): Playing {
  const { uri, base64 } = source ?? {};
  const track = useMemo(
    () => createTrack(piecesOf({ text, source: { uri, base64 } }), titleOf(title)),
    [text, uri, base64, title],
  );
  const begins = useRef(autoPlay);
  begins.current = autoPlay;
  useEffect(() => {
    if (begins.current) track.play();
    return track.release;
  }, [track]);
  const state = useTrackState(track);
  return { ...state, toggle: () => toggleTrack(track), seek: track.seek };
}

export type Session = Audible & {
  /** Tells this sound from others; the address of its recording where none is given. */
  trackKey?: string;
  title?: string;
};

/** A track that goes on when its screen is left. Whatever was playing like that before ends. */
export function useSession(session: Session): Playing {
  const key = session.trackKey ?? session.source?.uri ?? 'audio';
  const current = useNowPlaying();
  const track = current?.key === key ? current.track : null;
  const state = useTrackState(track);
  const latest = useRef(session);
  latest.current = session;
  const toggle = useCallback(() => {
    if (track) return toggleTrack(track);
    const { title, text, source } = latest.current;
    const pieces = piecesOf({ text, source });
    if (!pieces.length) return;
    const begun = createTrack(pieces, titleOf(title));
    nowPlaying.set({ key, title: titleOf(title).title, text: text ?? '', track: begun });
    begun.play();
  }, [track, key]);
  return { ...state, toggle, seek: (ms) => track?.seek(ms) };
}
