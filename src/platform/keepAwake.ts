import { activateKeepAwakeAsync, deactivateKeepAwake } from 'expo-keep-awake';
import { noteFailure } from '#/core/failure';

let count = 0;

/** The screen stays lit until the answer is called. A device that refuses goes dark as ever. */
export function keepAwake(): () => void {
  count += 1;
  const tag = `tolvex ${count}`;
  const held = activateKeepAwakeAsync(tag).then(
    () => true,
    () => false,
  );
  return () => {
    void held.then((isHeld) => (isHeld ? deactivateKeepAwake(tag) : undefined)).catch(noteFailure);
  };
}
