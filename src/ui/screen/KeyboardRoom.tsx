import { useContext } from 'react';
import { KeyboardAvoidingView, View, type ViewProps } from 'react-native';
import { KeyboardContext } from './keyboardContext';

export type KeyboardRoomProps = Pick<ViewProps, 'children' | 'role' | 'style'>;

/** A view that ends above the on-screen keyboard, so that its lower end is never covered. */
export function KeyboardRoom({ children, ...room }: KeyboardRoomProps) {
  if (useContext(KeyboardContext)) {
    return (
      <View {...room} pointerEvents="box-none">
        {children}
      </View>
    );
  }
  return (
    // The window keeps its size when the keyboard opens, so the padding has to make room.
    <KeyboardAvoidingView behavior="padding" {...room} pointerEvents="box-none">
      <KeyboardContext.Provider value={true}>{children}</KeyboardContext.Provider>
    </KeyboardAvoidingView>
  );
}
