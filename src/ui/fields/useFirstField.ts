import { type RefObject, useEffect, useRef } from 'react';
import { Platform, TextInput } from 'react-native';

/**
 * On phones a sheet is a window of its own, and the keyboard only opens for a field in the front window. After this
 * time the sheet is in front.
 */
const IN_FRONT_MS = 250;

/** In the browser the function has its older name. */
const focusedInput = (): unknown => {
  const { State } = TextInput as unknown as { State: Record<string, () => unknown> };
  return (State.currentlyFocusedInput ?? State.currentlyFocusedField)?.call(State) ?? null;
};

/** For the `inputRef` of the field that gets the focus when a sheet opens. */
export function useFirstField(): RefObject<TextInput | null> {
  const field = useRef<TextInput>(null);
  useEffect(() => {
    const focus = () => field.current?.focus();
    // Browsers only open the keyboard during the tap itself. The timer below sets the focus again, in case a second tap
    // has removed it.
    if (Platform.OS === 'web') focus();
    const before = focusedInput();
    const timer = setTimeout(() => {
      // On a slow phone the user may already be typing in another field.
      const now = focusedInput();
      if (!now || now === before) focus();
    }, IN_FRONT_MS);
    return () => clearTimeout(timer);
  }, []);
  return field;
}
