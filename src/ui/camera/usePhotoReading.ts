import { useEffect, useRef, useState } from 'react';
import { noteFailure } from '#/core/failure';
import { t } from '#/i18n/t';
import { failureText, orFailure } from '#/services/ai/ask';
import { needAI } from '#/services/ai/needAI';
import { type PhotoSource, type TakenPhoto, takePhoto } from './photograph';

export type PhotoReading<Found> =
  | { phase: 'ready' }
  | { phase: 'reading'; photo: TakenPhoto }
  | { phase: 'found'; photo: TakenPhoto; found: Found }
  /**
   * `retry` sends the same photo again. If `isEmpty`, the photo shows nothing useful, and a new one is the better
   * choice.
   */
  | { phase: 'failed'; photo: TakenPhoto; problem: string; isEmpty?: boolean };

/**
 * A photo and what the AI finds on it, from the tap on the button to the result. One photo at a time; while one is read,
 * further taps do nothing.
 *
 *     const label = usePhotoReading({
 *       read: ({ base64 }, onFailure) => scanMedicationLabel({ base64, onFailure }),
 *       nothing: t('tools.vision.empty'),
 *     });
 *     <PrimaryButton title={…} onPress={() => label.take('camera')} />
 */
export function usePhotoReading<Found>({
  read,
  nothing,
  onFound,
}: {
  /** Returns null if the photo shows nothing useful. Errors are reported with `onFailure`. */
  read: (photo: TakenPhoto, onFailure: (error: unknown) => void) => Promise<Found | null>;
  /** The message if the photo shows nothing useful. */
  nothing: string;
  /** Called with each result, even if the user has left the screen, so that the result can be stored. */
  onFound?: (found: Found, photo: TakenPhoto) => unknown;
}) {
  const [state, setState] = useState<PhotoReading<Found>>({ phase: 'ready' });
  const busy = useRef(false);
  const latest = useRef({ read, nothing, onFound });
  useEffect(() => {
    latest.current = { read, nothing, onFound };
  });

  async function look(photo: TakenPhoto) {
    setState({ phase: 'reading', photo });
    try {
      const found = await orFailure((onFailure) => latest.current.read(photo, onFailure));
      if (found === null)
        return setState({ phase: 'failed', photo, problem: latest.current.nothing, isEmpty: true });
      setState({ phase: 'found', photo, found });
      await Promise.resolve(latest.current.onFound?.(found, photo)).catch(noteFailure);
    } catch (error) {
      setState({ phase: 'failed', photo, problem: failureText(error, t('vision.unreadable')) });
    }
  }

  async function once(task: () => Promise<unknown>) {
    if (busy.current) return;
    busy.current = true;
    await task().catch(noteFailure);
    busy.current = false;
  }

  return {
    state,
    take: (from: PhotoSource) =>
      once(async () => {
        if (!(await needAI())) return;
        const photo = await takePhoto(from);
        if (photo) await look(photo);
      }),
    /** Sends the same photo again. */
    retry: () => once(async () => state.phase === 'failed' && look(state.photo)),
    /** Returns to the start, to take another photo. */
    clear: () => setState({ phase: 'ready' }),
  };
}
