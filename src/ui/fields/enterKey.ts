import { Platform, type TextInputProps } from 'react-native';

type Enter = Pick<TextInputProps, 'submitBehavior' | 'onSubmitEditing'>;

/**
 * What Enter does in a text field: "submit" confirms the text and leaves the cursor there for the next one,
 * "blurAndSubmit" also leaves the field. Phones know `submitBehavior`, browsers need it spelled out.
 */
export function enterKey({ submitBehavior, onSubmitEditing }: Enter): TextInputProps {
  if (Platform.OS !== 'web' || submitBehavior !== 'submit')
    return { submitBehavior, onSubmitEditing, blurOnSubmit: submitBehavior === 'blurAndSubmit' || undefined };
  return {
    onKeyPress(event) {
      const { key, shiftKey, isComposing } = event.nativeEvent as unknown as KeyboardEvent;
      if (key !== 'Enter' || shiftKey || isComposing) return;
      event.preventDefault();
      const { value: text } = event.target as unknown as HTMLInputElement;
      onSubmitEditing?.({ ...event, nativeEvent: { text } } as never);
    },
  };
}
