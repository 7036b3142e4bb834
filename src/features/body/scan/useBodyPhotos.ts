import { useEffect, useRef, useState } from 'react';
import { t } from '#/i18n/t';
import { deletePicture } from '#/platform/pixels';
import { type BodyScan, estimateBodyFromMasks, type ScanView } from '#/rules/body/fat';
import { findPerson, unloadModel } from '#/services/body';
import { saySentence, stopScanVoice } from './voice';
import { reasonText } from './words';

/** The two photos of a scan. With the second one they are analysed, and deleted as soon as they aren't needed. */
export function useBodyPhotos(
  who: { heightCm: number; sex: 'f' | 'm' | null },
  {
    onStep,
    onProblem,
    onScan,
  }: {
    onStep: (step: 'working' | 'intro' | ScanView) => void;
    /** An empty text when the problem is over. */
    onProblem: (why: string) => void;
    onScan: (scan: BodyScan) => void;
  },
) {
  const [isExplaining, setExplaining] = useState(false);
  const front = useRef<string | null>(null);
  /** Increased when the user goes back, so that an analysis still running is ignored. */
  const visit = useRef(0);

  const dropFront = () => {
    deletePicture(front.current);
    front.current = null;
  };
  const forget = () => {
    visit.current++;
    dropFront();
  };
  // biome-ignore lint/correctness/useExhaustiveDependencies: only on leaving
  useEffect(
    () => () => {
      forget();
      stopScanVoice();
      unloadModel();
    },
    [],
  );

  async function analyse(frontPhoto: string, sidePhoto: string) {
    onStep('working');
    const visitAtStart = visit.current;
    const isGone = () => visitAtStart !== visit.current;
    try {
      const frontMask = await findPerson(frontPhoto);
      if (isGone()) return;
      const sideMask = await findPerson(sidePhoto);
      if (isGone()) return;
      const result = estimateBodyFromMasks({ front: frontMask, side: sideMask, ...who });
      if (result.ok) {
        onScan(result.scan);
        dropFront();
        return;
      }
      const why = reasonText(result.reason);
      onProblem(why);
      // The next photo is only taken when the instruction has been spoken to its end.
      setExplaining(true);
      void saySentence(why).finally(() => setExplaining(false));
      if (result.reason.startsWith('side-')) return onStep('side');
      dropFront();
      onStep('intro');
    } catch (error) {
      if (isGone()) return;
      console.warn('The photos could not be measured', error);
      dropFront();
      onProblem(t('bodyScan.noModel'));
      onStep('intro');
    } finally {
      deletePicture(sidePhoto);
    }
  }

  function add(uri: string, view: ScanView) {
    onProblem('');
    if (view === 'front') {
      dropFront();
      front.current = uri;
      onStep('side');
    } else if (front.current) void analyse(front.current, uri);
  }

  return { add, forget, isExplaining };
}
