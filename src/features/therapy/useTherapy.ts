import { sexToGender } from '#/data/body/muscles';
import { getActiveBodyCare } from '#/rules/therapy/bodyCare';
import { bodyCare, therapyProgram } from '#/services/therapy/store';
import { useApp } from '#/state/app';
import { useIsRead, useStored } from '#/storage/stored';
import { useToday } from '#/ui/useToday';

/** Where it hurts and what is done about it; everybody who shows it sees a change at once. */
export function useTherapy() {
  // Tomorrow has other exercises, and asks again.
  useToday();
  const care = useStored(bodyCare);
  const program = useStored(therapyProgram);
  const isRead = [useIsRead(bodyCare), useIsRead(therapyProgram)].every(Boolean);
  const { profile } = useApp();
  return {
    care,
    program,
    isRead,
    gender: sexToGender(profile?.sex),
    /** The gravest first. */
    active: [...getActiveBodyCare(care).active].sort((a, b) => b.severity - a.severity),
  };
}
