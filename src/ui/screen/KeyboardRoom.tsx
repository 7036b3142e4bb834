import { useContext } from 'react';
import { KeyboardAvoidingView, View, type ViewProps } from 'react-native';
import { KeyboardContext } from './keyboardContext';

export type KeyboardRoomProps = Pick<ViewProps, 'children' | 'role' | 'style'>;

/** Ends where the on-screen keyboard begins, so that what stands at its foot is never covered. */
export function KeyboardRoom({ children, ...room }: KeyboardRoomProps) {
  if (useContext(KeyboardContext)) {
    return (
      <View {...room} pointerEvents="box-none">
        {children}
      </View>
    );
  }
  return (
    // The window doesn't shrink for the keyboard: it reaches from edge to edge.
    <KeyboardAvoidingView behavior="padding" {...room} pointerEvents="box-none">
      <KeyboardContext.Provider value={true}>{children}</KeyboardContext.Provider>
    </KeyboardAvoidingView>
  );
}
