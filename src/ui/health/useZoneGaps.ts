import { MINUTE } from '#/core/days';
import { type ZoneGap, zoneGaps } from '#/rules/health/medicationZone';
import type { Medication } from '#/rules/health/record';
import { clock } from '#/state/actions/zone';
import { useStored } from '#/storage/stored';

/** The medicines whose next dose would come much too late or too soon, because the phone has the clock of another place. */
export const useZoneGaps = (meds: readonly Medication[], now: Date): readonly ZoneGap[] =>
  zoneGaps(meds, useStored(clock).taken, Math.floor(now.getTime() / MINUTE));
