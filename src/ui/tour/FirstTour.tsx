import { useEffect, useState } from 'react';
import { TOUR_FLAGS, type TourKey } from '#/data/tourFlags';
import type { DemoScript } from '#/data/tours';
import { createFlag, type Stored, useStored } from '#/storage/stored';
import SectionDemo from './SectionDemo';

const FLAGS = Object.fromEntries(
  Object.entries(TOUR_FLAGS).map(([tour, key]) => [tour, createFlag(key)]),
) as Record<TourKey, Stored<boolean>>;

const seen = (tour: TourKey) => FLAGS[tour];

/** Whether a tour has been seen, to its end or not. */
export const useTourSeen = (tour: TourKey): boolean => useStored(FLAGS[tour]);

/** Plays a tour where it belongs until it has been seen, to its end or not. Its script is loaded when it is due. */
export function FirstTour({
  tour,
  isDue,
  tells = [tour],
}: {
  tour: TourKey;
  /** The place that it speaks of is in sight. */
  isDue: boolean;
  /** The tours that needn't be shown any more after this one. */
  tells?: readonly TourKey[];
}) {
  const [script, setScript] = useState<DemoScript | null>(null);

  useEffect(() => {
    if (!isDue) return;
    let isHere = true;
    async function begin() {
      const flag = seen(tour);
      const isSeen = await flag.get();
      // Where the flag can't be read, the tour may have been seen already.
      if (isSeen || !flag.isRead()) return;
      const { SECTION_DEMOS } = await import('#/data/tours');
      if (isHere) setScript(SECTION_DEMOS[tour]);
    }
    begin().catch((error) => console.warn('A tour could not be shown', error));
    return () => {
      isHere = false;
    };
  }, [tour, isDue]);

  const end = () => {
    setScript(null);
    for (const told of tells) void seen(told).set(true);
  };
  return script && <SectionDemo visible={isDue} {...script} onDone={end} />;
}
