import { useCallback, useEffect, useMemo, useRef, useSyncExternalStore } from 'react';
import { t } from '#/i18n/t';
import { orByDevice } from '#/services/sound/deviceTrack';
import { nowPlaying, useNowPlaying } from '#/services/sound/nowPlaying';
import { type Audible, piecesOf } from '#/services/sound/pieces';
import { createTrack, type Track, type TrackState } from '#/services/sound/track';

const SILENT: TrackState = { phase: 'idle', position: 0, duration: 0 };
const noSubscription = () => () => {};

/** The state of a track, with the functions for its buttons. */
export type Playing = TrackState & { toggle: () => void; seek: (ms: number) => void };

export function useTrackState(track: Track | null | undefined): TrackState {
  const look = () => track?.state() ?? SILENT;
  return useSyncExternalStore(track?.subscribe ?? noSubscription, look, look);
}

const isOn = ({ phase }: TrackState) => phase === 'playing' || phase === 'loading';

export function toggleTrack(track: Track): void {
  if (isOn(track.state())) track.pause();
  else track.play();
}

/** The title and artist shown on the lock screen. */
const titleOf = (title?: string) => ({ title: title || t('sound.reflection'), artist: t('brand.name') });

/** A track that stops when the component is unmounted. */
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
  /** Identifies the sound; by default the URL of its recording. */
  trackKey?: string;
  title?: string;
};

/** A track that continues after leaving the screen. It replaces the last one of this kind. */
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
    const begun = orByDevice(createTrack(pieces, titleOf(title)), text ?? undefined);
    nowPlaying.set({ key, title: titleOf(title).title, text: text ?? '', track: begun });
    begun.play();
  }, [track, key]);
  return { ...state, toggle, seek: (ms) => track?.seek(ms) };
}
