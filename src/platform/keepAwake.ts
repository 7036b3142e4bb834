import { activateKeepAwakeAsync, deactivateKeepAwake } from 'expo-keep-awake';
import { noteFailure } from '#/core/failure';

let count = 0;

/** Keeps the screen on until the returned function is called, where the device allows it. */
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
