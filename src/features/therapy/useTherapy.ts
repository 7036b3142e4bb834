import { sexToGender } from '#/data/body/muscles';
import { getActiveBodyCare } from '#/rules/therapy/bodyCare';
import { bodyCare, therapyProgram } from '#/services/therapy/store';
import { useApp } from '#/state/app';
import { useIsRead, useStored } from '#/storage/stored';
import { useToday } from '#/ui/useToday';

/** The user's painful regions and their program. All components that use it are updated together. */
export function useTherapy() {
  const today = useToday();
  const care = useStored(bodyCare);
  const program = useStored(therapyProgram);
  const isRead = [useIsRead(bodyCare), useIsRead(therapyProgram)].every(Boolean);
  const { profile } = useApp();
  return {
    /** The exercises and the question change every day. */
    today,
    care,
    program,
    isRead,
    gender: sexToGender(profile?.sex),
    /** The painful regions, the most serious one first. */
    active: [...getActiveBodyCare(care).active].sort((a, b) => b.severity - a.severity),
  };
}
