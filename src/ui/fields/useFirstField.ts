import { type RefObject, useEffect, useRef } from 'react';
import { Platform, TextInput } from 'react-native';

/**
 * On the phone a sheet is a window of its own, and the keyboard only comes up for a field whose window is in front.
 * By then the sheet is nearly up.
 */
const IN_FRONT_MS = 250;

/** The browser's twin has only the older name. */
const focusedInput = (): unknown => {
  const { State } = TextInput as unknown as { State: Record<string, () => unknown> };
  return (State.currentlyFocusedInput ?? State.currentlyFocusedField)?.call(State) ?? null;
};

/** For the `inputRef` of the field that is ready to be typed in when a sheet opens. */
export function useFirstField(): RefObject<TextInput | null> {
  const field = useRef<TextInput>(null);
  useEffect(() => {
    const focus = () => field.current?.focus();
    // A browser shows its keyboard only at the tap itself. A second tap, meant for the button, takes the focus away.
    if (Platform.OS === 'web') focus();
    const before = focusedInput();
    const timer = setTimeout(() => {
      // On a slow phone somebody may be typing in another field by now.
      const now = focusedInput();
      if (!now || now === before) focus();
    }, IN_FRONT_MS);
    return () => clearTimeout(timer);
  }, []);
  return field;
}
