import { useState } from 'react';
import type { VisionScan } from '#/rules/tools/record';
import { useApp } from '#/state/app';
import { keepsake, type TakenPhoto } from '#/ui/camera/photograph';
import { usePhotoReading } from '#/ui/camera/usePhotoReading';

/** Large enough for the page of a saved scan, small enough to lie in it. */
const KEPT_WIDTH = 480;

type Named = Pick<VisionScan, 'title' | 'subtitle'>;

/**
 * A photo that is read and kept: `usePhotoReading`, and the earlier ones of its kind, which can be opened again without
 * a connection.
 */
export function useScan<Found extends object>({
  kind,
  read,
  nothing,
  nameOf,
  openKept,
}: {
  kind: VisionScan['kind'];
  read: (photo: TakenPhoto, onFailure: (error: unknown) => void) => Promise<Found | null>;
  nothing: string;
  nameOf: (found: Found) => Named;
  /** What a record holds, or null where it holds nothing that can be shown. */
  openKept: (details: VisionScan['details']) => Found | null;
}) {
  const app = useApp();
  const [kept, setKept] = useState<VisionScan | null>(null);
  const reading = usePhotoReading({
    read,
    nothing,
    onFound: async (found, photo) =>
      app.addVisionScan({
        kind,
        ...nameOf(found),
        details: found as VisionScan['details'],
        imageUri: await keepsake(photo, KEPT_WIDTH),
      }),
  });
  const { state } = reading;
  const reopened = kept && openKept(kept.details);
  const shown = reopened
    ? { found: reopened, picture: kept.imageUri }
    : state.phase === 'found'
      ? { found: state.found, picture: state.photo.uri }
      : null;
  return {
    ...reading,
    shown,
    earlier: app.visionScans.filter((scan) => scan.kind === kind),
    open: setKept,
    clear: () => {
      setKept(null);
      reading.clear();
    },
  };
}
